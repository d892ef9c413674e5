using System.Globalization;

namespace Engine.Render;

public readonly record struct Colour(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Colour White = new(255, 255, 255), Black = new(0, 0, 0);

    /// <summary>#rrggbb or #rrggbbaa, or one of the given names.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, IReadOnlyDictionary<string, Colour>? names, out Colour colour)
    {
        colour = White;
        if (text.Length is not (7 or 9) || text[0] != '#')
            return names != null && names.TryGetValue(text.ToString(), out colour);
        if (!uint.TryParse(text[1..], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint v)) return false;
        if (text.Length == 7) v = v << 8 | 255;
        colour = new((byte)(v >> 24), (byte)(v >> 16), (byte)(v >> 8), (byte)v);
        return true;
    }

    public static Colour Parse(string text, IReadOnlyDictionary<string, Colour>? names = null) =>
        TryParse(text, names, out var colour) ? colour : throw new FormatException($"'{text}' is no colour.");

    /// <summary>For mixing and shrinking without dark rims: the colour itself fades along with the opacity.</summary>
    internal Colour Premultiplied(float alpha = 1)
    {
        if (A == 255 && alpha >= 1) return this;
        float a = A * MathF.Min(alpha, 1), by = a / 255;
        return new((byte)(R * by + 0.5f), (byte)(G * by + 0.5f), (byte)(B * by + 0.5f), (byte)(a + 0.5f));
    }

    internal Colour Grey()
    {
        byte light = (byte)((R * 77 + G * 150 + B * 29) >> 8);
        return new(light, light, light, A);
    }

    public static Colour Mix(Colour a, Colour b, float t)
    {
        if (a == b) return a;
        t = Math.Clamp(t, 0, 1);
        return new(Part(a.R, b.R), Part(a.G, b.G), Part(a.B, b.B), Part(a.A, b.A));

        byte Part(byte from, byte to) => (byte)(from + (to - from) * t);
    }
}
