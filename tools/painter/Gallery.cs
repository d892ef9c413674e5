using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Painter;

/// <summary>
/// The painted pictures, a file for each drawing, and the list by which the game finds them. A line of it also tells what its picture was
/// painted from: as long as that is the same, the picture stays.
/// </summary>
static class Gallery
{
    const string Folder = "content/sprites", List = Folder + "/pictures.txt";
    static readonly string brush = File.ReadAllText("tools/painter/Svg.cs") + File.ReadAllText("tools/painter/Paint.cs");

    /// <summary>Paints what is new or has changed, and tells which drawings that were.</summary>
    public static List<Drawing> Renew(IEnumerable<Drawing> drawings)
    {
        HashSet<string> known = File.Exists(List) ? [.. File.ReadLines(List)] : [];
        var pictures = drawings.AsParallel().AsOrdered().Select(drawing =>
        {
            var svg = drawing.Read();
            string line = Line(drawing, svg), file = FileOf(drawing);
            bool isNew = !known.Contains(line) || !File.Exists(file);
            if (isNew) Paint(drawing, svg, file);
            return (Drawing: drawing, Line: line, IsNew: isNew);
        }).ToList();

        string[] head =
        [
            "# folder/name  what it was painted from  width height  pixels per unit",
            "# and for frames, in units: borders (left top right bottom), bleed (the same)",
        ];
        File.WriteAllText(List, string.Concat(head.Concat(pictures.Select(p => p.Line)).Select(line => line + "\n")));
        var files = pictures.Select(p => FileOf(p.Drawing)).ToHashSet();
        foreach (string file in Directory.GetFiles(Folder, "*.png", SearchOption.AllDirectories))
            if (!files.Contains(file.Replace('\\', '/'))) File.Delete(file);         // its drawing is gone
        return [.. pictures.Where(p => p.IsNew).Select(p => p.Drawing)];
    }

    static string FileOf(Drawing drawing) => $"{Folder}/{drawing.Folder}/{drawing.Name}.png";

    static string Line(Drawing drawing, Svg svg)
    {
        string source = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(brush + svg.Source)))[..12];
        var (width, height) = Painter.Paint.SizeOf(svg, drawing.Scale);
        string frame = svg.Slice is { } slice ? string.Join(' ', [.. slice, .. svg.Bleed]) : "";
        return string.Create(CultureInfo.InvariantCulture,
            $"{drawing.Folder}/{drawing.Name} {source} {width} {height} {drawing.Scale:0.####} {frame}").TrimEnd();
    }

    static void Paint(Drawing drawing, Svg svg, string file)
    {
        using var picture = drawing.Paint(svg);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var stream = File.Create(file);
        using var pixels = picture.PeekPixels();
        pixels.Encode(stream, new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 9));
    }
}
