using System.Globalization;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Render;

/// <summary>
/// The painted icons and frames. They are stored large, and copied into the atlas once for each size in use, shrunk
/// with a proper filter: sharper than letting the graphics card shrink them, and free afterwards.
/// An unknown or empty name draws nothing.
/// </summary>
public sealed class Pictures
{
    sealed class Source(Rect place, float scale, float[] borders, float[] bleed)
    {
        public readonly Rect Place = place;
        public readonly float Scale = scale;          // stored pixels per unit
        public readonly float[] Borders = borders, Bleed = bleed;   // left, top, right, bottom, in units
    }

    readonly Dictionary<string, Source> sources = [];
    readonly Dictionary<(Source, int, int), Sprite> ready = [];
    readonly Canvas canvas;
    readonly string file;
    Image sheet;                                      // read when something is first drawn

    public Pictures(Canvas canvas, string folder)
    {
        this.canvas = canvas;
        file = Path.Combine(folder, "pictures.png");
        foreach (string line in File.ReadLines(Path.Combine(folder, "pictures.txt")).Where(l => !l.StartsWith('#')))
        {
            string[] words = line.Split(' ');
            float[] n = [.. words.Skip(1).Select(w => float.Parse(w, CultureInfo.InvariantCulture))];
            sources[words[0]] = new(new(n[0], n[1], n[2], n[3]), n[4], n[5..Math.Min(9, n.Length)], n[Math.Min(9, n.Length)..]);
        }
        canvas.Resized += ready.Clear;
    }

    public bool Has(string name) => sources.ContainsKey(name);

    /// <summary>An icon, filling the rectangle as far as its proportions allow.</summary>
    public void Icon(string name, Rect units, Colour? tint = null)
    {
        if (Find(name) is not { } source) return;
        float fit = MathF.Min(units.Width / source.Place.Width, units.Height / source.Place.Height);
        float w = source.Place.Width * fit, h = source.Place.Height * fit;
        var to = canvas.Snap(new(units.X + (units.Width - w) / 2, units.Y + (units.Height - h) / 2, w, h));
        var s = Sized(source, (int)MathF.Round(w * canvas.Scale), (int)MathF.Round(h * canvas.Scale));
        var colour = tint ?? Colour.White;
        canvas.Draw(s, to.X, to.Y, colour, colour);
    }

    /// <summary>A nine-slice frame around the rectangle: corners keep their size, the rest stretches.</summary>
    public void Frame(string name, Rect units, Colour? tint = null)
    {
        if (Find(name) is not { } source) return;
        var colour = tint ?? Colour.White;
        float shrink = canvas.Scale / source.Scale;
        var s = Sized(source, (int)MathF.Round(source.Place.Width * shrink), (int)MathF.Round(source.Place.Height * shrink));
        float[] b = source.Borders, o = source.Bleed;  // shadow and ornaments reach beyond the box
        var to = canvas.Snap(new(units.X - o[0], units.Y - o[1], units.Width + o[0] + o[2], units.Height + o[1] + o[3]));
        // Frames smaller than their own corners squeeze them evenly.
        float kx = MathF.Min(1, to.Width / ((b[0] + b[2]) * canvas.Scale)), ky = MathF.Min(1, to.Height / ((b[1] + b[3]) * canvas.Scale));
        Span<float> fx = [0, Pixels(b[0]), s.Width - Pixels(b[2]), s.Width], fy = [0, Pixels(b[1]), s.Height - Pixels(b[3]), s.Height];
        Span<float> tx = [0, MathF.Round(fx[1] * kx), to.Width - MathF.Round((fx[3] - fx[2]) * kx), to.Width];
        Span<float> ty = [0, MathF.Round(fy[1] * ky), to.Height - MathF.Round((fy[3] - fy[2]) * ky), to.Height];
        for (int row = 0; row < 3; row++)
            for (int col = 0; col < 3; col++)
                canvas.Draw(new(s.X + fx[col], s.Y + fy[row], fx[col + 1] - fx[col], fy[row + 1] - fy[row]),
                    new(to.X + tx[col], to.Y + ty[row], tx[col + 1] - tx[col], ty[row + 1] - ty[row]), colour, colour);

        float Pixels(float border) => MathF.Round(border * canvas.Scale);
    }

    /// <summary>A plain rectangle; the colour may run from top to foot.</summary>
    public void Fill(Rect units, Colour top, Colour? foot = null)
    {
        var s = Sized(sources["white"], 4, 4);
        canvas.Draw(new(s.X + 1, s.Y + 1, 2, 2), canvas.Snap(units), top, foot ?? top);
    }

    /// <summary>A pattern, repeated over the rectangle.</summary>
    public void Tile(string name, Rect units, Colour? tint = null)
    {
        if (Find(name) is not { } source) return;
        float w = source.Place.Width / source.Scale, h = source.Place.Height / source.Scale;
        canvas.PushClip(units);
        for (float y = 0; y < units.Height; y += h)
            for (float x = 0; x < units.Width; x += w) Icon(name, new(units.X + x, units.Y + y, w, h), tint);
        canvas.PopClip();
    }

    Source? Find(string name)
    {
        if (sources.TryGetValue(name, out var source)) return source;
        if (name != "") App.Log.WarnOnce($"There is no picture '{name}'.");
        return null;
    }

    unsafe Sprite Sized(Source source, int width, int height)
    {
        if (ready.TryGetValue((source, width, height), out var sprite)) return sprite;
        if (sheet.Data == null)
        {
            sheet = LoadImage(file);
            ImageFormat(ref sheet, PixelFormat.UncompressedR8G8B8A8);
        }
        var copy = ImageFromImage(sheet, new(source.Place.X, source.Place.Y, source.Place.Width, source.Place.Height));
        ImageResize(ref copy, Math.Max(1, width), Math.Max(1, height));
        sprite = canvas.Atlas.Add(new ReadOnlySpan<Colour>(copy.Data, copy.Width * copy.Height), copy.Width, copy.Height);
        UnloadImage(copy);
        return ready[(source, width, height)] = sprite;
    }
}
