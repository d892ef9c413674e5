/*
 * Reckons with whole grid coordinates and, being a record, compares them by value. Dot and Cross
 * widen to long before they multiply, while sums and differences stay int. Both implicit
 * conversions go through ToVector2 with no digits dropped.
 */
using System.Numerics;

namespace Kembrel;

/// <summary>A point or a way on a grid. Lengths are whole, too: what is left over is dropped.</summary>
public sealed record V2I(int x, int y)
{
    public static readonly V2I zero = new(0, 0), one = new(1, 1), up = new(0, 1), down = new(0, -1), left = new(-1, 0), right = new(1, 0);

    public int magnitude => (int)Math.Sqrt(sqrMagnitude);
    public long sqrMagnitude => Dot(this);

    public long Dot(V2I v) => (long)x * v.x + (long)y * v.y;
    public long Cross(V2I v) => (long)x * v.y - (long)y * v.x;

    public double DistanceFromPointToLine(V2I point, V2I pointA, V2I pointB)
    {
        var line = pointB - pointA;
        // Whole division: for (0, 3) and the line from (0, 0) to (2, 2) it is 6 / 2 = 3. The two
        // points of the line must differ, as its length divides.
        return Math.Abs(line.Cross(point - pointA) / line.magnitude);
    }

    public static V2I operator -(V2I a, V2I b) => new(a.x - b.x, a.y - b.y);
    public static V2I operator +(V2I a, V2I b) => new(a.x + b.x, a.y + b.y);
    /// <summary>
    /// Floor rounds down, not toward zero: (-3, 3) * 0.5 is (-2, 1).
    /// </summary>
    public static V2I operator *(V2I v, float s) => new((int)MathF.Floor(v.x * s), (int)MathF.Floor(v.y * s));
    public static V2I operator /(V2I v, float s) => new((int)MathF.Floor(v.x / s), (int)MathF.Floor(v.y / s));
    public static float operator *(V2I a, V2I b) => a.Dot(b);

    /// <summary>Without so many of the last digits.</summary>
    public Vector2 ToVector2(uint digit = 0)
    {
        // Dividing whole numbers cuts toward zero: with digit 1, -15 becomes -1.
        long part = (long)Math.Pow(10, digit);
        return new(x / part, y / part);
    }

    public Vector3 ToVector3(uint digit = 0) => new(ToVector2(digit), 0);

    public static implicit operator Vector2(V2I v) => v.ToVector2();
    public static implicit operator Vector3(V2I v) => v.ToVector3();
}
