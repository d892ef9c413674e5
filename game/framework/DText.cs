using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Ui;

namespace Game.Framework;

/// <summary>
/// The game's text. It can also show a number, in the form that fits its place, and roll to a new one as counters do.
/// </summary>
public sealed partial class DText : Text
{
    const float RollTime = 2;                         // most of the way is done in the first half second

    /// <summary>For each power of a thousand.</summary>
    static readonly string[] units = ["", "K", "M", "B", "T", "P", "a", "b", "c", "e", "f", "g"];

    string words = "", plain = "", shown = "";
    float number;
    bool isNumber;
    Tween? roll;

    /// <summary>Words in place of a number.</summary>
    public override string Words
    {
        get => isNumber ? base.Words : words;
        set
        {
            roll?.Stop();
            (isNumber, words) = (false, value);
            ShowWords();
        }
    }

    /// <summary>A number in place of words.</summary>
    public float NumberValue
    {
        get => number;
        set
        {
            roll?.Stop();
            Show(value);
        }
    }

    /// <summary>Lets the number roll from what it is to another.</summary>
    public float NumberRotateTo
    {
        set
        {
            roll?.Stop();
            roll = App.Tweens.Value(Node, () => number, Show, value, RollTime);
            roll.Curve = Ease.OutExpo;
        }
    }

    /// <summary>Decimals.</summary>
    public int NumberDigit { get; set => Change(ref field, value); } = 3;

    /// <summary>Four digits at most, and a letter for the thousands.</summary>
    public bool NumberShrink { get; set => Change(ref field, value); }

    /// <summary>A "+" before more than nothing, in a form that is short or has a pattern.</summary>
    public bool NumberShowSign { get; set => Change(ref field, value); }

    /// <summary>A pattern for the number, such as "N0"; it goes before the other forms.</summary>
    public string NumberFormat { get; set => Change(ref field, value); } = "";

    /// <summary>Before and after the number or the words.</summary>
    public string m_prefix { get; set => Change(ref field, value); } = "";
    public string m_subfix { get; set => Change(ref field, value); } = "";

    void ShowWords() => base.Words = words == "" ? "" : m_prefix + words + m_subfix;

    void Show(float value)
    {
        (number, isNumber) = (value, true);
        base.Words = m_prefix + Formed() + m_subfix;
    }

    string Formed()
    {
        if (NumberFormat != "")
            return (NumberShowSign && number > 0 ? "+" : "") + (NumberDigit == 0      // some patterns are for whole numbers only
                ? ((Int128)MathF.Floor(number)).ToString(NumberFormat, CultureInfo.InvariantCulture)
                : number.ToString(NumberFormat, CultureInfo.InvariantCulture));
        if (!NumberShrink) return Plain(number, NumberDigit);
        return (NumberShowSign && number >= 0 ? "+" : "") + Shrunk(number, NumberDigit);
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        if (isNumber) Show(number);
        else ShowWords();                             // a number may be about to roll in their place
    }

    /// <summary>Its numbers are years and names of folders rather than amounts.</summary>
    public bool IsProse { get; set; }

    /// <summary>Amounts with more digits get a letter.</summary>
    public int Readable { get; set; } = 9;

    /// <summary>12,500 for 12500, and 8.25B for 8250000000, whoever wrote it.</summary>
    protected override string Shown
    {
        get
        {
            if (IsProse) return base.Words;
            if (!ReferenceEquals(plain, base.Words)) (plain, shown) = (base.Words, LongNumber.Replace(base.Words, Grouped));
            return shown;
        }
    }

    string Grouped(Match match)
    {
        var value = BigInteger.Parse(match.ValueSpan, CultureInfo.InvariantCulture);
        return match.Length <= Readable ? value.ToString("N0", CultureInfo.InvariantCulture) : Shrunk((double)value, 2);
    }

    /// <summary>Not the one in a colour, a fraction or a name.</summary>
    [GeneratedRegex(@"(?<![\w#.,])\d{4,}(?![\w\]])")] private static partial Regex LongNumber { get; }

    static string Plain(double value, int digits) =>
        (double.IsFinite(value) ? value : 0).ToString("F" + digits, CultureInfo.InvariantCulture);

    static string Shrunk(double value, int digits)
    {
        if (!double.IsFinite(value)) return "0";
        double size = Math.Abs(value);
        int power = size < 1 ? 0 : (int)Math.Log10(size);
        if (Math.Round(size / Math.Pow(10, power), power < 3 ? Math.Max(digits, power) : 3) >= 10) power++;     // 999.97K reads 1.000M
        int thousands = power / 3, unit = Math.Min(thousands, units.Length - 1);
        double shown = Math.Round(value / Math.Pow(1000, unit), 6);       // a float of 2M may be a trace more
        int decimals = shown == Math.Floor(shown) ? 0 : Math.Max(0, (thousands > 0 ? 3 : digits) - power % 3);
        return Plain(shown, decimals) + units[unit];
    }
}
