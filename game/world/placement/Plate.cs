using System.Numerics;
using Engine;
using Engine.Render;
using Game.Core;

namespace Game.World;

/// <summary>How a building in the hand looks: it floats over one tile for each step of its ground, green or red, and blushes with them.</summary>
sealed class Plate(BuildingItem building) : Component
{
    const float Swing = 0.3f;                         // seconds
    const float Floating = 2, Bob = 1;                // cells above the ground, and how much higher it goes

    static readonly Colour free = new(103, 233, 138, 200), taken = new(255, 40, 30, 200), blushing = new(255, 190, 180);

    readonly List<(Model Tile, byte Alpha)> tiles = [];
    Node? queue;

    protected override void OnWake()
    {
        var row = building.Record;
        Lay(new(0, 0, row.TileX, row.TileZ), free.A);
        foreach (var apron in building.Footing.Aprons(asPlan: true)) Lay(apron, (byte)(free.A / 3));
        if (row.SharedArea.Length > 0) queue = EffectMgr.Instance.ShowEffectById(row.SharedEffect, Node, new(0, 0.1f, row.TileZ / 2 + 2));
        building.House.Model.Moves = true;
        Rise();
    }

    protected override void OnRemove()
    {
        if (queue != null) EffectMgr.Instance.Recycle(queue);
        App.Tweens.StopAll(building.GoMesh);
        (building.House.Model.Moves, building.House.Model.Colour) = (false, Colour.White);
    }

    public void Show(bool isFree)
    {
        foreach (var (tile, alpha) in tiles) tile.Colour = (isFree ? free : taken) with { A = alpha };
        building.House.Model.Colour = isFree ? Colour.White : blushing;
    }

    /// <summary>Into the air, where it floats up and down.</summary>
    void Rise()
    {
        var mesh = building.GoMesh;
        AudioMgr.Instance.Play("build-lift");
        App.Tweens.StopAll(mesh);
        var rise = App.Tweens.MoveY(mesh, Floating, Swing);
        rise.Curve = Ease.OutBack;
        rise.Then(() =>
        {
            var bob = App.Tweens.MoveY(mesh, Floating + Bob, 1);
            (bob.Curve, bob.Way, bob.Loops) = (Ease.InOutSine, Tween.Direction.PingPong, 0);
        });
    }

    void Lay(Area area, byte alpha)
    {
        const int step = Footing.Step;
        for (float x = area.X; x < area.Right; x += step)
            for (float z = area.Z; z < area.Far; z += step)
            {
                var place = new Vector3(x + (step - building.Record.TileX) / 2f, 0, z + (step - building.Record.TileZ) / 2f);
                var tile = new Model("plate") { CastsShadow = false };
                new Node("Tile", Node) { Position = place }.Add(tile);
                tiles.Add((tile, alpha));
            }
    }
}
