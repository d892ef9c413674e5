using System.Numerics;
using Engine.Render;

namespace Engine;

/// <summary>
/// The ground on which people find their way: square cells around the node, along the axes, each free or blocked.
/// </summary>
public sealed class PathGrid : Component
{
    const float Elbow = 0.3f;                         // cells that a straight way keeps off the corners

    readonly List<(Vector3 Centre, Vector3 Size)> changed = [];
    readonly Stack<int> flood = new();
    bool[] free = [];
    int[] area = [];                                  // connected cells have the same number
    bool areasKnown;
    PathSearch search = new(0, 0);

    /// <summary>Cells along x and z.</summary>
    public int Width { get; set; } = 96;
    public int Depth { get; set; } = 96;
    public float CellSize { get; set; } = 1;

    /// <summary>Colliders on these layers block every cell whose middle they cover.</summary>
    public Layers Obstacles { get; set; } = Layers.Default;

    /// <summary>Says that something was built or removed in a box. The cells follow when somebody asks for a way.</summary>
    public void Update(Vector3 centre, Vector3 size) => changed.Add((centre, size));

    public void UpdateAll() => Update(Node.WorldPosition, new Vector3(Width, 0, Depth) * CellSize);

    void Flush()
    {
        if (free.Length != Width * Depth) Resize();
        foreach (var (centre, size) in changed) Look(centre, size);
        if (changed.Count > 0) areasKnown = false;
        changed.Clear();
    }

    /// <summary>One can stand there.</summary>
    public bool IsFree(Vector3 place)
    {
        Flush();
        var (x, z) = Cell(ToGrid(place));
        return free[z * Width + x];
    }

    /// <summary>There is a way from the free cell nearest to one point to the free cell nearest to the other.</summary>
    public bool CanReach(Vector3 from, Vector3 to)
    {
        Flush();
        int start = Nearest(ToGrid(from)), end = Nearest(ToGrid(to));
        if (start < 0 || end < 0) return false;
        if (!areasKnown) FindAreas();
        return area[start] == area[end];
    }

    /// <summary>The same for several places, if nobody could walk in a part of the ground any more.</summary>
    public bool CanReach(Vector3 from, IEnumerable<Vector3> places, Area closed)
    {
        Flush();
        var open = free;
        free = [.. open];
        var (left, near) = Cell(ToGrid(new(closed.X, 0, closed.Z)));
        var (right, far) = Cell(ToGrid(new(closed.Right, 0, closed.Far)) - new Vector2(Elbow));
        for (int z = near; z <= far; z++) free.AsSpan(z * Width + left, right - left + 1).Clear();
        areasKnown = false;
        bool all = places.All(place => CanReach(from, place));
        (free, areasKnown) = (open, false);
        return all;
    }

    protected override void OnEnable()
    {
        App.Space.Paths = this;
        UpdateAll();
    }

    protected override void OnDisable()
    {
        if (App.Space.Paths == this) App.Space.Paths = null;
    }

    // ---- which cells are free ----

    void Resize()
    {
        free = new bool[Width * Depth];
        area = new int[Width * Depth];
        search = new(Width, Depth);
        changed.Clear();
        UpdateAll();
    }

    void Look(Vector3 centre, Vector3 size)
    {
        var (left, near) = Cell(ToGrid(centre - size / 2));
        var (right, far) = Cell(ToGrid(centre + size / 2));
        for (int z = near; z <= far; z++) free.AsSpan(z * Width + left, right - left + 1).Fill(true);
        foreach (var collider in App.Space.Colliders)
        {
            if (!Obstacles.Has(collider.Node.Layer) || collider.Extent.IsEmpty) continue;
            var extent = collider.Extent;
            Vector2 min = ToGrid(extent.Min), max = ToGrid(extent.Max);
            float radius = extent.Radius / CellSize;
            var (firstX, firstZ) = Cell(min - new Vector2(radius));
            var (lastX, lastZ) = Cell(max + new Vector2(radius));
            for (int z = Math.Max(near, firstZ); z <= Math.Min(far, lastZ); z++)
                for (int x = Math.Max(left, firstX); x <= Math.Min(right, lastX); x++)
                {
                    var middle = Middle(x, z);
                    if (Vector2.DistanceSquared(middle, Vector2.Clamp(middle, min, max)) <= radius * radius) free[z * Width + x] = false;
                }
        }
    }

    /// <summary>Gives each group of connected free cells a number. Cells that touch only at a corner are not connected.</summary>
    void FindAreas()
    {
        areasKnown = true;
        Array.Clear(area);
        int areas = 0;
        for (int i = 0; i < free.Length; i++)
        {
            if (!free[i] || area[i] != 0) continue;
            areas++;
            Reach(i);
            while (flood.TryPop(out int cell))
            {
                int x = cell % Width;
                if (x > 0) Reach(cell - 1);
                if (x < Width - 1) Reach(cell + 1);
                if (cell >= Width) Reach(cell - Width);
                if (cell < free.Length - Width) Reach(cell + Width);
            }
        }

        void Reach(int cell)
        {
            if (!free[cell] || area[cell] != 0) return;
            area[cell] = areas;
            flood.Push(cell);
        }
    }

