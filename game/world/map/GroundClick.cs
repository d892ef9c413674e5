using Engine;
using Engine.Render;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Game.World;

/// <summary>A plot that is not the school's yet, overgrown and under mist. A tap on the next one asks whether to buy it.</summary>
public sealed class GroundClick(MapInfo row) : Component, ITouch
{
    const int Cells = 16;                             // of ground for one piece of brushwood

    static readonly string[] brushwood = ["scrub", "scrub", "scrub", "bush", "rock", "bamboo"];

    public MapInfo Row => row;
    public bool IsLocked => row.LevelRequire > UserInfo.Instance.GroundLv;
    public bool CanClick => MapMgr.Instance.NextPlot == row;

    protected override void OnWake()
    {
        var (x, z, width, depth) = (row.BoxArray[0], row.BoxArray[1], row.BoxArray[2], row.BoxArray[3]);
        (Node.Position, Node.Layer, Node.Tag) = (new(x + width / 2f, 0, z + depth / 2f), "Map", "LockGround");
        Node.Add(new Collider { Centre = new(0, 0.5f, 0), Size = new(width, 1, depth) });

        var random = new Random(row.BoxID);           // the same brambles at every start
        for (int i = 0; i < width * depth / Cells; i++)
        {
            string model = brushwood[random.Next(brushwood.Length)];
            new Node(model, Node)
            {
                Position = new((random.NextSingle() - 0.5f) * (width - 2), 0, (random.NextSingle() - 0.5f) * (depth - 2)),
                Yaw = 360 * random.NextSingle(),
                Scale = new(0.8f + 0.5f * random.NextSingle()),
            }.Add(new Model(model));
        }
    }

    public void GetTouchOrder(ReactionInfo info)
    {
        if (CanClick && GameManager.Instance.BuildingSelected == null) UIMgr.Instance.OpenUIPage(UIDefined.GroundTipsView, row);
    }
}
