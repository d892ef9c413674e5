using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// The window cut into small squares, some of them marked. A pass that concerns only part of the window draws only
/// that part: without a graphics card, pixels are what a frame costs.
/// </summary>
sealed unsafe class Tiles
{
    const int Size = 16;                              // pixels
    const int Most = 16383;                           // rectangles in a buffer with 16-bit indices

    readonly uint shape, buffer;
    Vector2[] corners = [];                           // in the window from -1 to 1
    bool[] marked = [];
    int across, along, filled;
    Vector2 window;

    public Tiles()
    {
        var order = new ushort[Most * 6];
        for (int i = 0; i < order.Length; i++) order[i] = (ushort)(i / 6 * 4 + "\0\u0001\u0002\0\u0002\u0003"[i % 6]);
        shape = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(shape);
        buffer = Rlgl.LoadVertexBuffer(null, Most * 4 * sizeof(Vector2), true);
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, sizeof(Vector2), 0);
        Rlgl.EnableVertexAttribute(0);
        fixed (ushort* o = order) Rlgl.LoadVertexBufferElement(o, order.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public void Clear(Vector2 pixels)
    {
        if (window != pixels)
        {
            window = pixels;
            (across, along) = ((int)pixels.X / Size + 1, (int)pixels.Y / Size + 1);
            marked = new bool[across * along];
            corners = new Vector2[Math.Min(Most, across * along) * 4];
        }
        Array.Clear(marked);
    }

    /// <param name="part">Left, bottom, right and top, from -1 to 1.</param>
    public void Mark(Vector4 part)
    {
        var tiles = (part + Vector4.One) / 2 * new Vector4(window, window.X, window.Y) / Size;
        int left = Math.Max(0, (int)tiles.X), right = Math.Min(across - 1, (int)tiles.Z);
        int top = Math.Min(along - 1, (int)tiles.W);
        for (int y = Math.Max(0, (int)tiles.Y); y <= top; y++)
            for (int x = left; x <= right; x++) marked[y * across + x] = true;
    }

    /// <summary>Draws the marked tiles, or all others; neighbours in a row as one.</summary>
    public void Draw(bool which)
    {
        filled = 0;
        for (int y = 0; y < along; y++)
            for (int x = 0; x < across; x++)
            {
                if (marked[y * across + x] != which) continue;
                int from = x;
                while (x + 1 < across && marked[y * across + x + 1] == which) x++;
                var low = new Vector2(from, y) * Size / window * 2 - Vector2.One;
                var high = new Vector2(x + 1, y + 1) * Size / window * 2 - Vector2.One;
                corners[filled++] = new(low.X, low.Y);
                corners[filled++] = new(high.X, low.Y);
                corners[filled++] = new(high.X, high.Y);
                corners[filled++] = new(low.X, high.Y);
            }
        if (filled > 0) Send();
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
        fixed (Vector2* c = corners) Rlgl.UpdateVertexBuffer(buffer, c, filled * sizeof(Vector2), 0);
        Rlgl.EnableVertexArray(shape);
        Rlgl.DrawVertexArrayElements(0, filled / 4 * 6, null);
        Rlgl.DisableVertexArray();
        WorldPicture.Calls++;
    }
}
