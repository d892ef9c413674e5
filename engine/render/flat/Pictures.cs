using System.Globalization;
using System.Numerics;
using Engine.Resources;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Render;

/// <summary>
/// The painted icons and frames. They are stored large, and copied into the atlas once for each size in use, shrunk
/// with a proper filter: sharper than letting the graphics card shrink them, and free afterwards.
/// An empty name draws nothing, and so does an unknown one, which is logged once.
/// </summary>
public sealed class Pictures
{
    /// <summary>What becomes of a picture's own colours.</summary>
    enum Coat { Own, Grey, White }

    readonly record struct Copy(int Width, int Height, Coat Coat, Sprite Sprite);

    sealed class Picture(string file, float width, float height, float scale, float[] borders, float[] bleed)
    {
        public readonly string File = file;
        public readonly float Width = width, Height = height, Scale = scale;         // stored pixels, and how many there are for a unit
        public readonly float[] Borders = borders, Bleed = bleed;   // left, top, right, bottom, in units
        public readonly List<Copy> Copies = [];
        public string Down = "";                      // how it looks pressed
        public Picture? Here;                         // how it looks in the place where the player is
    }

    const char OfPlace = '@';

    readonly Canvas canvas;
    string[]? ahead;                                  // what will be needed soon: all but those of other places
    readonly Dictionary<string, Picture> pictures = [];
    readonly Dictionary<(string Atlas, string Name), string> aliases = [];
    readonly Lasting<(Picture, int, int, Coat)> wishes = new();
    Sprite white, edge;

    /// <summary>Reads pictures.txt, which the painter writes, and names.txt, which says under which names the tables know them.</summary>
    public Pictures(Canvas canvas, string folder)
    {
        this.canvas = canvas;
        WordFile.Read(Path.Combine(folder, "pictures.txt"), words =>
        {
            float[] n = [.. words.Skip(2).Select(w => float.Parse(w, CultureInfo.InvariantCulture)), .. new float[8]];
            pictures[words[0].Split('/')[1]] = new(Path.Combine(folder, words[0] + ".png"), n[0], n[1], n[2], n[3..7], n[7..11]);
        });
        foreach (var (name, picture) in pictures) picture.Down = pictures.ContainsKey(name + "-down") ? name + "-down" : name;
        WordFile.Read(Path.Combine(folder, "names.txt"), words => aliases[(words[0], words[1])] = words[2]);
        Place = "";
        canvas.Began += wishes.NextFrame;
        canvas.Emptied += Forget;
    }

    /// <summary>Where the player is. "hall@CranePeak" stands for "hall" there.</summary>
    public string Place
    {
        get;
        set
        {
            field = value;
            foreach (var (name, picture) in pictures) picture.Here = pictures.GetValueOrDefault(name + OfPlace + value);
            ahead = [.. pictures.Where(p => !p.Key.Contains(OfPlace) || p.Key.EndsWith(OfPlace + value)).Select(p => p.Value.File)];
        }
    }

    void Forget()
    {
        white = edge = default;
        foreach (var picture in pictures.Values) picture.Copies.Clear();
    }

    public bool Has(string name) => pictures.ContainsKey(name);

    /// <summary>It has borders between which it stretches.</summary>
    public bool IsFrame(string name) => pictures.TryGetValue(name, out var picture) && picture.Borders[0] > 0;

    /// <summary>The picture for a sprite of the tables; nothing, and a line in the log, if there is none.</summary>
    public string Find(string atlas, string sprite)
    {
        if (string.IsNullOrEmpty(sprite)) return "";
        if (aliases.TryGetValue((atlas, sprite), out string? name) || aliases.TryGetValue(("*", sprite), out name)) return name;
        if (pictures.ContainsKey(sprite)) return sprite;
        App.Log.WarnOnce($"There is no sprite '{sprite}' in '{atlas}'.");
        return "";
    }

    /// <summary>What a frame looks like while it is pressed: its twin if it has one.</summary>
    public string Down(string name) => Known(name)?.Down ?? "";

    /// <summary>An icon, filling the rectangle as far as its proportions allow.</summary>
    /// <param name="turned">How much of its width is seen: a coin that spins goes from 1 to nearly 0 and back.</param>
    public void Icon(string name, Rect units, Colour? tint = null, bool grey = false, float turned = 1)
    {
        if (!Find(name, units, grey ? Coat.Grey : Coat.Own, out var from, out var to)) return;
        if (turned != 1) to = to with { X = to.X + to.Width * (1 - turned) / 2, Width = to.Width * turned };
        var colour = tint ?? Colour.White;
        canvas.Draw(from, to, colour, colour);
    }

