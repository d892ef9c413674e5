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

    /// <param name="read">Runs a step for an element, and sees to what goes wrong in it.</param>
    internal Theme(XElement file, string fontFolder, Canvas canvas, Action<XElement, Action<XElement>> read)
    {
        foreach (var colour in file.Elements("colour"))
            read(colour, c => colours[Read(c, "name")] = Colour.Parse(Read(c, "value"), colours));
        foreach (var font in file.Elements("font"))
            read(font, f => fonts[Read(f, "name")] = new(canvas, Read(f, "files").Split(' ').Select(name => Path.Combine(fontFolder, name))));
        foreach (var style in file.Elements("style")) read(style, s => styles[Read(s, "name")] = Style(s));
    }

    public IReadOnlyDictionary<string, Colour> Colours => colours;

    /// <summary>For text that asks for no style.</summary>
    public TextStyle? Body => styles.GetValueOrDefault("body");

    public TextStyle Style(string name) =>
        styles.TryGetValue(name, out var style) ? style : throw new FormatException($"there is no text style '{name}'");

    TextStyle Style(XElement s)
    {
        string font = Read(s, "font", "ui");
        return new(fonts.GetValueOrDefault(font) ?? throw new FormatException($"there is no font '{font}'"), Number(s, "size", 30))
        {
            Colour = Colour.Parse(Read(s, "colour", "ink"), colours),
            Foot = s.Attribute("foot") is { } foot ? Colour.Parse(foot.Value, colours) : null,
            Outline = Number(s, "outline", 0),
            Line = Colour.Parse(Read(s, "line", "dark"), colours),
            Shadow = Number(s, "shadow", 0),
            Leading = Number(s, "leading", 1.24f),
        };
    }

    internal static string Read(XElement element, string name, string? otherwise = null) => element.Attribute(name)?.Value ?? otherwise ??
        throw new FormatException($"<{element.Name}> lacks '{name}'");

    static float Number(XElement element, string name, float otherwise) =>
        element.Attribute(name) is { } a ? float.Parse(a.Value, CultureInfo.InvariantCulture) : otherwise;
}
