namespace Game.World;

/// <summary>
/// The ground of a school, cell by cell. A cell is one unit of the world, and its rows run along z. Asking about a place
/// outside is no error: it is answered like ground on which nothing can be done.
/// </summary>
public sealed class SceneMapData
{
    public const int OutsideLevel = 100;              // what nobody's land level ever reaches

    SceneMapCell[,] cellMap = new SceneMapCell[0, 0];

    /// <summary>What lies between the corner of the grid and the middle of the world.</summary>
    public int XOffset { get; private set; }
    public int YOffset { get; private set; }

    public int MaxXSize => cellMap.GetLength(0);
    public int MaxYSize => cellMap.GetLength(1);

    public void Init(int xSize, int ySize, int xOffset, int yOffset)
    {
        (XOffset, YOffset) = (xOffset, yOffset);
        cellMap = new SceneMapCell[xSize, ySize];
        for (int x = 0; x < xSize; x++)
            for (int y = 0; y < ySize; y++) cellMap[x, y] = new() { X = x, Y = y, State = MapCellState.free };
    }

    // ---- single cells ----

    public MapCellState GetPointState(int x, int y)
    {
        if (Contains(x, y)) return cellMap[x, y].State;
        Complain($"{nameof(GetPointState)},pos:{x},{y}");
        return MapCellState.disable;
    }

    /// <summary>The land level that opens the cell; 0 when it is open.</summary>
    public int GetPointIsLocking(int x, int y) =>
        !Contains(x, y) ? OutsideLevel : cellMap[x, y].IsLocking ? cellMap[x, y].LockingLevel : 0;

    public float GetPointHeight(int x, int y)
    {
        if (Contains(x, y)) return cellMap[x, y].Height;
        Complain($"{nameof(GetPointHeight)},,pos:{x},{y}");
        return 0;
    }

    /// <summary>The height of the ground anywhere, evenly between the middles of the cells; 0 outside.</summary>
    public float HeightAt(float x, float z)
    {
        (x, z) = (x + XOffset - 0.5f, z + YOffset - 0.5f);
        int left = (int)MathF.Floor(x), near = (int)MathF.Floor(z);
        return float.Lerp(Across(near), Across(near + 1), z - near);

        float Across(int row) => float.Lerp(At(left, row), At(left + 1, row), x - left);
        float At(int x, int y) => Contains(x, y) ? cellMap[x, y].Height : 0;
    }

    /// <summary>Writes the state whatever the cell was before.</summary>
    public void SetPointState(int x, int y, MapCellState state)
    {
        if (Contains(x, y)) cellMap[x, y].State = state;
        else Complain($"{nameof(SetPointState)},pos:{x},{y}");
    }

    // ---- rectangles ----

    /// <summary>Streets and ground that is never built on stay what they are.</summary>
    public void SetAreaState(int x, int y, int xSize, int ySize, MapCellState state)
    {
        foreach (ref var cell in Cells(x, y, xSize, ySize))
            if (cell.State is not (MapCellState.disable or MapCellState.alwaysStackable)) cell.State = state;
    }

    /// <summary>Every cell lies on the grid and has one of the states.</summary>
    public bool GetAreaState(int x, int y, int xSize, int ySize, MapCellState state)
    {
        int inside = 0;
        foreach (ref var cell in Cells(x, y, xSize, ySize))
        {
            if ((cell.State & state) == 0) return false;
            inside++;
        }
        return inside == xSize * ySize;
    }

    /// <summary>Takes one apron off each cell; what lay under the last one is free again.</summary>
    public void RemoveStackableArea(int x, int y, int xSize, int ySize)
    {
        foreach (ref var cell in Cells(x, y, xSize, ySize, nameof(RemoveStackableArea)))
        {
            if (cell.State == MapCellState.alwaysStackable) continue;
            if (cell.StackableCount > 1) cell.StackableCount--;
            else cell.State = MapCellState.free;
        }
    }

    public void SetAreaLocking(int x, int y, int xSize, int ySize, bool isLocking, int lockingLevel)
    {
        foreach (ref var cell in Cells(x, y, xSize, ySize, nameof(SetAreaLocking)))
        {
            cell.IsLocking = isLocking;
            if (isLocking) cell.LockingLevel = lockingLevel;
        }
    }

    /// <summary>Some of it is not the school's yet.</summary>
    public bool GetAreaLocking(int x, int y, int xSize, int ySize)
    {
        foreach (ref var cell in Cells(x, y, xSize, ySize))
            if (cell.IsLocking) return true;
        return false;
    }

    public void SetAreaWait(int x, int y, int xSize, int ySize, bool isWait)
    {
        foreach (ref var cell in Cells(x, y, xSize, ySize, nameof(SetAreaWait))) cell.IsWaitArea = isWait;
    }

    /// <summary>Where people may stand about.</summary>
    public List<SceneMapCell> GetAreaWait()
    {
        var found = new List<SceneMapCell>();
        foreach (var cell in cellMap)
            if (cell.IsWaitArea) found.Add(cell);
        return found;
    }

    public void SetAreaHeight(int x, int y, int xSize, int ySize, float height)
    {
        foreach (ref var cell in Cells(x, y, xSize, ySize, nameof(SetAreaHeight))) cell.Height = height;
    }

    /// <summary>The highest ground there, but never below the plain.</summary>
    public float GetAreaHeight(int x, int y, int xSize, int ySize)
    {
        float highest = 0;
        foreach (ref var cell in Cells(x, y, xSize, ySize, nameof(GetAreaHeight))) highest = MathF.Max(highest, cell.Height);
        return highest;
    }

    // ---- the world ----

    /// <summary>The middle of a cell, a little above the ground.</summary>
    public Vector3 CellToWorldPos(Vector2 cell) => new(cell.X - XOffset + 0.5f, 0.01f, cell.Y - YOffset + 0.5f);

    /// <summary>The cell in which a place lies.</summary>
    public Vector2 WorldToCellPos(Vector3 place) => new(MathF.Floor(place.X + XOffset), MathF.Floor(place.Z + YOffset));

    public Vector2 GetMapSize() => new(MaxXSize, MaxYSize);

    // ---- walking over a rectangle, column by column ----

    bool Contains(int x, int y) => (uint)x < (uint)MaxXSize && (uint)y < (uint)MaxYSize;

    static void Complain(string what) => DebugMgr.Instance.LogError("错误点位查询 " + what);

    /// <summary>The cells of a rectangle that lie on the grid. With the name of who asks, each of the others is complained about.</summary>
    Rectangle Cells(int x, int y, int xSize, int ySize, string? asker = null) => new(this, x, y, xSize, ySize, asker);

    ref struct Rectangle(SceneMapData map, int left, int near, int width, int depth, string? asker)
    {
        int at = -1;

        readonly int X => left + at / depth;
        readonly int Y => near + at % depth;
        public readonly ref SceneMapCell Current => ref map.cellMap[X, Y];
        public readonly Rectangle GetEnumerator() => this;

        public bool MoveNext()
        {
            while (++at < width * depth)
            {
                if (map.Contains(X, Y)) return true;
                if (asker == null) continue;
                Complain($"{asker},pos:{X},{Y}");
                Complain($"{asker},Area:{left},{near},{width},{depth}");
            }
            return false;
        }
    }
}
