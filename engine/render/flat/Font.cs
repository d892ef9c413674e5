using System.Buffers.Binary;
using static StbTrueTypeSharp.StbTrueType;

namespace Engine.Render;

/// <summary>A letter's shape in one of a font's files.</summary>
public readonly record struct Glyph(int Face, int Index);

/// <summary>A letter in the atlas, and where it lies from the pen, in pixels.</summary>
readonly record struct DrawnGlyph(Sprite Sprite, int Left, int Top);

/// <summary>
/// A typeface: files in order of preference, so that a character the first lacks (Chinese, say) comes from the next.
/// Measures are fractions of the type size and the same at every window size: text always wraps at the same word.
/// </summary>
public sealed class Font
{
    readonly Canvas canvas;
    readonly stbtt_fontinfo[] faces;
    readonly float[] ems;
    readonly Dictionary<long, DrawnGlyph> drawn = [];
    readonly Dictionary<int, Glyph> found = [];

    public Font(Canvas canvas, params IEnumerable<string> files)
    {
        this.canvas = canvas;
        faces = [.. files.Select(Open)];
        ems = [.. faces.Select(f => stbtt_ScaleForMappingEmToPixels(f, 1))];
        CapHeight = Height('H');
        canvas.Emptied += drawn.Clear;
    }

    static stbtt_fontinfo Open(string file) =>
        File.ReadAllBytes(file) is var bytes && IsWhole(bytes) && CreateFont(bytes, 0) is { } face ? face
            : throw new InvalidDataException($"{file} is no font.");

    /// <summary>
    /// The file has all that its list of contents names. Of another one the readers of fonts, ours and the window library's, would take whatever
    /// lies behind it in memory.
    /// </summary>
    internal static bool IsWhole(ReadOnlySpan<byte> file)
    {
        const int Head = 12, Entry = 16;
        if (file.Length < Head) return false;
        int end = Head + Entry * BinaryPrimitives.ReadUInt16BigEndian(file[4..]);
        if (end == Head || end > file.Length) return false;
        for (int at = Head; at < end; at += Entry)
            if ((long)BinaryPrimitives.ReadUInt32BigEndian(file[(at + 8)..]) + BinaryPrimitives.ReadUInt32BigEndian(file[(at + 12)..]) > file.Length)
                return false;
        return true;
    }

    /// <summary>Height of the capitals, by which lines are centred.</summary>
    public float CapHeight { get; }

    public Glyph Find(int character)
    {
        if (found.TryGetValue(character, out var glyph)) return glyph;
        for (int i = 0; i < faces.Length; i++)
            if (stbtt_FindGlyphIndex(faces[i], character) is > 0 and var index) return found[character] = new(i, index);
        return found[character] = default;
    }

    /// <summary>From this letter to the next.</summary>
    public unsafe float Advance(Glyph g)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(faces[g.Face], g.Index, &advance, &bearing);
        return advance * ems[g.Face];
    }

    /// <summary>How much farther apart two neighbours stand than alone; mostly less than 0.</summary>
    public float Kern(Glyph a, Glyph b) => a.Face == b.Face ? stbtt_GetGlyphKernAdvance(faces[a.Face], a.Index, b.Index) * ems[a.Face] : 0;

    unsafe float Height(char letter)
    {
        int left, foot, right, top;
        stbtt_GetGlyphBox(faces[0], stbtt_FindGlyphIndex(faces[0], letter), &left, &foot, &right, &top);
        return top * ems[0];
    }

    /// <summary>
    /// The glyph at a size in real pixels, drawn on first use. `shift` is its place between two pixels, in quarters.
    /// `outline` is the width in pixels of the shape that lies under an outlined letter.
    /// </summary>
    internal unsafe DrawnGlyph Draw(Glyph g, float pixels, int shift, float outline)
    {
        long key = (((long)g.Face << 16 | (long)g.Index) << 20 | (long)(pixels * 16)) << 12 | (long)(outline * 4) << 2 | (long)shift;
        if (drawn.TryGetValue(key, out var done) && (done.Sprite.Width == 0 || canvas.Atlas.Has(done.Sprite))) return done;

        var face = faces[g.Face];
        float sx = pixels * ems[g.Face], sy = sx;
        // Crisp small text: stretch the height a little, so that the tops of the small letters fall on a whole pixel.
        int x0, y0, x1, y1;
        if (pixels < 48 && stbtt_FindGlyphIndex(face, 'x') is > 0 and var x && stbtt_GetGlyphBox(face, x, &x0, &y0, &x1, &y1) != 0)
            sy *= MathF.Max(1, MathF.Round(y1 * sy)) / (y1 * sy);

        stbtt_GetGlyphBitmapBoxSubpixel(face, g.Index, sx, sy, shift / 4f, 0, &x0, &y0, &x1, &y1);
        if (x1 <= x0 || y1 <= y0) return drawn[key] = default;
        int rim = outline > 0 ? (int)MathF.Ceiling(outline) + 1 : 0;
        int w = x1 - x0 + 2 * rim, h = y1 - y0 + 2 * rim;
        var shape = new byte[w * h];
        fixed (byte* p = shape) stbtt_MakeGlyphBitmapSubpixel(face, p + rim * w + rim, x1 - x0, y1 - y0, w, sx, sy, shift / 4f, 0, g.Index);
        if (outline > 0) shape = Grow(shape, w, h, outline, rim);

        var colours = new Colour[w * h];
        for (int i = 0; i < colours.Length; i++) colours[i] = new(shape[i], shape[i], shape[i], shape[i]);
        return drawn[key] = new(canvas.Atlas.Add(colours, w, h), x0 - rim, y0 - rim);
    }

    /// <summary>
    /// Makes a shape fatter by a number of pixels. Each pixel takes the nearest part of the letter, whose grey value
    /// tells how far inside that pixel the true edge lies: round, closed corners without notches.
    /// </summary>
    /// <param name="reach">How far it may grow; as much is clear around the letter.</param>
    static byte[] Grow(byte[] shape, int w, int h, float by, int reach)
    {
        var fat = (byte[])shape.Clone();
        for (int y = reach; y < h - reach; y++)
            for (int x = reach; x < w - reach; x++)
            {
                int at = y * w + x;
                if (shape[at] == 0 || IsInside(at)) continue;         // all that is outside has some of the edge nearer
                float edge = by + shape[at] / 255f;
                for (int v = -reach; v <= reach; v++)
                    for (int u = -reach; u <= reach; u++)
                    {
                        ref byte pixel = ref fat[at + v * w + u];
                        if (pixel < 255) pixel = Math.Max(pixel, (byte)(Math.Clamp(edge - MathF.Sqrt(u * u + v * v), 0, 1) * 255));
                    }
            }
        return fat;

        bool IsInside(int at) => (shape[at] & shape[at - 1] & shape[at + 1] & shape[at - w] & shape[at + w]) == 255;
    }
}
