using System.Numerics;

namespace Kembrel;

/// <summary>A rectangle that can grow. Its edges belong to it.</summary>
public sealed class BoundLBRT(float left, float bottom, float width, float height)
{
    public float left = left, bottom = bottom, width = width, height = height;

    public BoundLBRT(Vector2 position, Vector2 size) : this(position.X, position.Y, size.X, size.Y) { }

    public float right => left + width;
    public float top => bottom + height;
    public Vector2 leftBottom => new(left, bottom);
    public Vector2 rightBottom => new(right, bottom);
    public Vector2 leftTop => new(left, top);
    public Vector2 rightTop => new(right, top);
    public Vector2 size => new(width, height);
    public Vector2 center => leftBottom + size * 0.5f;

    public BoundLBRT Clone() => new(left, bottom, width, height);

    /// <summary>On all four sides.</summary>
    public BoundLBRT ExpandX(float size)
    {
        left -= size;
        bottom -= size;
        width += 2 * size;
        height += 2 * size;
        return this;
    }

    /// <summary>The same on a copy.</summary>
    public BoundLBRT Expand(float size) => Clone().ExpandX(size);

    public BoundLBRT Expand2AccommodateNodes(Vector2 pos) => Expand2AccommodateCoordinateX(pos.X).Expand2AccommodateCoordinateY(pos.Y);

    public BoundLBRT Expand2AccommodateCoordinateX(float x)
    {
        Reach(ref left, ref width, x);
        return this;
    }

    public BoundLBRT Expand2AccommodateCoordinateY(float y)
    {
        Reach(ref bottom, ref height, y);
        return this;
    }

    static void Reach(ref float from, ref float extent, float to)
    {
        if (to < from) (from, extent) = (to, extent + from - to);
        else if (to > from + extent) extent = to - from;
    }

    public bool XIn(float x) => x >= left && x <= right;
    public bool Yin(float y) => y >= bottom && y <= top;
    public bool In(Vector2 pos) => XIn(pos.X) && Yin(pos.Y);
    public bool Intersect(BoundLBRT target) => target.left <= right && target.right >= left && target.bottom <= top && target.top >= bottom;

    public Vector2 RandomPos() => center.AddRandom(width / 2, height / 2);

    /// <summary>The cell of a point when so many lie side by side and above each other; beyond the edges they go on.</summary>
    public V2I PosToCoord(Vector2 pos, int split) =>
        new((int)MathF.Floor((pos.X - left) * split / width), (int)MathF.Floor(split * (pos.Y - bottom) / height));

    public override string ToString() => $"[{leftBottom.Say()}->{rightTop.Say()}]";
}
