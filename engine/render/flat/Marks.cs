using System.Globalization;

namespace Engine.Render;

enum Mark { Letter, Icon, Break, Colour, EndColour, Size, EndSize }

/// <summary>
/// Reads a text with marks, one letter or mark after the other. There are short marks and, in the tables, long ones:
///   [red]...[/]  [#ff8800]...[/]      &lt;color=red&gt;...&lt;/color&gt;     a colour by name or number
///   [@coin-gold]                      &lt;sprite name=medal&gt;        an icon as high as the line
///                                     &lt;size=40&gt;...&lt;/size&gt;       letters of another size, in units
/// A line ends at a line break, or at the two characters \n. What is no mark is text.
/// </summary>
ref struct Marks(ReadOnlySpan<char> text, IReadOnlyDictionary<string, Colour> colours)
{
    ReadOnlySpan<char> rest = text;

    public Mark Kind { get; private set; }
    public int Letter { get; private set; }
    public ReadOnlySpan<char> Icon { get; private set; }
    public Colour Colour { get; private set; }
    public float Size { get; private set; }

    public bool Next()
    {
        while (rest.Length > 0 && rest[0] == '\r') rest = rest[1..];
        if (rest.Length == 0) return false;
        if (rest[0] == '\n') return Take(1, Mark.Break);
        if (rest.StartsWith(@"\n")) return Take(2, Mark.Break);
        if (rest[0] == '[' && rest.IndexOf(']') is > 1 and var end && Short(rest[1..end])) return Take(end + 1, Kind);
        if (rest[0] == '<' && rest.IndexOf('>') is > 1 and var close && Long(rest[1..close])) return Take(close + 1, Kind);
        System.Text.Rune.DecodeFromUtf16(rest, out var rune, out int length);
        Letter = rune.Value;
        return Take(length, Mark.Letter);
    }

    bool Take(int length, Mark kind)
    {
        rest = rest[length..];
        Kind = kind;
        return true;
    }

    bool Short(ReadOnlySpan<char> mark)
    {
        if (mark[0] == '@') return Picture(mark[1..]);
        if (mark is not "/") return Paint(mark);
        Kind = Mark.EndColour;
        return true;
    }

    bool Long(ReadOnlySpan<char> mark)
    {
        if (mark.StartsWith("color=")) return Paint(Bare(mark[6..]));
        if (mark.StartsWith("sprite name=")) return Picture(Bare(mark[12..]));
        if (mark.StartsWith("size=") && float.TryParse(Bare(mark[5..]), CultureInfo.InvariantCulture, out float size) && size > 0)
        {
            (Kind, Size) = (Mark.Size, size);
            return true;
        }
        if (mark is not ("/color" or "/size")) return false;
        Kind = mark is "/color" ? Mark.EndColour : Mark.EndSize;
        return true;

        static ReadOnlySpan<char> Bare(ReadOnlySpan<char> value) => value.Trim("\" ");
    }

    bool Paint(ReadOnlySpan<char> name)
    {
        Kind = Mark.Colour;
        if (!Colour.TryParse(name, colours, out var colour)) return false;
        Colour = colour;
        return true;
    }

    bool Picture(ReadOnlySpan<char> name)
    {
        Kind = Mark.Icon;
        Icon = name;
        return name.Length > 0;
    }
}