    /// <summary>As much of an icon as the hand of a clock has passed, from nothing (0) to all (1).</summary>
    public void Part(string name, Rect units, float amount, Colour? tint = null)
    {
        if (amount <= 0 || !Find(name, units, Coat.Own, out var from, out var to)) return;
        var colour = tint ?? Colour.White;
        float sweep = amount * 360;
        Slice(0, MathF.Min(sweep, 180));
        if (sweep > 180) Slice(180, sweep - 180);

        // A piece of the cake, at most half of it.
        void Slice(float first, float sweep)
        {
            var slice = new Polygon(from, to, colour, colour);
            Cut(first + 90);
            Cut(first + sweep - 90);
            canvas.Draw(ref slice);

            void Cut(float degrees)
            {
                var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
                var direction = new Vector2(sin, -cos);
                slice.Cut(direction, Vector2.Dot(to.Centre, direction));
            }
        }
    }

    /// <summary>
    /// A band of light that leans over an icon. It is a white twin of the icon, in strips that are the fainter the farther they lie from the
    /// middle of the band.
    /// </summary>
    /// <param name="at">Where its middle is, from 0 to 1 across the icon.</param>
    public void Shine(string name, Rect units, float at, Colour colour)
    {
        const int strips = 6;
        const float width = 0.45f, lean = 0.4f;
        if (!Find(name, units, Coat.White, out var from, out var to)) return;
        var across = Vector2.Normalize(new(1, lean));
        float length = Vector2.Dot(new(to.Width, to.Height), across), strip = width * length / strips;
        var middle = to.Centre + across * (at - 0.5f) * length;
        var dark = colour with { A = 0 };
        var band = new Dye(across / (width * length), colour, static way => MathF.Pow(MathF.Sin(MathF.PI * Math.Clamp(way, 0, 1)), 2), middle);
        float first = Vector2.Dot(middle, across) - width * length / 2;
        for (int i = 0; i < strips; i++, first += strip)
        {
            var piece = new Polygon(from, to, dark, dark);
            piece.Cut(across, first);
            piece.Cut(-across, -first - strip);
            piece.Tinge(band);
            canvas.Draw(ref piece);
        }
    }

    /// <summary>A nine-slice frame around the rectangle: corners keep their size, the rest stretches.</summary>
    public void Frame(string name, Rect units, Colour? tint = null, bool grey = false)
    {
        if (Known(name) is not { } picture) return;
        var colour = tint ?? Colour.White;
        float scale = canvas.Scale, shrink = canvas.Rest / picture.Scale;
        int width = (int)MathF.Round(picture.Width * shrink), height = (int)MathF.Round(picture.Height * shrink);
        var s = Sized(picture, width, height, grey ? Coat.Grey : Coat.Own);
        if (s.Width == 0) return;
        float stored = s.Width * picture.Scale / picture.Width;       // pixels per unit in the atlas
        float[] b = picture.Borders, o = picture.Bleed;  // shadow and ornaments reach beyond the box
        var to = canvas.Snap(new(units.X - o[0], units.Y - o[1], units.Width + o[0] + o[2], units.Height + o[1] + o[3]));
        // Frames smaller than their own corners squeeze them evenly.
        float kx = MathF.Min(1, to.Width / ((b[0] + b[2]) * scale)), ky = MathF.Min(1, to.Height / ((b[1] + b[3]) * scale));
        Span<float> fx = [0, MathF.Round(b[0] * stored), s.Width - MathF.Round(b[2] * stored), s.Width];
        Span<float> fy = [0, MathF.Round(b[1] * stored), s.Height - MathF.Round(b[3] * stored), s.Height];
        Span<float> tx = [0, canvas.Round(b[0] * scale * kx), to.Width - canvas.Round(b[2] * scale * kx), to.Width];
        Span<float> ty = [0, canvas.Round(b[1] * scale * ky), to.Height - canvas.Round(b[3] * scale * ky), to.Height];
        for (int row = 0; row < 3; row++)
            for (int col = 0; col < 3; col++)
                canvas.Draw(new(s.X + fx[col], s.Y + fy[row], fx[col + 1] - fx[col], fy[row + 1] - fy[row]),
                    new(to.X + tx[col], to.Y + ty[row], tx[col + 1] - tx[col], ty[row + 1] - ty[row]), colour, colour);
    }

