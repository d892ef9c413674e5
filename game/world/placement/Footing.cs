using Engine.Render;

namespace Game.World;

/// <summary>
/// Where a building is on the grid: the cell of its first corner, its rotation, and the ground that it takes there for itself and for
/// its queue.
/// </summary>
public sealed class Footing
{
    /// <summary>Cells by which buildings move. They are multiples of it wide and deep, so a turned one stays on the grid.</summary>
    public const int Step = 4;

    readonly BuildingOccupyData body;
    readonly List<BuildingStackableDate> aprons;
    readonly Vector2 size;

    public Footing(BuildingsInfo record)
    {
        body = new(record);
        aprons = BuildingStackableDate.Of(record);
        size = new(record.TileX, record.TileZ);
    }

    public Vector2 Cell { get; set; }

    /// <summary>Quarter turns, from 1 to 4. At 1 its door looks towards +z.</summary>
    public int Rotate { get; set => field = (value + 3) % 4 + 1; } = 1;

    public float Yaw => 90 * (Rotate - 1);
    public Vector2 Size => SizeAt(Rotate);
    public Vector2 Centre => CentreAt(Cell, Rotate);

    /// <summary>In the world, on the highest ground below it.</summary>
    public Vector3 Place => new(Centre.X, MapMgr.Instance.GetAreaHeight(Cell, Size), Centre.Y);

    public bool Covers(Vector3 place) => Vector2.Abs(new Vector2(place.X, place.Z) - Centre) is var off && off.X < Size.X / 2 && off.Y < Size.Y / 2;

    /// <summary>It may stand there, and so may its queue.</summary>
    public bool IsFree => IsFreeAt(Cell, Rotate);

    /// <summary>It would stand where people walk or queue. One sees nothing there but paving.</summary>
    public bool IsOnPaving => !body.CheckMapLandableState(Rotate, Cell) &&
        body.CheckMapLandableState(Rotate, Cell, BuildingStackableDate.Shared);

    /// <summary>There is a place for it somewhere in the school, and a way to its door there.</summary>
    public bool HasRoom => Everywhere.Any(at => IsFreeAt(at.Cell, at.Rotate) && Ways.LeadTo(this, at.Cell, at.Rotate));

    /// <summary>Each place and rotation in which it could be held.</summary>
    public static IEnumerable<(Vector2 Cell, int Rotate)> Everywhere
    {
        get
        {
            var map = MapMgr.Instance.GetMapSize();
            for (int x = 0; x < map.X; x += Step)
                for (int y = 0; y < map.Y; y += Step)
                    for (int rotate = 1; rotate <= 4; rotate++) yield return (new(x, y), rotate);
        }
    }

    public bool IsFreeAt(Vector2 cell, int rotate) => MapMgr.Instance.CheckLandable(rotate, cell, body, aprons);
    public Vector2 CentreAt(Vector2 cell, int rotate) => cell + SizeAt(rotate) / 2;

    /// <summary>The ground before its door. As a plan it counts from the building's own corner, at rotation 1.</summary>
    public IEnumerable<Area> Aprons(bool asPlan = false) => asPlan ? ApronsAt(default, 1) : ApronsAt(Cell, Rotate);
    public IEnumerable<Area> ApronsAt(Vector2 cell, int rotate) => aprons.Select(apron => apron.At(rotate, cell));

    /// <summary>Takes the ground, or gives it back.</summary>
    public void SetOccupy(bool isFree)
    {
        body.SetOccupy(Rotate, Cell, isFree);
        foreach (var apron in aprons) apron.SetOccupy(Rotate, Cell, isFree);
    }

    public Vector2 SizeAt(int rotate) => rotate % 2 == 1 ? size : new(size.Y, size.X);
}
