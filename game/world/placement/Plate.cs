using Engine.Render;

namespace Game.World;

/// <summary>
/// How a building in the hand looks: it floats over one tile for each step of its ground, green or red, and blushes with them. Where something
/// is in the way, the red is strongest.
/// </summary>
sealed class Plate(BuildingItem building) : Component
{
    const float Swing = 0.3f;                         // seconds
    const byte Fair = 45;                             // how strong the red is where nothing is in the way
    const float Floating = 0.12f, Bob = 0.05f;        // how far above the ground, and how much higher it goes, for each cell of its width

    static readonly Colour free = new(103, 233, 138, 200), taken = new(255, 40, 30, 200), blushing = new(255, 190, 180);

    readonly List<Tile> tiles = [];
    Node? queue;

    protected override void OnWake()
    {
        var row = building.Record;
        Lay(new(0, 0, row.TileX, row.TileZ), free.A, MapCellState.free);
        foreach (var apron in building.Footing.Aprons(asPlan: true)) Lay(apron, (byte)(free.A / 3), BuildingStackableDate.Shared);
        if (row.SharedArea.Length > 0) queue = EffectMgr.Instance.ShowEffectById(row.SharedEffect, Node, new(0, 0.1f, row.TileZ / 2 + 2));
        building.House.Model.Moves = building.House.Model.ShinesThrough = true;
        Rise();
    }

    /// <summary>At once, so that the building can land in the same frame.</summary>
    protected override void OnDisable()
    {
        if (queue != null) EffectMgr.Instance.Recycle(queue);
        App.Tweens.StopAll(building.GoMesh);
        building.House.Model.Moves = building.House.Model.ShinesThrough = false;
        building.House.Model.Colour = Colour.White;
    }

    public void Show(bool isFree)
    {
        var footing = building.Footing;
        foreach (var (tile, alpha, places, on) in tiles)
            tile.Colour = isFree ? free with { A = alpha }
                : taken with { A = places[footing.Rotate - 1].At(footing.Cell).MayTake(on) ? Fair : byte.MaxValue };
        building.House.Model.Colour = isFree ? Colour.White : blushing;
    }

    /// <summary>Into the air, where it floats up and down.</summary>
    void Rise()
    {
        var mesh = building.GoMesh;
        AudioMgr.Instance.Play("build-lift");
        App.Tweens.StopAll(mesh);
        int width = building.Record.TileX;
        var rise = App.Tweens.MoveY(mesh, Floating * width, Swing);
        rise.Curve = Ease.InOutCubic;                 // gently: the picture of the world needs a moment to let go of it
        rise.Then(() =>
        {
            var bob = App.Tweens.MoveY(mesh, (Floating + Bob) * width, 1);
            bob.Curve = Ease.InOutSine;
            bob.Way = Tween.Direction.PingPong;
            bob.Loops = 0;
        });
    }

    void Lay(Area area, byte alpha, MapCellState on)
    {
        const int step = Footing.Step;
        for (float x = area.X; x < area.Right; x += step)
            for (float z = area.Z; z < area.Far; z += step)
            {
                var place = new Vector3(x + (step - building.Record.TileX) / 2f, 0, z + (step - building.Record.TileZ) / 2f);
                var tile = new Model("plate") { CastsShadow = false, ShinesThrough = true };
                new Node("Tile", Node) { Position = place }.Add(tile);
                var plan = new CellArea((int)x, (int)z, step, step);
                tiles.Add(new(tile, alpha, plan.Turned(building.Record.TileX, building.Record.TileZ), on));
            }
    }

    /// <summary>Where it lies in each of the four rotations, and on what it may.</summary>
    readonly record struct Tile(Model Model, byte Alpha, CellArea[] Places, MapCellState On);
}