    /// <summary>A plain rectangle; the colour may run from top to foot.</summary>
    public void Fill(Rect units, Colour top, Colour? foot = null)
    {
        canvas.Draw(White(), canvas.Snap(units), top, foot ?? top);
    }

    /// <summary>Pieces with four corners each, about a point in units. They show parts of an icon, or plain colour without one.</summary>
    internal void Pieces(string name, Rect units, ReadOnlySpan<Vertex> vertices)
    {
        var from = White();
        if (name != "" && !Find(name, units, Coat.Own, out from, out _)) return;
        Span<Corner> corners = stackalloc Corner[4];
        for (int i = 0; i + 4 <= vertices.Length; i += 4)
        {
            for (int corner = 0; corner < 4; corner++)
            {
                var (place, texture, colour) = vertices[i + corner];
                var at = canvas.ToPixels(units.Centre + place with { Y = -place.Y });
                float u = from.X + from.Width * texture.X, v = from.Bottom - from.Height * texture.Y;
                corners[corner] = new(at.X, at.Y, u / Atlas.Width, v / Atlas.Height, colour);
            }
            Draw(corners[0], corners[1], corners[2]);
            Draw(corners[2], corners[3], corners[0]);
        }

        // The graphics card leaves out what it sees from behind.
        void Draw(Corner a, Corner b, Corner c)
        {
            bool isBehind = (b.X - a.X) * (c.Y - a.Y) > (b.Y - a.Y) * (c.X - a.X);
            var piece = new Polygon(isBehind ? [a, c, b] : [a, b, c]);
            canvas.Draw(ref piece);
        }
    }

    /// <summary>A pixel of the atlas for whatever has no picture.</summary>
    Rect White()
    {
        if (!canvas.Atlas.Has(white))
        {
            Span<Colour> pixels = stackalloc Colour[9];
            pixels.Fill(Colour.White);
            white = canvas.Atlas.Add(pixels, 3, 3);
        }
        return new(white.X + 1, white.Y + 1, 1, 1);
    }

    /// <summary>Covers the whole window except for a hole, if it has a size. Its corners are round and its edge is soft.</summary>
    public void Shade(Rect hole, Colour colour)
    {
        const float round = 30, soft = 24;            // units
        if (!canvas.Atlas.Has(edge)) edge = SoftCorner(round / (round + soft));
        var all = canvas.Size;
        if (hole.Width <= 0)
        {
            Fill(new(0, 0, all.X, all.Y), colour);
            return;
        }
        Rect outer = new(hole.X - soft, hole.Y - soft, hole.Width + 2 * soft, hole.Height + 2 * soft);
        float corner = MathF.Min(round + soft, MathF.Min(outer.Width, outer.Height) / 2);
        Fill(new(0, 0, all.X, outer.Y), colour);
        Fill(new(0, outer.Y, outer.X, outer.Height), colour);
        Fill(new(outer.Right, outer.Y, all.X - outer.Right, outer.Height), colour);
        Fill(new(0, outer.Bottom, all.X, all.Y - outer.Bottom), colour);

        // The corner's picture is turned each way; between two corners its last line is stretched.
        ReadOnlySpan<float> xs = [outer.X, outer.X + corner, outer.Right - corner, outer.Right];
        ReadOnlySpan<float> ys = [outer.Y, outer.Y + corner, outer.Bottom - corner, outer.Bottom];
        for (int row = 0; row < 3; row++)
            for (int col = 0; col < 3; col++)
            {
                if (row == 1 && col == 1) continue;
                var (x, width) = Part(edge.X, edge.Width, col);
                var (y, height) = Part(edge.Y, edge.Height, row);
                var to = canvas.Snap(new(xs[col], ys[row], xs[col + 1] - xs[col], ys[row + 1] - ys[row]));
                canvas.Draw(new(x, y, width, height), to, colour, colour);
            }

        // From the middle of one pixel to that of another, or what lies beside the picture would shine in.
        static (float From, float Length) Part(float from, float length, int place) => place switch
        {
            0 => (from + length - 0.5f, 1 - length),
            1 => (from + 0.5f, 0),
            _ => (from + 0.5f, length - 1),
        };
    }

    /// <summary>Clear around its upper left, up to a part of its size, and white towards the others.</summary>
    Sprite SoftCorner(float clear)
    {
        const int size = 48;
        var pixels = new Colour[size * size];
        for (int i = 0; i < pixels.Length; i++)
        {
            float from = new Vector2(i % size + 0.5f, i / size + 0.5f).Length() / size, way = Math.Clamp((from - clear) / (1 - clear), 0, 1);
            pixels[i] = Colour.White.Premultiplied(way * way * (3 - 2 * way));
        }
        return canvas.Atlas.Add(pixels, size, size);
    }

