/*
 * Finds places within four corners from a pair of rates. CulcSegmentRateL2R and CulcSegmentRateB2T
 * each join points on two opposite sides, and CulcRate returns where two such lines meet. Between
 * clamps the rates to 0 to 1, so no place lies beyond the sides.
 */
using System.Numerics;

namespace Kembrel;

/// <summary>Four corners on the ground, such as those of what a camera sees. Rates run from left to right and from bottom to top.</summary>
public sealed class Quadrilateral3D(Vector3 lb, Vector3 rt, Vector3 lt, Vector3 rb)
{
    public Vector3 lb = lb, rt = rt, lt = lt, rb = rb;

    public Vector3 Ct => (lt + rt) / 2;
    public Vector3 Cb => (lb + rb) / 2;
    public Vector3 Cl => (lb + lt) / 2;
    public Vector3 Cr => (rb + rt) / 2;
    public Vector3 Cc => (lb + rb + lt + rt) / 4;

    public LineSeg3D CulcSegmentRateL2R(float rateX) => new(Between(lb, rb, rateX), Between(lt, rt, rateX));
    public LineSeg3D CulcSegmentRateB2T(float rateY) => new(Between(lb, lt, rateY), Between(rb, rt, rateY));

    public Vector3 CulcRate(Vector2 rate) => CulcRate(rate.X, rate.Y);

    public Vector3 CulcRate(float rateL2R, float rateB2T)
    {
        bool middle = IsMiddle(rateL2R);
        // Near a half, the centres give the place without a crossing, and its height comes from
        // the corners instead of being 0.
        if (IsMiddle(rateB2T)) return middle ? Cc : Between(Cl, Cr, rateL2R);
        if (middle) return Between(Cb, Ct, rateB2T);

        // Where the two lines cross, seen from above.
        LineSeg3D up = CulcSegmentRateL2R(rateL2R), across = CulcSegmentRateB2T(rateB2T);
        // For corners from (0, 0) to (4, 4) in X and Z and rates 0.25 and 0.75, a = -12, b = 4 and
        // c = -16, which gives X 1 and Z 3.
        float a = Cross(across.origin, across.to), b = Cross(up.origin, up.to), c = Cross(up.Direction, across.Direction);
        return ((up.Direction * a - across.Direction * b) / c) with { Y = 0 };
    }

    public override string ToString() => $"Quad3D({lb.Say()}{lt.Say()}{rb.Say()}{rt.Say()})";

    static bool IsMiddle(float rate) => MathF.Abs(rate - 0.5f) < 0.0001f;
    static Vector3 Between(Vector3 from, Vector3 to, float rate) => Vector3.Lerp(from, to, Math.Clamp(rate, 0, 1));
    static float Cross(Vector3 v, Vector3 w) => v.X * w.Z - v.Z * w.X;
}
