using SkiaSharp;

namespace Painter;

/// <summary>A drawing under art/interface, and the size at which it is painted.</summary>
sealed record Drawing(string File, float Scale)
{
    const string Root = "art/interface";

    // The largest usual window is 1440 wide, 4/3 of the reference. The game only shrinks these pictures, which keeps them crisp.
    const float Largest = 4 / 3f;

    static float ScaleOf(string folder) => folder switch
    {
        "icons" => 1.5f,                              // drawn small, on 142 units, and shown in many sizes
        "loading" => 0.5f,                            // soft skies that fill the window: stretching does not harm them
        "portraits" or "moments" or "ways" => 1,      // never shown as large as they are drawn
        _ => Largest,
    };

    public string Name => Path.GetFileNameWithoutExtension(File);
    public string Folder => Path.GetFileName(Path.GetDirectoryName(File))!;

    /// <summary>All but the parts, of which drawings are made.</summary>
    public static IEnumerable<Drawing> All =>
        from folder in Directory.GetDirectories(Root).Order(StringComparer.Ordinal)
        where Path.GetFileName(folder) != "parts"
        from file in Directory.GetFiles(folder, "*.svg").Order(StringComparer.Ordinal)
        select new Drawing(file, ScaleOf(Path.GetFileName(folder)));

    public Painted Paint()
    {
        var svg = new Svg(File);
        return new(this, svg, Painter.Paint.Render(svg, Scale));
    }
}

sealed record Painted(Drawing Drawing, Svg Svg, SKBitmap Picture);
