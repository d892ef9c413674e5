namespace Engine;

/// <summary>
/// Curves that turn the even progress of a tween, 0 to 1, into a lively one. Any function will do in their place.
/// "In" starts gently, "Out" ends gently; back and elastic leave the range for a moment.
/// </summary>
public static class Ease
{
    public static readonly Func<float, float>
        Linear = x => x,
        InSine = x => 1 - MathF.Cos(x * MathF.PI / 2), OutSine = Out(InSine), InOutSine = InOut(InSine),
        InQuad = x => x * x, OutQuad = Out(InQuad), InOutQuad = InOut(InQuad),
        InCubic = x => x * x * x, OutCubic = Out(InCubic), InOutCubic = InOut(InCubic),
        InQuart = x => x * x * x * x, OutQuart = Out(InQuart), InOutQuart = InOut(InQuart),
        InQuint = x => x * x * x * x * x, OutQuint = Out(InQuint), InOutQuint = InOut(InQuint),
        InExpo = x => x <= 0 ? 0 : MathF.Pow(2, 10 * (x - 1)), OutExpo = Out(InExpo), InOutExpo = InOut(InExpo),
        InCirc = x => 1 - MathF.Sqrt(1 - x * x), OutCirc = Out(InCirc), InOutCirc = InOut(InCirc),
        InBack = x => x * x * (3.5f * x - 2.5f), OutBack = Out(InBack), InOutBack = InOut(InBack),
        InPop = x => x * x * (2 * x - 1), OutPop = Out(InPop), InOutPop = InOut(InPop),           // a gentle back, for large things
        InBounce = x => 1 - Bounce(1 - x), OutBounce = Bounce, InOutBounce = InOut(InBounce),
        InElastic = x => MathF.Pow(2, 10 * (x - 1)) * MathF.Sin(10.5f * MathF.PI * x), OutElastic = Out(InElastic), InOutElastic = InOut(InElastic);

    /// <summary>Ends as the other begins.</summary>
    public static Func<float, float> Out(Func<float, float> ease) => x => 1 - ease(1 - x);

    /// <summary>Begins like the other, and ends the same way.</summary>
    public static Func<float, float> InOut(Func<float, float> ease) => x => x < 0.5f ? ease(2 * x) / 2 : 1 - ease(2 - 2 * x) / 2;

    /// <summary>A ball that falls onto 1 and jumps up three times, each time lower.</summary>
    static float Bounce(float x)
    {
        const float steep = 7.5625f, width = 2.75f;
        var (middle, lowest) = (x * width) switch
        {
            < 1 => (0, 0),
            < 2 => (1.5f, 0.75f),
            < 2.5f => (2.25f, 0.9375f),
            _ => (2.625f, 0.984375f),
        };
        x -= middle / width;
        return steep * x * x + lowest;
    }
}