    // ---- ways ----

    /// <summary>Adds the corners of a way to a list, from where it starts to exactly where it shall end. False if there is none.</summary>
    public bool Find(Vector3 start, Vector3 goal, List<Vector3> way)
    {
        if (!CanReach(start, goal)) return false;
        Vector2 from = ToGrid(start), to = ToGrid(goal);
        if (AreBeyondAnEdge(from, to))                // whoever has left the ground does not come back to it first
        {
            way.Add(start);
            way.Add(goal);
            return true;
        }
        int first = Nearest(from), last = Nearest(to);

        // whoever starts or ends off the free ground goes straight between there and the nearest free cell
        bool endsFree = Contains(last, to);
        if (!Contains(first, from)) from = Middle(first);
        if (!endsFree) to = Middle(last);

        way.Add(ToWorld(from, start.Y));
        if (!IsClear(from, to))
        {
            search.Run(free, first, last);
            var corner = from;
            for (int cell = first; cell != last; cell = search.After(cell))
            {
                var next = search.After(cell) == last ? to : Middle(search.After(cell));
                if (cell == first || IsClear(corner, next)) continue;
                corner = Middle(cell);
                way.Add(ToWorld(corner, start.Y));
            }
        }
        way.Add(ToWorld(to, goal.Y));
        if (!endsFree) way.Add(goal);
        return true;
    }

    /// <summary>All cells within an elbow of the straight line are free. Goes along the longer axis, row by row.</summary>
    bool IsClear(Vector2 a, Vector2 b)
    {
        bool turned = MathF.Abs(b.Y - a.Y) > MathF.Abs(b.X - a.X);
        if (turned) (a, b) = (new(a.Y, a.X), new(b.Y, b.X));
        if (a.X > b.X) (a, b) = (b, a);
        var (rowStep, cellStep, rows, cells) = turned ? (Width, 1, Depth, Width) : (1, Width, Width, Depth);
        float slope = b.X > a.X ? (b.Y - a.Y) / (b.X - a.X) : 0;
        int last = Math.Clamp((int)b.X, 0, rows - 1);
        for (int row = Math.Clamp((int)a.X, 0, rows - 1); row <= last; row++)
        {
            float enter = a.Y + slope * (Math.Max(row, a.X) - a.X), leave = a.Y + slope * (Math.Min(row + 1, b.X) - a.X);
            int from = Math.Clamp((int)(Math.Min(enter, leave) - Elbow), 0, cells - 1);
            int to = Math.Clamp((int)(Math.Max(enter, leave) + Elbow), 0, cells - 1);
            for (int cell = from; cell <= to; cell++)
                if (!free[row * rowStep + cell * cellStep]) return false;
        }
        return true;
    }

    /// <summary>The free cell nearest to a point, looked for in growing squares; -1 if there is none at all.</summary>
    int Nearest(Vector2 point)
    {
        point = Vector2.Clamp(point, Vector2.Zero, new(Width, Depth));
        var (x, z) = Cell(point);
        if (free[z * Width + x]) return z * Width + x;
        int best = -1;
        float nearest = float.PositiveInfinity;
        for (int ring = 1; ring < Math.Max(Width, Depth) && (ring - 1) * (ring - 1) < nearest; ring++)
            for (int row = Math.Max(z - ring, 0); row <= Math.Min(z + ring, Depth - 1); row++)
            {
                int step = Math.Abs(row - z) == ring ? 1 : 2 * ring;
                for (int column = x - ring; column <= x + ring; column += step)
                {
                    if (column < 0 || column >= Width || !free[row * Width + column]) continue;
                    float distance = Vector2.DistanceSquared(point, Middle(column, row));
                    if (distance < nearest) (best, nearest) = (row * Width + column, distance);
                }
            }
        return best;
    }

    // ---- places: on the grid a cell is 1 wide, and the first one begins at 0 ----

    Vector2 ToGrid(Vector3 place)
    {
        var local = (place - Node.WorldPosition) / CellSize;
        return new(local.X + Width / 2f, local.Z + Depth / 2f);
    }

    Vector3 ToWorld(Vector2 point, float height)
    {
        var centre = Node.WorldPosition;
        return new(centre.X + (point.X - Width / 2f) * CellSize, height, centre.Z + (point.Y - Depth / 2f) * CellSize);
    }

    (int X, int Z) Cell(Vector2 point) =>
        (Math.Clamp((int)MathF.Floor(point.X), 0, Width - 1), Math.Clamp((int)MathF.Floor(point.Y), 0, Depth - 1));

    bool AreBeyondAnEdge(Vector2 a, Vector2 b) =>
        MathF.Max(a.X, b.X) < 0 || MathF.Max(a.Y, b.Y) < 0 || MathF.Min(a.X, b.X) > Width || MathF.Min(a.Y, b.Y) > Depth;

    bool Contains(int cell, Vector2 point) => (int)MathF.Floor(point.X) == cell % Width && (int)MathF.Floor(point.Y) == cell / Width;

    static Vector2 Middle(int x, int z) => new(x + 0.5f, z + 0.5f);
    Vector2 Middle(int cell) => Middle(cell % Width, cell / Width);
}
