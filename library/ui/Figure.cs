using System.Globalization;
using Engine.Ui;

namespace Kembrel;

/// <summary>A number in a text, written only when it is another one.</summary>
struct Figure
{
    float? shown;

    public void Show(Text? text, float number)
    {
        if (text == null || shown is { } before && MathF.Abs(number - before) < 1e-7f) return;
        shown = number;
        text.Words = number.ToString("0.###", CultureInfo.InvariantCulture);
    }
}
