using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>A sum that rolls to its new value. Large ones are written in thousands (k) and millions (b).</summary>
public sealed class MoneyHandler : Component
{
    const float Rolling = 0.4f;                       // seconds

    int from;
    Tween? rolling;

    public Text moneyText { get; set; } = null!;

    /// <summary>A new value begins where the last would have ended.</summary>
    public void Change(int value)
    {
        var (first, unit) = Short(from);
        var (last, newUnit) = Short(value);
        float shown = first;
        bool isSameUnit = unit == newUnit;
        rolling?.Stop();
        rolling = App.Tweens.Value(Node, () => shown, now =>
        {
            shown = now;
            moneyText.Words = $"{MathF.Floor(now)}{(isSameUnit ? unit : "")}";
        }, isSameUnit ? last : value, Rolling);
        rolling.Then(() => moneyText.Words = $"{last}{newUnit}");
        from = value;
    }

    static (int Number, string Unit) Short(int value) =>
        value > 100_000_000 ? (value / 1_000_000, "b") : value > 100_000 ? (value / 1000, "k") : (value, "");
}
