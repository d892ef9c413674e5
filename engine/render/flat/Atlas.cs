using System.Numerics;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Render;

/// <summary>A place in the atlas, in real pixels.</summary>
public readonly record struct Sprite(int X, int Y, int Width, int Height);

/// <summary>
/// One texture for everything the interface draws: glyphs, icons and frames, each at the exact size in which it
/// appears. One texture means one draw call, and exact sizes mean no blur.
/// </summary>
public sealed class Atlas
{
    public const int Width = 2048, Height = 4096;     // 32 MB: one screen's parts at the largest window fill half

    sealed class Shelf(int y, int height)
    {
        public readonly int Y = y, Height = height;
        public int X;
    }

    readonly List<Shelf> shelves = [];
    readonly ulong[] solid = new ulong[Width * Height / 64];           // a bit for each pixel through which nothing shines
    readonly List<(Rectangle Place, Colour[] Pixels)> waiting = [];   // for the graphics card: a test may draw without one
    Texture2D texture;

    /// <summary>Something found no room; the canvas begins anew with the next frame.</summary>
    public bool IsFull { get; private set; }

    public int Used => shelves.Count == 0 ? 0 : shelves[^1].Y + shelves[^1].Height;

    /// <summary>Forgets everything; whoever keeps sprites must forget them too.</summary>
    public void Clear()
    {
        shelves.Clear();
        waiting.Clear();
        Array.Clear(solid);
        IsFull = false;
    }

    /// <summary>Puts a picture on the lowest shelf that it fits without much waste, or on a new one. A clear pixel stays around it.</summary>
    public Sprite Add(ReadOnlySpan<Colour> pixels, int width, int height)
    {
        int w = width + 2, h = height + 2;
        Shelf? best = null;
        foreach (var shelf in shelves)
            if (shelf.Height >= h && shelf.Height <= h * 5 / 4 + 4 && shelf.X + w <= Width && (best == null || shelf.Height < best.Height))
                best = shelf;
        if (best == null)
        {
            int high = (h + h / 8 + 3) / 4 * 4;       // the next picture may be a little higher
            if (Used + high > Height) high = h;
            if (Used + high > Height || w > Width)
            {
                IsFull = true;
                return default;
            }
            shelves.Add(best = new(Used, high));
        }
        var framed = new Colour[w * h];
        for (int row = 0; row < height; row++) pixels.Slice(row * width, width).CopyTo(framed.AsSpan((row + 1) * w + 1));
        for (int i = 0; i < framed.Length; i++)
        {
            int at = (best.Y + i / w) * Width + best.X + i % w;
            if (framed[i].A == 255) solid[at / 64] |= 1ul << at;
        }
        waiting.Add((new(best.X, best.Y, w, h), framed));
        best.X += w;
        return new(best.X - w + 1, best.Y + 1, width, height);
    }

    /// <summary>Nothing shines through the pixel at a place from 0 to 1.</summary>
    internal bool IsSolid(float u, float v)
    {
        int at = (int)(v * Height) * Width + (int)(u * Width);
        return (solid[at / 64] >> at & 1) != 0;
    }

    /// <summary>The same for all pixels in a rectangle.</summary>
    internal bool IsSolid(Vector2 from, Vector2 to)
    {
        Vector2 size = new(Width, Height), first = from * size + new Vector2(0.01f), last = to * size - new Vector2(0.01f);
        int left = (int)first.X, right = (int)last.X;
        for (int y = (int)first.Y; y <= (int)last.Y; y++)
            for (int word = left / 64; word <= right / 64; word++)
            {
                ulong wanted = ulong.MaxValue;
                if (word == left / 64) wanted &= ulong.MaxValue << left;
                if (word == right / 64) wanted &= ulong.MaxValue >> 63 - right;
                if ((solid[y * (Width / 64) + word] & wanted) != wanted) return false;
            }
        return true;
    }

    /// <summary>The texture, with all that was added.</summary>
    internal unsafe uint Ready()
    {
        if (texture.Id == 0)
        {
            texture = new() { Id = Gl.LoadTexture(Width, Height), Width = Width, Height = Height, Mipmaps = 1 };
            texture.Format = PixelFormat.UncompressedR8G8B8A8;       // in which the sprites come
            SetTextureFilter(texture, TextureFilter.Bilinear);   // exact at 1:1, smooth while something moves or grows
        }
        foreach (var (place, pixels) in waiting)
            fixed (Colour* p = pixels) UpdateTextureRec(texture, place, p);
        waiting.Clear();
        return texture.Id;
    }
}
