using System.Numerics;

namespace Engine.Render;

/// <summary>
/// The window cut into small squares, some of them marked. A pass that concerns only part of the window draws only
/// that part: without a graphics card, pixels are what a frame costs.
/// </summary>
sealed class Tiles
{
    public const int Size = 16;                       // pixels
    const int Most = 16383;                           // rectangles in a buffer with 16-bit indices

    readonly Batch<Vector2> batch = new(Most * 4, Batch.Rectangles(Most), new Input(0, 2, 0));
    Vector2[] corners = [];                           // in the window from -1 to 1
    bool[] marked = [];
    int[] began = [];                                 // by columns: the corners of the last rectangle that began there
    int across, along, filled;
    Vector2 window;

    public void Clear(Vector2 pixels)
    {
        if (window != pixels)
        {
            window = pixels;
            (across, along) = (((int)pixels.X + Size - 1) / Size, ((int)pixels.Y + Size - 1) / Size);
            marked = new bool[across * along];
            began = new int[across];
            corners = new Vector2[Math.Min(Most, across * along) * 4];
        }
        Array.Clear(marked);
    }

    /// <param name="part">Left, bottom, right and top, from -1 to 1.</param>
    public void Mark(Vector4 part)
    {
        var (left, low, width, high) = Reach(part);
        for (int y = low; y <= high; y++) marked.AsSpan(y * across + left, width).Fill(true);
    }

    /// <summary>Some of the part is marked.</summary>
    public bool Has(Vector4 part) => Meets(part, true);

    /// <summary>Nothing of the part is to be seen but what is marked.</summary>
    public bool Covers(Vector4 part) => !Meets(part, false);

    /// <summary>The part has tiles that are marked, or others that are not.</summary>
    bool Meets(Vector4 part, bool which)
    {
        var (left, low, width, high) = Reach(part);
        for (int y = low; y <= high; y++)
            if (marked.AsSpan(y * across + left, width).Contains(which)) return true;
        return false;
    }

    /// <summary>Outside the window it is no tile wide.</summary>
    (int Left, int Low, int Width, int High) Reach(Vector4 part)
    {
        var tiles = (part + Vector4.One) / 2 * new Vector4(window, window.X, window.Y) / Size;
        int left = Math.Clamp((int)tiles.X, 0, across), right = Math.Min(across - 1, (int)tiles.Z);
        return (left, Math.Max(0, (int)tiles.Y), Math.Max(0, right - left + 1), Math.Min(along - 1, (int)tiles.W));
    }

    /// <summary>How many are marked in a square of so many on each side, counted from the picture's first pixel.</summary>
    public int Count(int left, int low, int side)
    {
        int count = 0;
        for (int y = low; y < Math.Min(low + side, along); y++)
            for (int x = left; x < Math.Min(left + side, across); x++)
                if (marked[y * across + x]) count++;
        return count;
    }

    /// <summary>Marks a single one, if it lies in the window. They are counted from the picture's first pixel.</summary>
    public void Mark(int x, int y)
    {
        if (x < across && y < along) marked[y * across + x] = true;
    }

    public bool Has(int x, int y) => x < across && y < along && marked[y * across + x];

    /// <summary>Marks what others have marked, in a picture that is larger by so many of them on each side.</summary>
    public void Add(Tiles others, int around = 0)
    {
        for (int y = 0; y < along; y++)
            for (int x = 0; x < across; x++) marked[y * across + x] |= others.marked[(y + around) * others.across + x + around];
    }

    /// <summary>Nothing is marked any more in so many of them on each side.</summary>
    public void Trim(int around)
    {
        for (int y = 0; y < along; y++)
            for (int x = 0; x < across; x++)
                if (Math.Min(x, y) < around || x >= across - around || y >= along - around) marked[y * across + x] = false;
    }

    public int Rows => along;

    /// <summary>Draws the marked tiles, or all others; neighbours as one rectangle.</summary>
    public void Draw(bool which) => Draw(which, 0, along);

    /// <summary>The same in some rows.</summary>
    public void Draw(bool which, int first, int end)
    {
        Join(which, first, end);
        if (filled > 0) Send();
    }

    /// <summary>Copies what lies in the marked tiles from one picture to another, which is smaller by so many pixels on each side.</summary>
    public void Copy(Target from, Target to, int around = 0)
    {
        Join(true, 0, along);
        for (int i = 0; i < filled; i += 4)
        {
            Vector2 low = (corners[i] + Vector2.One) / 2 * window, high = (corners[i + 2] + Vector2.One) / 2 * window;
            Gl.Copy(from, to, new(MathF.Round(low.X), MathF.Round(low.Y), MathF.Round(high.X - low.X), MathF.Round(high.Y - low.Y)), around, around);
        }
    }

    void Join(bool which, int first, int end)
    {
        filled = 0;
        for (int y = first; y < end; y++)
        {
            var row = marked.AsSpan(y * across, across);
            for (int from, to = 0; row[to..].IndexOf(which) is >= 0 and var gap;)
            {
                from = to + gap;
                int length = row[from..].IndexOf(!which);
                to = length < 0 ? across : from + length;
                var low = new Vector2(from, y) * Size / window * 2 - Vector2.One;
                var high = Vector2.Min(new Vector2(to, y + 1) * Size / window * 2 - Vector2.One, Vector2.One);
                int above = began[from];
                if (above < filled && corners[above].X == low.X && corners[above + 2] == new Vector2(high.X, low.Y))
                {
                    corners[above + 1].Y = corners[above + 2].Y = high.Y;
                    continue;
                }
                began[from] = filled;
                corners[filled++] = new(low.X, low.Y);
                corners[filled++] = new(low.X, high.Y);
                corners[filled++] = new(high.X, high.Y);
                corners[filled++] = new(high.X, low.Y);
            }
        }
    }

    /// <summary>A draw call without a pixel.</summary>
    public void DrawNothing()
    {
        filled = 4;
        Array.Clear(corners, 0, filled);
        Send();
    }

    void Send()
    {
        batch.Draw(corners.AsSpan(0, filled));
        WorldPicture.Calls++;
    }
}
