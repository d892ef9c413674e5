using SkiaSharp;

namespace Painter;

/// <summary>All drawings side by side on paper, large and at the sizes in which the game shows them, to be judged together.</summary>
static class ContactSheet
{
    const int Width = 1600, Gap = 12;
    static readonly int[] sizes = [220, 90, 40];

    public static void Save(IEnumerable<Drawing> drawings, string file)
    {
        var painted = drawings.AsParallel().AsOrdered().Select(d => (d.Name, Picture: d.Paint(d.Read()))).ToList();
        int cell = sizes.Sum() + sizes.Length * Gap, columns = Width / cell, row = sizes[0] + 34;
        using var sheet = new SKBitmap(Width, (painted.Count + columns - 1) / columns * row);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(SKColor.Parse("#f6e6c2"));
        using var font = new SKFont(SKTypeface.FromFile("content/fonts/Asap-SemiBold.ttf"), 18);
        using var ink = new SKPaint { Color = SKColor.Parse("#4a2a1a"), IsAntialias = true };
        for (int i = 0; i < painted.Count; i++)
        {
            var (name, picture) = painted[i];
            int x = i % columns * cell + Gap, y = i / columns * row + 4;
            canvas.DrawText(name, x, y + row - 12, font, ink);
            foreach (int size in sizes)
            {
                float fit = (float)size / Math.Max(picture.Width, picture.Height);
                using var small = picture.Resize(new SKSizeI((int)(picture.Width * fit), (int)(picture.Height * fit)),
                    new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
                canvas.DrawBitmap(small, x, y + (sizes[0] - small.Height) / 2);
                x += size + Gap;
            }
        }
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
    }
}
