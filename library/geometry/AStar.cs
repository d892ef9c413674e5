using System.Numerics;
using Engine;

namespace Kembrel;

/// <summary>
/// Finds ways over a small grid that lies around the middle of the world. Steps go in eight directions, also between two blocked
/// cells that touch at a corner.
/// </summary>
public sealed class AStar : Component
{
    const int Straight = 10, Diagonal = 14;

    static readonly (int X, int Y, int Cost)[] steps =
    [
        (-1, -1, Diagonal), (0, -1, Straight), (1, -1, Diagonal), (1, 0, Straight),
        (1, 1, Diagonal), (0, 1, Straight), (-1, 1, Diagonal), (-1, 0, Straight),
    ];

    AStarTile[,] tiles = new AStarTile[0, 0];
    AStarTile? tileEnd, tileInCheck;
    List<AStarTile> tileExcept = [];

    public int width { get; private set; }
    public int height { get; private set; }

    /// <summary>Of a cell in the world.</summary>
    public float tilesize { get; private set; } = 1;

    /// <summary>The last way that was found, from start to end.</summary>
    public List<Vector3> Path { get; } = [];
    public bool PathFindSuccess { get; private set; }
    public bool PathFindCompleted { get; private set; }

    /// <summary>Cells that the search is done with, and steps it took.</summary>
    public int PathCount { get; private set; }
    public int CheckStep { get; private set; }

    /// <summary>A way is about to be looked for.</summary>
    public event Action? Searching;

    public void Init(int w, int h, float tilesize)
    {
        width = w;
        height = h;
        this.tilesize = tilesize;
        tiles = new AStarTile[w, h];
        for (int x = 0; x < w; x++)
            for (int y = 0; y < h; y++) tiles[x, y] = new(x, y);
    }

    /// <summary>Row by row, as searches look at them.</summary>
    IEnumerable<AStarTile> All()
    {
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) yield return tiles[x, y];
    }

    /// <summary>The first of a type.</summary>
    public AStarTile? GetTile(int type) => All().FirstOrDefault(tile => tile.type == type);

    /// <summary>The one nearest to a place in the world.</summary>
    public AStarTile GetTile(Vector3 pos)
    {
        return tiles[Index(pos.X, width), Index(pos.Z, height)];

        int Index(float at, int count) => (int)Math.Clamp(MathF.Round(at / tilesize + (count - 1) / 2f), 0, count - 1);
    }

    public Vector3 GetTilePos(int x, int z) => new(tilesize * (x - (width - 1) / 2f), 0, tilesize * (z - (height - 1) / 2f));

    /// <summary>Any free one outside a column and a row.</summary>
    public AStarTile? FindEmpty(int ExceptX, int ExceptY)
    {
        AStarTile[] free = [.. All().Where(tile => tile.type == 0 && tile.x != ExceptX && tile.y != ExceptY)];
        return free.Length > 0 ? free[Random.Shared.Next(free.Length)] : null;
    }

    public void SetTileMode(int x, int y, int type) => tiles[x, y].SetType(type);
    public void AddTileMode(int x, int y, int v) => tiles[x, y].AddType(v);

    public static int ManhattanDistance(AStarTile start, AStarTile end) =>
        (Math.Abs(start.x - end.x) + Math.Abs(start.y - end.y)) * Straight;
    public static int ChebyshevDistance(AStarTile start, AStarTile end) =>
        Math.Max(Math.Abs(start.x - end.x), Math.Abs(start.y - end.y)) * Straight;

    /// <param name="SetBlank">Nothing is in the way any more, either.</param>
    public void Reset(bool SetBlank)
    {
        PathFindCompleted = false;
        if (SetBlank) tileEnd = tileInCheck = null;
        foreach (var tile in tiles) tile.Reset(SetBlank);
    }

    /// <summary>The end may be blocked itself. The start is no place to arrive at.</summary>
    /// <param name="except">Cells that the way must not touch.</param>
    public bool PathFind(AStarTile start, AStarTile end, List<AStarTile>? except = null)
    {
        Searching?.Invoke();
        Reset(false);
        Path.Clear();
        PathFindSuccess = false;
        PathCount = 1;
        CheckStep = 0;
        tileInCheck = start;
        tileEnd = end;
        tileExcept = except ?? [];
        start.open = 0;
        while (!PathFindCompleted) PathFindSub();
        return PathFindSuccess;
    }

    /// <summary>One step of the search, for whoever wants to watch it.</summary>
    public void PathFindSub()
    {
        CheckStep++;
        Check(tileInCheck!);
        tileInCheck = All().Where(tile => tile.open == 1).MinBy(tile => tile.f);
        PathFindCompleted = tileInCheck == null || tileInCheck == tileEnd;
        if (tileInCheck == null) return;
        tileInCheck.open = 0;
        PathCount++;
        if (!PathFindCompleted) return;
        PathFindSuccess = true;
        for (var tile = tileInCheck; tile != null; tile = tile.parent) Path.Add(GetTilePos(tile.x, tile.y));
        Path.Reverse();
    }

    /// <summary>Looks at the neighbours.</summary>
    public void Check(AStarTile parent)
    {
        foreach (var (dirX, dirY, cost) in steps)
        {
            int x = parent.x + dirX, y = parent.y + dirY;
            if (x < 0 || y < 0 || x >= width || y >= height) continue;
            var tile = tiles[x, y];
            if (tile.open == 0 || tile.type != 0 && tile != tileEnd || tileExcept.Contains(tile)) continue;
            int g = parent.g + cost;
            if (tile.open == 1 && g >= tile.g) continue;
            if (tile.h < 0) tile.h = ManhattanDistance(tile, tileEnd!);
            tile.parent = parent;
            tile.open = 1;
            tile.g = g;
            tile.f = g + tile.h;
        }
    }
}
