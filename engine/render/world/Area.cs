using System.Numerics;

namespace Engine.Render;

/// <summary>A rectangle on the ground, in cells.</summary>
public readonly record struct Area(float X, float Z, float Width, float Depth)
{
    public float Right => X + Width;
    public float Far => Z + Depth;
    public Vector3 Centre => new(X + Width / 2, 0, Z + Depth / 2);

    /// <summary>How far a place lies outside; 0 within.</summary>
    public float Distance(float x, float z)
    {
        float dx = MathF.Max(0, MathF.Max(X - x, x - Right)), dz = MathF.Max(0, MathF.Max(Z - z, z - Far));
        return MathF.Sqrt(dx * dx + dz * dz);
    }

    public bool Meets(Area other) => X <= other.Right && other.X <= Right && Z <= other.Far && other.Z <= Far;

    /// <summary>They share ground, not just an edge.</summary>
    public bool Overlaps(Area other) => X < other.Right && other.X < Right && Z < other.Far && other.Z < Far;

    /// <summary>Up to four areas: what lies before, behind, left and right of another one.</summary>
    public IEnumerable<Area> Without(Area other)
    {
        if (!Overlaps(other)) return [this];
        float from = MathF.Max(Z, other.Z), to = MathF.Min(Far, other.Far);
        Area[] parts = [this with { Depth = from - Z }, this with { Z = to, Depth = Far - to },
            new(X, from, other.X - X, to - from), new(other.Right, from, Right - other.Right, to - from)];
        return parts.Where(part => part is { Width: > 0, Depth: > 0 });
    }

    public Area Grown(float by) => new(X - by, Z - by, Width + 2 * by, Depth + 2 * by);

    /// <summary>Centre and half size, as the shaders want it.</summary>
    internal Vector4 Middle => new(X + Width / 2, Z + Depth / 2, Width / 2, Depth / 2);
}
