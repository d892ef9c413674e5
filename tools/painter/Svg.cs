using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using SkiaSharp;

namespace Painter;

/// <summary>One flat shape of a drawing, and the material that tells the painter how to shade it.</summary>
sealed record Layer(SKPath Path, SKColor Colour, string Material, float Bevel);

/// <summary>
/// The part of SVG that our drawings use: path, circle, ellipse, rect, line, text, g, use; fill, stroke, transform.
/// What the extra attributes mean stands in art/interface/README.md.
/// </summary>
sealed class Svg
{
    public readonly List<Layer> Layers = [];
    public readonly float Width, Height, Outline;
    public readonly float[]? Slice;                   // only frames have borders
    public readonly float[] Bleed;

    readonly Dye? dye;
    readonly StringBuilder source = new();

    /// <summary>All that the picture follows from: the drawing with its parts, fonts and the colours of the place.</summary>
    public string Source => source.ToString();

    public Svg(string file, Dye? dye = null)
    {
        this.dye = dye;
        var root = Load(file).Root!;
        float[] box = Numbers(root.Attribute("viewBox")!.Value);
        (Width, Height) = (box[2], box[3]);
        Outline = Number(root, "data-outline", 4.5f);
        Slice = root.Attribute("data-slice") is { } s ? Numbers(s.Value) : null;
        Bleed = root.Attribute("data-bleed") is { } b ? Numbers(b.Value) : new float[4];
        Read(root, SKMatrix.CreateTranslation(-box[0], -box[1]), new("#000", "none", "#000", 0, "", 7, 0));
    }

    /// <summary>What a shape takes from the groups around it.</summary>
    sealed record Style(string Fill, string Stroke, string Second, float Width, string Material, float Bevel, float Dusk);

    void Read(XElement e, SKMatrix matrix, Style inherited)
    {
        source.Append(e.Name.LocalName).AppendJoin(' ', e.Attributes()).Append(e.HasElements ? "" : e.Value);
        var m = e.Attribute("transform") is { } t ? matrix.PreConcat(Transform(t.Value)) : matrix;
        var style = new Style(Text(e, "fill", inherited.Fill), Text(e, "stroke", inherited.Stroke), Text(e, "color", inherited.Second),
            Number(e, "stroke-width", inherited.Width), Text(e, "class", inherited.Material), Number(e, "data-bevel", inherited.Bevel),
            Number(e, "data-dusk", inherited.Dusk));
        switch (e.Name.LocalName)
        {
            case "svg" or "g":
                int first = Layers.Count;
                foreach (var child in e.Elements()) Read(child, m, style);
                source.Append("end");
                if (e.Parent != null && e.Attribute("data-outline") != null) Outlined(first, Number(e, "data-outline", 0) * ScaleOf(m));
                return;
            case "use":
                Read(Part(e), m.PreConcat(SKMatrix.CreateTranslation(Number(e, "x", 0), Number(e, "y", 0))), style);
                return;
        }
        using var path = Shape(e);
        if (path == null) return;
        if (style.Fill != "none") Add(path, style.Fill);
        if (style.Stroke == "none") return;
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = style.Width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        using var line = pen.GetFillPath(path)!;
        Add(line, style.Stroke);

        void Add(SKPath shape, string colour)
        {
            var copy = new SKPath(shape);
            copy.Transform(m);
            var paint = Colour(colour == "currentColor" ? style.Second : colour);
            paint = dye?.On(paint) ?? paint;
            source.Append(paint);
            Layers.Add(new(copy, AtDusk(paint, style.Dusk), style.Material, style.Bevel * ScaleOf(m)));
        }
    }

