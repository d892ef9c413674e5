/*
 * Extends the vectors of System.Numerics with random shifts, changes to single axes, and distances
 * to a line, along the axes or over the ground. Vectors are values, so the caller's own vector
 * stays as it was and the result has to be used. Random shifts draw through Within from
 * App.Surroundings.Random; MagnitudeXnZ and DistanceXnZ drop the height through ToVector2XnZ.
 */
using System.Numerics;
using Engine;

namespace Kembrel;

public static class VectorExtension
{
    /// <summary>What a distance is measured to. Both ways to include an end include the other, too.</summary>
    public enum DistanceToSegOption : byte { Line, IncludePointFrom, IncludePointTo }

    public static Vector2 AddRandom(this Vector2 v, float xRange, float yRange) => v + new Vector2(Within(xRange), Within(yRange));

    /// <summary>
    /// An axis with a range of 0 or less stays as it is and draws no random number, whereas the
    /// Vector2 overload draws for both axes whatever their ranges.
    /// </summary>
    public static Vector3 AddRandom(this Vector3 v, float xRange, float yRange, float zRange) => v + new Vector3(
        xRange > 0 ? Within(xRange) : 0, yRange > 0 ? Within(yRange) : 0, zRange > 0 ? Within(zRange) : 0);

    public static Vector2 MappingX(this Vector2 v, Func<float, float> map) => v with { X = map(v.X) };
    public static Vector2 MappingY(this Vector2 v, Func<float, float> map) => v with { Y = map(v.Y) };
    public static Vector3 MappingX(this Vector3 v, Func<float, float> map) => v with { X = map(v.X) };
    public static Vector3 MappingY(this Vector3 v, Func<float, float> map) => v with { Y = map(v.Y) };
    public static Vector3 MappingZ(this Vector3 v, Func<float, float> map) => v with { Z = map(v.Z) };
    public static Vector2 MappingTo(this Vector2 v, Func<float, float> fnMappingX, Func<float, float> fnMappingY) =>
        new(fnMappingX(v.X), fnMappingY(v.Y));

    /// <summary>As seen from above.</summary>
    public static Vector3 ToVector2XnZ(this Vector3 v) => new(v.X, v.Z, 0);

    public static float Dot(this Vector2 v, Vector2 vt) => v.X * vt.X + v.Y * vt.Y;
    public static float Cross(this Vector2 v, Vector2 vt) => v.X * vt.Y - v.Y * vt.X;

    public static float DistanceToSeg(
        this Vector2 point, Vector2 lineFrom, Vector2 lineTo, DistanceToSegOption seg = DistanceToSegOption.Line)
    {
        Vector2 ab = lineTo - lineFrom, ap = point - lineFrom;
        if (seg != DistanceToSegOption.Line)
        {
            // This is the way along the line times the line's length, hence the comparison with
            // the squared length. From (0, 0) to (4, 0), the point (7, 4) gives 28 > 16 and so the
            // distance 5 to lineTo; with Line it is 4.
            float along = ab.Dot(ap);
            if (along < 0) return ap.Length();
            if (along > ab.LengthSquared()) return Vector2.Distance(point, lineTo);
        }
        // The cross product is the area of a parallelogram over the line, so dividing by the
        // length leaves its height. The two ends must differ.
        return MathF.Abs(ab.Cross(ap)) / ab.Length();
    }

    public static float DistanceManhattan(this Vector3 v, Vector3 vTo) => v.DistanceManhattanXnY(vTo) + MathF.Abs(v.Z - vTo.Z);
    public static float DistanceManhattan(this Vector2 v, Vector2 vTo) => MathF.Abs(v.X - vTo.X) + MathF.Abs(v.Y - vTo.Y);
    /// <summary>
    /// The Z of vTo plays no part.
    /// </summary>
    public static float DistanceManhattan(this Vector2 v, Vector3 vTo) => v.DistanceManhattan(new Vector2(vTo.X, vTo.Y));
    public static float DistanceManhattanXnY(this Vector3 v, Vector3 vTo) => MathF.Abs(v.X - vTo.X) + MathF.Abs(v.Y - vTo.Y);
    public static float DistanceManhattanXnZ(this Vector3 v, Vector3 vTo) => MathF.Abs(v.X - vTo.X) + MathF.Abs(v.Z - vTo.Z);
    public static float DistanceManhattanYnZ(this Vector3 v, Vector3 vTo) => MathF.Abs(v.Y - vTo.Y) + MathF.Abs(v.Z - vTo.Z);

    /// <summary>The square of the distance on the ground, for comparing.</summary>
    public static float MagnitudeXnZ(this Vector3 v, Vector3 vTo) => (vTo - v).ToVector2XnZ().LengthSquared();
    public static float DistanceXnZ(this Vector3 v, Vector3 vTo) => MathF.Sqrt(v.MagnitudeXnZ(vTo));

    /// <summary>
    /// Compares squares, so it holds for lengths below about 0.00001.
    /// </summary>
    public static bool IsZero(this Vector2 v) => v.LengthSquared() < 1e-10f;

    /// <summary>
    /// NextSingle runs from 0 up to but not including 1: with a range of 4, 0.75 gives 2 and 0
    /// gives -4.
    /// </summary>
    static float Within(float range) => (App.Surroundings.Random.NextSingle() * 2 - 1) * range;
}
