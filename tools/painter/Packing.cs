using System.Globalization;
using SkiaSharp;

namespace Painter;

static class Packing
{
    const int Widest = 2048;

    /// <summary>Paints the drawings and puts them on shelves: tallest first, left to right, a new shelf when the row is full.</summary>
    public static void Save(IEnumerable<Drawing> drawings, string file, TextWriter list)
    {
        var painted = drawings.AsParallel().Select(d => d.Paint())
            .OrderByDescending(p => p.Picture.Height).ThenBy(p => p.Drawing.Name, StringComparer.Ordinal).ToList();
        int x = 0, y = 0, shelf = 0;
        var places = new List<(int X, int Y)>();
        foreach (var (_, _, picture) in painted)
        {
            if (x + picture.Width > Widest) (x, y, shelf) = (0, y + shelf + 2, 0);
            places.Add((x, y));
            x += picture.Width + 2;
            shelf = Math.Max(shelf, picture.Height);
        }

        int width = places.Zip(painted, (place, p) => place.X + p.Picture.Width).Max();
        using var sheet = new SKBitmap(width, y + shelf, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        sheet.Erase(SKColors.Transparent);
        foreach (var ((drawing, svg, picture), place) in painted.Zip(places))
        {
            Copy(picture, sheet, place.X, place.Y);
            string frame = svg.Slice is { } slice ? string.Join(' ', [.. slice, .. svg.Bleed]) : "";
            string size = string.Create(CultureInfo.InvariantCulture, $"{picture.Width} {picture.Height} {drawing.Scale:0.####} {frame}");
            list.WriteLine($"{drawing.Folder}/{drawing.Name} {place.X} {place.Y} {size}".TrimEnd());
        }
        var smallest = new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 9);
        using (var stream = File.Create(file)) sheet.PeekPixels().Encode(stream, smallest);
        Console.WriteLine($"{file}: {painted.Count} pictures, {width}x{sheet.Height}, {new FileInfo(file).Length / 1024} KB");
    }

    static unsafe void Copy(SKBitmap from, SKBitmap to, int x, int y)
    {
        var pixels = new Span<byte>((void*)to.GetPixels(), to.ByteCount);
        for (int row = 0; row < from.Height; row++)
            from.GetPixelSpan().Slice(row * from.RowBytes, from.Width * 4).CopyTo(pixels[((y + row) * to.RowBytes + x * 4)..]);
    }
}