    /// <summary>Closes a group inside a larger picture with a dark line of its own, which lies below it.</summary>
    void Outlined(int first, float width)
    {
        using var pen = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 2 * width, StrokeJoin = SKStrokeJoin.Round };
        var lines = Layers.Skip(first).Where(l => l.Material is not ("soft" or "glow") && l.Colour.Alpha == 255)
            .Select(l => new Layer(pen.GetFillPath(l.Path)!, Paint.Ink, "flat", 0)).ToList();
        Layers.InsertRange(first, lines);
    }

    static float ScaleOf(SKMatrix m) => MathF.Sqrt(MathF.Abs(m.ScaleX * m.ScaleY - m.SkewX * m.SkewY));

    static XDocument Load(string file) => XDocument.Load(file, LoadOptions.SetBaseUri);

    /// <summary>A shape or group by id, from this file or another: "../parts/people.svg#bun". Without an id it is the whole drawing.</summary>
    static XElement Part(XElement use)
    {
        string href = use.Attribute("href")!.Value;
        string[] way = href.Split('#');
        var file = way[0] == "" ? use.Document! : Load(new Uri(new Uri(use.BaseUri), way[0]).LocalPath);
        if (way.Length == 1) return file.Root!;
        return file.Descendants().FirstOrDefault(e => e.Attribute("id")?.Value == way[1])
            ?? throw new FormatException($"There is no part {href}.");
    }

    SKPath? Shape(XElement e)
    {
        float N(string name) => Number(e, name, 0);
        var p = new SKPath();
        switch (e.Name.LocalName)
        {
            case "path":
                p = SKPath.ParseSvgPathData(e.Attribute("d")!.Value);
                if (Text(e, "fill-rule", "") == "evenodd") p.FillType = SKPathFillType.EvenOdd;
                return p;
            case "circle": p.AddCircle(N("cx"), N("cy"), N("r")); return p;
            case "ellipse": p.AddOval(SKRect.Create(N("cx") - N("rx"), N("cy") - N("ry"), 2 * N("rx"), 2 * N("ry"))); return p;
            case "rect": p.AddRoundRect(SKRect.Create(N("x"), N("y"), N("width"), N("height")), N("rx"), N("rx")); return p;
            case "line": p.MoveTo(N("x1"), N("y1")); p.LineTo(N("x2"), N("y2")); return p;
            case "text": return Letters(e.Value, Text(e, "font-family", "Merienda-Black"), N("font-size"), N("x"), N("y"));
            default: return null;
        }
    }

    /// <summary>Letters of one of the game's own fonts, centred on x.</summary>
    SKPath Letters(string text, string font, float size, float x, float y)
    {
        string file = $"content/fonts/{font}.ttf";
        using var face = SKTypeface.FromFile(file) ?? throw new FormatException($"There is no font {font}.");
        source.Append(Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(file))));
        using var letters = new SKFont(face, size);
        return letters.GetTextPath(text, new SKPoint(x - letters.MeasureText(text) / 2, y));
    }

    static SKMatrix Transform(string text)
    {
        var m = SKMatrix.Identity;
        foreach (string part in text.Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            string[] bits = part.Split('(');
            float[] v = Numbers(bits[1]);
            m = m.PreConcat(bits[0].Trim(' ', ',') switch
            {
                "translate" => SKMatrix.CreateTranslation(v[0], v.Length > 1 ? v[1] : 0),
                "scale" => SKMatrix.CreateScale(v[0], v.Length > 1 ? v[1] : v[0]),
                "rotate" => v.Length > 1 ? SKMatrix.CreateRotationDegrees(v[0], v[1], v[2]) : SKMatrix.CreateRotationDegrees(v[0]),
                var other => throw new FormatException($"The painter knows no transform '{other}'."),
            });
        }
        return m;
    }

    /// <summary>#rrggbb or #rrggbbaa; Skia would read the second with the opacity first.</summary>
    static SKColor Colour(string text) => SKColor.Parse(text.Length == 9 ? "#" + text[7..] + text[1..7] : text);

    /// <summary>What is out of reach lies in the evening: its colours draw near to one another.</summary>
    static SKColor AtDusk(SKColor c, float dusk)
    {
        float light = 0.3f * c.Red + 0.59f * c.Green + 0.11f * c.Blue;
        byte Mix(byte own, float evening) => (byte)float.Lerp(own, evening, dusk);
        return new(Mix(c.Red, 46 + 0.55f * light), Mix(c.Green, 40 + 0.55f * light), Mix(c.Blue, 50 + 0.55f * light), c.Alpha);
    }

    static string Text(XElement e, string name, string otherwise) => e.Attribute(name)?.Value ?? otherwise;
    static float Number(XElement e, string name, float otherwise) =>
        e.Attribute(name) is { } a ? float.Parse(a.Value, CultureInfo.InvariantCulture) : otherwise;
    static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(s => float.Parse(s, CultureInfo.InvariantCulture))];
}
