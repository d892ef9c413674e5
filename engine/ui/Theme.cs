using System.Globalization;
using System.Xml.Linq;
using Engine.Render;

namespace Engine.Ui;

/// <summary>The colours, fonts and text styles that all screens share, from the top of content/screens/theme.xml.</summary>
public sealed class Theme
{
    readonly Dictionary<string, Colour> colours = [];
    readonly Dictionary<string, Font> fonts = [];
    readonly Dictionary<string, TextStyle> styles = [];

    internal Theme(XElement file, string fontFolder, Canvas canvas)
    {
        foreach (var c in file.Elements("colour")) colours[Read(c, "name")] = Colour.Parse(Read(c, "value"), colours);
        foreach (var f in file.Elements("font"))
            fonts[Read(f, "name")] = new(canvas, Read(f, "files").Split(' ').Select(name => Path.Combine(fontFolder, name)));
        foreach (var s in file.Elements("style")) styles[Read(s, "name")] = Style(s);
    }

    public IReadOnlyDictionary<string, Colour> Colours => colours;

    /// <summary>For text that asks for no style.</summary>
    public TextStyle Body => styles["body"];

    public TextStyle Style(string name) =>
        styles.TryGetValue(name, out var style) ? style : throw new FormatException($"there is no text style '{name}'");

    TextStyle Style(XElement s)
    {
        var colour = Colour.Parse(Read(s, "colour", "ink"), colours);
        return new(fonts[Read(s, "font", "ui")], Number(s, "size", 30))
        {
            Colour = colour,
            Foot = s.Attribute("foot") is { } foot ? Colour.Parse(foot.Value, colours) : null,
            Outline = Number(s, "outline", 0),
            Line = Colour.Parse(Read(s, "line", "dark"), colours),
            Shadow = Number(s, "shadow", 0),
            Leading = Number(s, "leading", 1.24f),
        };
    }

    static string Read(XElement element, string name, string? otherwise = null) => element.Attribute(name)?.Value ?? otherwise ??
        throw new FormatException($"<{element.Name}> lacks '{name}'");

    static float Number(XElement element, string name, float otherwise) =>
        element.Attribute(name) is { } a ? float.Parse(a.Value, CultureInfo.InvariantCulture) : otherwise;
}
