using System.Globalization;
using Engine.Render;

namespace Kembrel;

public static class ColorExtension
{
    /// <summary>#RRGGBB, and the opacity behind it unless the colour is solid.</summary>
    public static string ToHex(this Colour colour) =>
        $"#{colour.R:X2}{colour.G:X2}{colour.B:X2}{(colour.A == 255 ? "" : colour.A.ToString("X2", CultureInfo.InvariantCulture))}";

    /// <summary>
    /// White unless the text begins with #. In the short form each digit stands for the upper half of a colour, so that F is 240,
    /// but for the opacity itself. The colour it is asked of does not matter.
    /// </summary>
    public static Colour FromHex(this Colour _, string hex)
    {
        hex = hex.Replace("0x", "");
        if (!hex.StartsWith('#')) return Colour.White;
        byte alpha = hex.Length switch { 9 => Digits(7, 2), 5 => Digits(4, 1), _ => 255 };
        return hex.Length >= 7 ? new(Digits(1, 2), Digits(3, 2), Digits(5, 2), alpha)
            : new((byte)(Digits(1, 1) << 4), (byte)(Digits(2, 1) << 4), (byte)(Digits(3, 1) << 4), alpha);

        byte Digits(int at, int count) => byte.Parse(hex.AsSpan(at, count), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
    }
}
