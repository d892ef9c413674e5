using System.Buffers;
using System.Numerics;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Render;

/// <summary>A place in the atlas, in real pixels. Whoever keeps one asks before each use whether it is still there.</summary>
public readonly record struct Sprite(int X, int Y, int Width, int Height)
{
    internal Shelf? Shelf { get; init; }
}

/// <summary>Pictures of about the same height, side by side.</summary>
sealed class Shelf(int y, int height)
{
    public readonly int Y = y, Height = height;
    public int X;                                     // where the next one goes
    public long Needed;                               // the last frame in which something of it was drawn
    public bool IsGone;
}

/// <summary>
/// One texture for everything the interface draws: glyphs, icons and frames, each at the exact size in which it
/// appears. One texture means one draw call, and exact sizes mean no blur. When it is full, shelves that are not in use give way.
/// </summary>
public sealed class Atlas
{
    public const int Width = 2048, Height = 4096;     // 32 MB: one screen's parts at the largest window fill half

    readonly List<Shelf> shelves = [];                // from top to foot
    readonly ulong[] solid = new ulong[Width * Height / 64];           // a bit for each pixel through which nothing shines
    readonly List<(Rectangle Place, Colour[] Pixels)> waiting = [];   // for the graphics card: a test may draw without one
    Texture2D texture;
    long frame;

    /// <summary>Something found no room even so; the canvas begins anew with the next frame.</summary>
    public bool IsFull { get; private set; }

    /// <summary>How often shelves have given way: other sprites may lie in their places now.</summary>
    internal int Sweeps { get; private set; }

    internal void NextFrame() => frame++;

    /// <summary>The sprite is still there, and will be while somebody asks for it in each frame.</summary>
    public bool Has(Sprite sprite)
    {
        if (sprite.Shelf is not { IsGone: false } shelf) return false;
        shelf.Needed = frame;
        return true;
    }

    /// <summary>Forgets everything; whoever keeps sprites must forget them too.</summary>
    public void Clear()
    {
        foreach (var shelf in shelves) shelf.IsGone = true;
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
            best = Build(high);
            if (best == null)
            {
                Sweep();
                best = Build(high) ?? Build(h);
            }
            if (best == null || w > Width)
            {
                IsFull = true;
                return default;
            }
        }
        var framed = ArrayPool<Colour>.Shared.Rent(w * h);            // fresh memory costs more than all the rest
        framed.AsSpan(0, w + 1).Clear();
        framed.AsSpan((h - 1) * w, w).Clear();
        for (int row = 0; row < height; row++)
        {
            var line = pixels.Slice(row * width, width);
            line.CopyTo(framed.AsSpan((row + 1) * w + 1));
            framed.AsSpan((row + 2) * w - 1, 2).Clear();
            int at = (best.Y + 1 + row) * Width + best.X + 1;
            for (int i = 0; i < line.Length; i++, at++)
                if (line[i].A == 255) solid[at / 64] |= 1ul << at;
        }
        waiting.Add((new(best.X, best.Y, w, h), framed));
        best.X += w;
        best.Needed = frame;
        return new(best.X - w + 1, best.Y + 1, width, height) { Shelf = best };
    }

    /// <summary>A new shelf in the first gap that is high enough, or nothing.</summary>
    Shelf? Build(int height)
    {
        int place = 0, y = 0;
        for (; place < shelves.Count && shelves[place].Y - y < height; place++) y = shelves[place].Y + shelves[place].Height;
        if (y + height > Height) return null;
        var shelf = new Shelf(y, height);
        shelves.Insert(place, shelf);
        return shelf;
    }

    /// <summary>Takes away what was not drawn lately.</summary>
    void Sweep()
    {
        foreach (var shelf in shelves)
        {
            if (shelf.Needed >= frame - 3) continue;  // what lies behind a shade is shown a little longer than it is there
            shelf.IsGone = true;
            Array.Clear(solid, shelf.Y * Width / 64, shelf.Height * Width / 64);
        }
        if (shelves.RemoveAll(shelf => shelf.IsGone) > 0) Sweeps++;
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
        {
            fixed (Colour* p = pixels) UpdateTextureRec(texture, place, p);
            ArrayPool<Colour>.Shared.Return(pixels);
        }
        waiting.Clear();
        return texture.Id;
    }
}
