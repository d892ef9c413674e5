namespace Kembrel;

/// <summary>A cell of an <see cref="AStar"/> grid.</summary>
public sealed class AStarTile(int x, int y)
{
    public int x { get; } = x;
    public int y { get; } = y;

    /// <summary>0 is free; everything else is in the way.</summary>
    public int type { get; private set; }

    /// <summary>From where the search came.</summary>
    public AStarTile? parent { get; set; }

    /// <summary>-1: not seen yet, 1: seen, 0: done with.</summary>
    public int open { get; set; } = -1;

    /// <summary>What it costs to come here, what it will cost at least from here on (-1: not known yet), and both.</summary>
    public int g { get; set; }
    public int h { get; set; } = -1;
    public int f { get; set; }

    public void Reset(bool SetBlank)
    {
        if (SetBlank) type = 0;
        parent = null;
        open = -1;
        g = 0;
        h = -1;
        f = 0;
    }

    public void SetType(int type) => this.type = type;
    public void AddType(int v) => type = Math.Max(0, type + v);
}
