using Engine.Render;
using Game.World;

namespace Game.Start;

/// <summary>Colours the ground by what it is good for at this moment. Whoever draws a map sees what its rows have made of it.</summary>
static class MapRange
{
    const float Above = 0.1f;                         // the ground, in cells

    static readonly Colour locked = new(90, 90, 90, 200), closed = new(255, 40, 30, 200), taken = new(60, 110, 255, 200),
        shared = new(255, 210, 40, 200), free = new(103, 233, 138, 200);

    static SceneMapData Map => MapMgr.Instance.Map;

    /// <summary>Shows it, or takes it away again.</summary>
    public static void Toggle()
    {
        if (Ground.Open.Node.Find(nameof(MapRange)) is { } shown)
        {
            shown.Remove();
            return;
        }
        var range = new Node(nameof(MapRange), Ground.Open.Node);
        for (int x = 0; x < Map.MaxXSize; x += Footing.Step)
            for (int y = 0; y < Map.MaxYSize; y += Footing.Step) Lay(range, x, y, Footing.Step);
    }

    /// <summary>One plate where all cells are alike, else smaller ones.</summary>
    static void Lay(Node range, int x, int y, int size)
    {
        var colour = ColourAt(x, y);
        for (int i = 1; i < size * size; i++)
        {
            if (ColourAt(x + i % size, y + i / size) == colour) continue;
            int half = size / 2;
            for (int part = 0; part < 4; part++) Lay(range, x + part % 2 * half, y + part / 2 * half, half);
            return;
        }
        var middle = new Vector3(x + size / 2f, Map.GetPointHeight(x, y) + Above, y + size / 2f);
        new Node("Plate", range) { Position = middle, Scale = new((float)size / Footing.Step) }
            .Add(new Model("plate") { Colour = colour, CastsShadow = false });
    }

    static Colour ColourAt(int x, int y) => Map.GetPointIsLocking(x, y) > 0 ? locked : Map.GetPointState(x, y) switch
    {
        MapCellState.disable => closed,
        MapCellState.occupy => taken,
        MapCellState.free => free,
        _ => shared,
    };
}
