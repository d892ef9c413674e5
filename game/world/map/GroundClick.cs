using Engine.Render;
using Game.Framework;

namespace Game.World;

/// <summary>A plot that is not the school's yet, overgrown and under mist. A tap on the next one asks whether to buy it.</summary>
public sealed class GroundClick(MapInfo row) : Component, ITouch
{
    const int Cells = 16;                             // of ground for one piece of brushwood
    const float Clearing = 1.2f, Falling = 0.35f;     // seconds for all of it, and for a piece

    static readonly string[] brushwood = ["scrub", "scrub", "scrub", "bush", "rock", "bamboo"];

    public MapInfo Row => row;
    public bool CanClick => MapMgr.Instance.NextPlot == row;

    /// <summary>It is the school's: the brambles fall, from the street on, before the mist lifts.</summary>
    /// <param name="delay">Seconds, for whoever has yet to come and look.</param>
    public void Clear(float delay) => Run(CutDown(delay));

    IEnumerator<Wait> CutDown(float delay)
    {
        var brambles = Node.Children.OrderBy(piece => piece.Position.Z).ToArray();
        // All at once, and early: each thing that stops standing still puts off the picture of the place to which the view is flying.
        foreach (var bramble in brambles) bramble.Get<Model>()!.Moves = true;
        yield return Wait.Seconds(delay);
        for (int i = 0; i < brambles.Length; i++)
        {
            var bramble = brambles[i];
            App.Tweens.Turn(bramble, bramble.Angles with { X = 70 }, Falling).Curve = Ease.InQuad;
            App.Tweens.Scale(bramble, new(0.01f), Falling).Then(bramble.Remove).Curve = Ease.InBack;
            if (i % 2 == 0) EffectMgr.Instance.ShowEffect("cut-down", Node.Parent!, bramble.WorldPosition, 1.5f);
            yield return Wait.Seconds(Clearing / brambles.Length);
        }
        yield return Wait.Seconds(Falling);
        MapMgr.Instance.Wild.Remove(row);
        Node.Remove();
    }

    protected override void OnWake()
    {
        var (x, z, width, depth) = (row.BoxArray[0], row.BoxArray[1], row.BoxArray[2], row.BoxArray[3]);
        Node.Position = new(x + width / 2f, 0, z + depth / 2f);
        Node.Layer = "Map";
        Node.Tag = "LockGround";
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
