using SkiaSharp;

namespace Painter;

/// <summary>A drawing under art/interface, the size at which it is painted, and the place whose colours it has, if not the usual ones.</summary>
sealed record Drawing(string File, float Scale, Dye? Dye = null)
{
    const string Root = "art/interface";
    const string Houses = "buildings";                // they look different in each place

    // The largest usual window is 1440 wide, 4/3 of the reference. The game only shrinks these pictures, which keeps them crisp.
    const float Largest = 4 / 3f;

    static float ScaleOf(string folder) => folder switch
    {
        "icons" => 1.5f,                              // drawn small, on 142 units, and shown in many sizes
        "loading" => 0.5f,                            // soft skies that fill the window: stretching does not harm them
        "portraits" or "moments" or "ways" => 1,      // never shown as large as they are drawn
        _ => Largest,
    };

    public string Name => Path.GetFileNameWithoutExtension(File) + (Dye == null ? "" : "@" + Dye.Place);
    public string Folder => Path.GetFileName(Path.GetDirectoryName(File))!;

    /// <summary>All but the parts, of which drawings are made.</summary>
    public static IEnumerable<Drawing> All => Usual.Concat(
        from dye in Dye.All from house in Usual where house.Folder == Houses select house with { Dye = dye });

    static IEnumerable<Drawing> Usual =>
        from folder in Directory.GetDirectories(Root).Order(StringComparer.Ordinal)
        where Path.GetFileName(folder) != "parts"
        from file in Directory.GetFiles(folder, "*.svg").Order(StringComparer.Ordinal)
        select new Drawing(file, ScaleOf(Path.GetFileName(folder)));

    public Svg Read() => new(File, Dye);
    public SKBitmap Paint(Svg svg) => Painter.Paint.Render(svg, Scale);
}