    /// <summary>A pattern, repeated over the rectangle.</summary>
    public void Tile(string name, Rect units, Colour? tint = null)
    {
        if (Known(name) is not { } picture) return;
        float w = picture.Width / picture.Scale, h = picture.Height / picture.Scale;
        canvas.PushClip(units);
        for (float y = 0; y < units.Height; y += h)
            for (float x = 0; x < units.Width; x += w) Icon(name, new(units.X + x, units.Y + y, w, h), tint);
        canvas.PopClip();
    }

    /// <summary>Which part of the atlas goes where in the window, both in pixels.</summary>
    bool Find(string name, Rect units, Coat coat, out Rect from, out Rect to)
    {
        (from, to) = (default, default);
        if (Known(name) is not { } picture) return false;
        float fit = MathF.Min(units.Width / picture.Width, units.Height / picture.Height);
        float w = picture.Width * fit, h = picture.Height * fit;
        to = canvas.Snap(new(units.X + (units.Width - w) / 2, units.Y + (units.Height - h) / 2, w, h));
        int width = (int)MathF.Round(w * canvas.Rest), height = (int)MathF.Round(h * canvas.Rest);
        if (width <= 0 || height <= 0) return false;
        var s = Sized(picture, width, height, coat);
        if (s.Width == 0) return false;
        if (s.Width == width && s.Height == height && !canvas.IsMoving) to = to with { Width = width, Height = height };
        from = new(s.X, s.Y, s.Width, s.Height);
        return true;
    }

    Picture? Known(string name)
    {
        if (pictures.TryGetValue(name, out var picture)) return picture.Here ?? picture;
        if (name != "") App.Log.WarnOnce($"There is no picture '{name}'.");
        return null;
    }

    /// <summary>A copy in this size, or for sizes that do not last (something grows) one that is near enough.</summary>
    Sprite Sized(Picture picture, int width, int height, Coat coat)
    {
        // Beyond the size in which it was painted, nothing is gained.
        float most = MathF.Min(1, picture.Width / MathF.Max(width, 1));
        (width, height) = (Math.Max(1, (int)(width * most)), Math.Max(1, (int)(height * most)));
        Sprite near = default;
        foreach (var copy in picture.Copies)
        {
            if (copy.Coat != coat) continue;
            if (copy.Width == width && copy.Height == height && canvas.Atlas.Has(copy.Sprite)) return copy.Sprite;
            if (width <= copy.Width * 1.25f && copy.Width <= width * 2f && copy.Sprite.Shelf?.IsGone == false) near = copy.Sprite;
        }
        if (canvas.Atlas.Has(near) && !wishes.Has((picture, width, height, coat))) return near;
        picture.Copies.RemoveAll(copy => copy.Sprite.Shelf?.IsGone != false);
        var shrunk = Shrink(picture, width, height, coat);
        var made = canvas.Atlas.Add(Pixels(shrunk), width, height);
        UnloadImage(shrunk);
        picture.Copies.Add(new(width, height, coat, made));
        return made;
    }

    /// <summary>An icon's pixels, in a square of this size. Their colours are multiplied by their alpha.</summary>
    internal Colour[] Pixels(string name, int size)
    {
        if (Known(name) is not { } picture) return new Colour[size * size];
        var copy = Shrink(picture, size, size, Coat.Own);
        var pixels = Pixels(copy).ToArray();
        UnloadImage(copy);
        return pixels;
    }

    static unsafe Span<Colour> Pixels(Image image) => new(image.Data, image.Width * image.Height);

    Image Shrink(Picture picture, int width, int height, Coat coat)
    {
        if (ahead != null) Originals.ReadAhead(ahead);
        ahead = null;
        var original = Originals.Read(picture.File);
        if (!IsImageValid(original))
        {
            App.Log.WarnOnce($"The picture {Path.GetFileName(picture.File)} cannot be read.");
            return GenImageColor(width, height, default);
        }
        var copy = ImageCopy(original);
        ImageResize(ref copy, width, height);
        foreach (ref var p in Pixels(copy))
        {
            if (coat == Coat.Grey) p = p.Grey();
            if (coat == Coat.White) p = Colour.White with { A = p.A };
            p = p.Premultiplied();
        }
        return copy;
    }
}
