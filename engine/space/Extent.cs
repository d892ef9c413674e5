using System.Numerics;

namespace Engine;

/// <summary>
/// The space that something fills in the world: a level box, blown up by a radius. Without a radius it is a box,
/// a single point makes a sphere, and an upright line makes a capsule. So one rule tells for all of them how far apart they are.
/// </summary>
readonly record struct Extent(Vector3 Min, Vector3 Max, float Radius = 0)
{
    public Vector3 Centre => (Min + Max) / 2;
    public bool IsEmpty => Min == Max && Radius == 0;

    public static Extent Box(Vector3 centre, Vector3 size) => new(centre - size / 2, centre + size / 2);

    public bool Touches(in Extent other)
    {
        var gap = Vector3.Max(Vector3.Max(Min - other.Max, other.Min - Max), Vector3.Zero);
        float reach = Radius + other.Radius;
        return gap.LengthSquared() <= reach * reach;
    }

    /// <summary>How far along the ray it enters; infinite when it misses or begins inside.</summary>
    public float EnteredBy(in Ray ray)
    {
        float at = Radius > 0 ? EnterRound(ray) : EnterBox(ray);
        return at >= 0 ? at : float.PositiveInfinity;
    }

    float EnterBox(in Ray ray)
    {
        Vector3 a = (Min - ray.From) / ray.Direction, b = (Max - ray.From) / ray.Direction;
        Vector3 near = Vector3.MinNumber(a, b), far = Vector3.MaxNumber(a, b);
        float enter = MathF.Max(near.X, MathF.Max(near.Y, near.Z)), leave = MathF.Min(far.X, MathF.Min(far.Y, far.Z));
        return enter <= leave ? enter : -1;
    }

    /// <summary>Through the side of the upright cylinder, or else through the ball at its nearer end.</summary>
    float EnterRound(in Ray ray)
    {
        Vector2 from = new(ray.From.X - Min.X, ray.From.Z - Min.Z), direction = new(ray.Direction.X, ray.Direction.Z);
        float side = Enter(from.LengthSquared(), Vector2.Dot(from, direction), direction.LengthSquared());
        float height = float.IsNaN(side) ? ray.Direction.Y < 0 ? Max.Y : Min.Y : ray.At(side).Y;
        if (height >= Min.Y && height <= Max.Y && !float.IsNaN(side)) return side;
        var end = ray.From - new Vector3(Min.X, Math.Clamp(height, Min.Y, Max.Y), Min.Z);
        float at = Enter(end.LengthSquared(), Vector3.Dot(end, ray.Direction), 1);
        return float.IsNaN(at) ? -1 : at;
    }

    /// <summary>The nearer solution of |from + direction * x| = radius.</summary>
    float Enter(float from, float along, float direction) =>
        (-along - MathF.Sqrt(along * along - direction * (from - Radius * Radius))) / direction;
}
