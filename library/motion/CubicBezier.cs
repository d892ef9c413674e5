using System.Numerics;

namespace Kembrel;

/// <summary>
/// A curve from (0, 0) to (1, 1) that two handles draw. Its <see cref="Evaluate"/> is an ease like any other:
/// <code>tween.SetEase(new CubicBezier(new(0.3f, 0), new(0.7f, 1)).Evaluate);</code>
/// </summary>
public sealed class CubicBezier
{
    readonly float accuracy;

    public CubicBezier(Vector2 handle1, Vector2 handle2, float accuracy = 0.001f)
    {
        this.accuracy = accuracy;
        (hIn, hOut) = (handle1, handle2);
    }

    /// <summary>The handles stay within the time of the curve, but may lie above or below it.</summary>
    public Vector2 hIn { get; set => Change(ref field, value); }
    public Vector2 hOut { get; set => Change(ref field, value); }

    /// <summary>x and y are ((a t + b) t + c) t each, with these for a, b and c.</summary>
    public Vector3 h1Exp { get; set; }
    public Vector3 h2Exp { get; set; }

    public CubicBezier ReCalculate()
    {
        (h1Exp, h2Exp) = (Solve(hIn.X, hOut.X), Solve(hIn.Y, hOut.Y));
        return this;

        static Vector3 Solve(float first, float second)
        {
            float c = 3 * first, b = 3 * (second - first) - c;
            return new(1 - c - b, b, c);
        }
    }

    public float GetX(float t) => At(h1Exp, t);
    public float GetY(float t) => At(h2Exp, t);
    public float GetDerivativeX(float t) => h1Exp.Z + (2 * h1Exp.Y + 3 * h1Exp.X * t) * t;
    public float Evaluate(float x) => GetY(FindTOfX(x));

    public bool SmallEnough(float delta) => SmallEnough(delta, accuracy);
    public static bool SmallEnough(float delta, float limit) => MathF.Abs(delta) < limit;

    public float FindTOfX(float x)
    {
        if (x is < 0 or > 1) return x < 0 ? 0 : 1;
        float t = x;
        for (int i = 0; i < 8; i++)                   // mostly two or three steps are enough
        {
            float error = GetX(t) - x, slope = GetDerivativeX(t);
            if (SmallEnough(error)) return t;
            if (SmallEnough(slope, 0.00001f)) break;
            t -= error / slope;
        }
        t = x;                                        // where the curve is too flat for that, halving always arrives
        float low = 0, high = 1;
        for (int i = 0; i < 32 && !SmallEnough(GetX(t) - x); i++)
        {
            if (GetX(t) < x) low = t;
            else high = t;
            t = (low + high) / 2;
        }
        return t;
    }

    /// <summary>Points along the curve, to draw it; nothing for less than one piece.</summary>
    public List<Vector2>? GetSample(int split) =>
        split < 1 ? null : [.. Enumerable.Range(0, split + 1).Select(i => (float)i / split).Select(t => new Vector2(GetX(t), GetY(t)))];

    static float At(Vector3 factors, float t) => ((factors.X * t + factors.Y) * t + factors.Z) * t;

    void Change(ref Vector2 handle, Vector2 to)
    {
        handle = to with { X = Math.Clamp(to.X, 0, 1) };
        ReCalculate();
    }
}
