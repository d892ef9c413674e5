using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;

namespace Kembrel;

/// <summary>Motions that end where the target is now.</summary>
public static class MotionCreator
{
    public static Motion<Vector3> CMLocalPosition(Node target, Vector3 startOffset, float duration) =>
        new(target.Position + startOffset, target.Position, duration,
            (from, to, rate) => Vector3.Lerp(from, to, Math.Clamp(rate, 0, 1)), position => target.Position = position);

    public static Motion<float> CMImageAlpha(Image target, float startOffset, float duration)
    {
        var colour = target.Tint ?? Colour.White;
        float alpha = colour.A / 255f;
        return new(alpha + startOffset, alpha, duration, (from, to, rate) => float.Lerp(from, to, Math.Clamp(rate, 0, 1)),
            now => target.Tint = colour with { A = (byte)MathF.Round(Math.Clamp(now, 0, 1) * 255) });
    }
}
