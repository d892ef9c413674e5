using System.Numerics;
using Engine;

namespace Kembrel;

/// <summary>The engine's eases by number, as settings keep them.</summary>
public static class StandardEase
{
    public enum Type
    {
        Linear = 1,
        InSine, OutSine, InOutSine,
        InQuad, OutQuad, InOutQuad,
        InCubic, OutCubic, InOutCubic,
        InQuart, OutQuart, InOutQuart,
        InQuint, OutQuint, InOutQuint,
        InExpo, OutExpo, InOutExpo,
        InBack, OutBack, InOutBack,
        InCric, OutCric, InOutCric,
        InBounce, OutBounce, InOutBounce,
        InElastic, OutElastic, InOutElastic,
    }

    static readonly Func<float, float>[] eases =
    [
        Ease.Linear,
        Ease.InSine, Ease.OutSine, Ease.InOutSine,
        Ease.InQuad, Ease.OutQuad, Ease.InOutQuad,
        Ease.InCubic, Ease.OutCubic, Ease.InOutCubic,
        Ease.InQuart, Ease.OutQuart, Ease.InOutQuart,
        Ease.InQuint, Ease.OutQuint, Ease.InOutQuint,
        Ease.InExpo, Ease.OutExpo, Ease.InOutExpo,
        Ease.InBack, Ease.OutBack, Ease.InOutBack,
        Ease.InCirc, Ease.OutCirc, Ease.InOutCirc,
        Ease.InBounce, Ease.OutBounce, Ease.InOutBounce,
        Ease.InElastic, Ease.OutElastic, Ease.InOutElastic,
    ];

    public static Func<float, float> Get(Type type) =>
        Enum.IsDefined(type) ? eases[(int)type - 1] : throw new ArgumentOutOfRangeException(nameof(type), type, null);

    /// <summary>
    /// Any power of the time: with 2 it is <see cref="Ease.InQuad"/>. <see cref="Ease.Out"/> and <see cref="Ease.InOut"/> make the others of it.
    /// </summary>
    public static Func<float, float> Power(float power) => x => MathF.Pow(x, power);

    /// <summary>Points of an ease, to draw it; nothing for less than one piece.</summary>
    public static List<Vector2>? GetSample(this Func<float, float> ease, int split) =>
        split < 1 ? null : [.. Enumerable.Range(0, split + 1).Select(i => (float)i / split).Select(x => new Vector2(x, ease(x)))];
}
