using Raylib_cs;

namespace Engine.Render;

/// <summary>What a shader gets of a corner: under which number, how many values, and where they begin. Bytes become 0 to 1.</summary>
readonly record struct Input(uint Place, int Count, int Offset, bool Bytes = false);

/// <summary>Corners that are new in every frame: sent to the graphics card in one piece, and drawn with one call.</summary>
sealed unsafe class Batch<T> where T : unmanaged
{
    const int AtOnce = 160 * 6;                       // Mesa splits longer calls in the middle of a rectangle, and then sees only triangles

    readonly uint shape, buffer, elements;

    /// <param name="most">How many corners there may be.</param>
    /// <param name="order">Which of them make the triangles.</param>
    public Batch(int most, ushort[] order, params ReadOnlySpan<Input> inputs)
    {
        shape = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(shape);
        buffer = Rlgl.LoadVertexBuffer(null, most * sizeof(T), true);
        foreach (var part in inputs)
        {
            Rlgl.SetVertexAttribute(part.Place, part.Count, part.Bytes ? Rlgl.UNSIGNED_BYTE : Rlgl.FLOAT, part.Bytes, sizeof(T), part.Offset);
            Rlgl.EnableVertexAttribute(part.Place);
        }
        fixed (ushort* o = order) elements = Rlgl.LoadVertexBufferElement(o, order.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>For a mixture that is another one in every frame.</summary>
    public void Draw(T[] corners, int filled, ushort[] order, int indices)
    {
        Rlgl.EnableVertexArray(shape);
        fixed (ushort* o = order) Rlgl.UpdateVertexBufferElements(elements, o, indices * sizeof(ushort), 0);
        Draw(corners, filled, indices);
    }

    /// <summary>Rectangles, in the order of <see cref="Batch.Rectangles"/>.</summary>
    public void Draw(ReadOnlySpan<T> corners)
    {
        fixed (T* c = corners) Rlgl.UpdateVertexBuffer(buffer, c, corners.Length * sizeof(T), 0);
        Rlgl.EnableVertexArray(shape);
        for (int left = corners.Length / 4 * 6, from = 0; left > 0; left -= AtOnce, from += AtOnce)
            Rlgl.DrawVertexArrayElements(from, Math.Min(left, AtOnce), null);
        Rlgl.DisableVertexArray();
    }

    public void Draw(T[] corners, int filled, int indices)
    {
        fixed (T* c = corners) Rlgl.UpdateVertexBuffer(buffer, c, filled * sizeof(T), 0);
        Rlgl.EnableVertexArray(shape);
        Rlgl.DrawVertexArrayElements(0, indices, null);
        Rlgl.DisableVertexArray();
    }
}

static class Batch
{
    /// <summary>The order for rectangles, each of four corners.</summary>
    public static ushort[] Rectangles(int most)
    {
        var order = new ushort[most * 6];
        for (int i = 0; i < order.Length; i++) order[i] = (ushort)(i / 6 * 4 + "\0\u0001\u0002\0\u0002\u0003"[i % 6]);
        return order;
    }
}
