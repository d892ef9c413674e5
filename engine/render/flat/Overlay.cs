using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// What of the interface looks as it did a moment ago, as one picture: letters, icons and frames that lie over each other are put together
/// once, and then only that picture is laid over the world. The window is looked at in squares. Where something moves, the square is
/// drawn as ever.
/// </summary>
sealed class Overlay
{
    const int Side = 64;                              // pixels

    enum Way : byte { Nothing, Direct, Paint, Lay }

    Target? picture;
    int columns, rows;
    ulong[] now = [], before = [], kept = [];         // what each square consists of, as a number
    Way[] ways = [];
    Corner[] part = [];
    int filled;

    /// <summary>The sprites are others now, whatever the numbers say.</summary>
    public void Forget()
    {
        Array.Clear(before);
        Array.Clear(kept);
    }

    /// <param name="onto">What is being drawn into.</param>
    /// <param name="paint">Draws so many corners of the sprites' texture, or of another one.</param>
    public void Draw(Target onto, Corner[] corners, int count, Action<Corner[], int, uint> paint)
    {
        Fit(onto);
        Count(corners.AsSpan(0, count));
        int moving = Choose();
        if (moving * 2 > ways.Length)                 // a page comes or a list is drawn along: nothing is worth keeping
        {
            paint(corners, count, 0);
            return;
        }
        if (ways.AsSpan().Contains(Way.Paint))
        {
            picture!.Begin();
            Rlgl.ClearColor(0, 0, 0, 0);
            Cut(Way.Paint, corners, count, paint, clear: true);
            onto.Begin();
        }
        Cut(Way.Direct, corners, count, paint, clear: false);

        filled = 0;
        while (Next(Way.Lay) is { Width: > 0 } piece) Add(piece);
        if (filled > 0) paint(part, filled, picture!.Colour);
    }

    void Fit(Target onto)
    {
        if (picture?.Width == onto.Width && picture.Height == onto.Height) return;
        picture?.Dispose();
        picture = new(onto.Width, onto.Height, depth: false, clear: true);
        onto.Begin();                                 // the new one has let go of it
        (columns, rows) = ((onto.Width + Side - 1) / Side, (onto.Height + Side - 1) / Side);
        (now, before, kept, ways) = (new ulong[columns * rows], new ulong[columns * rows], new ulong[columns * rows], new Way[columns * rows]);
    }

    /// <summary>Each rectangle leaves its trace in the squares that it touches.</summary>
    void Count(ReadOnlySpan<Corner> corners)
    {
        (now, before) = (before, now);
        Array.Clear(now);
        for (int i = 0; i < corners.Length; i += 4)
        {
            var shape = corners.Slice(i, 4);
            ulong trace = 17;
            foreach (ulong word in MemoryMarshal.Cast<Corner, ulong>(shape)) trace = (trace ^ word) * 0x9E3779B97F4A7C15 ^ trace >> 29;
            var (from, to) = Bounds(shape);
            int left = Math.Max(0, (int)from.X / Side), right = Math.Min(columns - 1, (int)(to.X - 0.01f) / Side);
            int top = Math.Max(0, (int)from.Y / Side), foot = Math.Min(rows - 1, (int)(to.Y - 0.01f) / Side);
            for (int y = top; y <= foot; y++)
                for (int x = left; x <= right; x++)
                {
                    ref ulong square = ref now[y * columns + x];
                    square = (square + trace) * 0xD6E8FEB86659FD93 | 1;       // never 0, which is nothing
                }
        }
    }

    /// <summary>What has stood still for two frames is painted into the picture. Returns how many squares move.</summary>
    int Choose()
    {
        int moving = 0;
        for (int i = 0; i < ways.Length; i++)
        {
            ways[i] = now[i] == 0 ? Way.Nothing : now[i] == kept[i] ? Way.Lay : now[i] == before[i] ? Way.Paint : Way.Direct;
            if (ways[i] == Way.Direct) moving++;
        }
        return moving;
    }

    /// <summary>Draws what lies in the squares of a kind, piece by piece.</summary>
    void Cut(Way way, Corner[] corners, int count, Action<Corner[], int, uint> paint, bool clear)
    {
        if (part.Length < corners.Length) part = new Corner[corners.Length];
        while (Next(way) is { Width: > 0 } piece)
        {
            Rlgl.EnableScissorTest();
            Rlgl.Scissor((int)piece.X, (int)piece.Y, (int)piece.Width, (int)piece.Height);
            if (clear) Rlgl.ClearScreenBuffers();
            filled = 0;
            for (int i = 0; i < count; i += 4)
            {
                var shape = corners.AsSpan(i, 4);
                var (from, to) = Bounds(shape);
                if (from.X >= piece.Right || from.Y >= piece.Bottom || to.X <= piece.X || to.Y <= piece.Y) continue;
                shape.CopyTo(part.AsSpan(filled));
                filled += 4;
            }
            paint(part, filled, 0);
            Rlgl.DisableScissorTest();
        }
    }

    /// <summary>The next piece of squares that go the same way, as large as it can be. Those that were painted are ready to be laid over.</summary>
    Rect Next(Way way)
    {
        int first = Array.IndexOf(ways, way);
        if (first < 0) return default;
        int left = first % columns, top = first / columns, right = left + 1, foot = top + 1;
        while (right < columns && ways[top * columns + right] == way) right++;
        while (foot < rows && !ways.AsSpan(foot * columns + left, right - left).ContainsAnyExcept(way)) foot++;
        for (int y = top; y < foot; y++)
            for (int i = y * columns + left; i < y * columns + right; i++)
            {
                if (way == Way.Paint) kept[i] = now[i];
                ways[i] = way == Way.Paint ? Way.Lay : Way.Nothing;
            }
        return new(left * Side, top * Side, Math.Min(right * Side, picture!.Width) - left * Side, Math.Min(foot * Side, picture.Height) - top * Side);
    }

    void Add(Rect piece)
    {
        float width = picture!.Width, height = picture.Height;
        if (part.Length < filled + 4) Array.Resize(ref part, Math.Max(1024, part.Length * 2));
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)
            [(piece.X, piece.Y), (piece.X, piece.Bottom), (piece.Right, piece.Bottom), (piece.Right, piece.Y)])
            part[filled++] = new(x, y, x / width, y / height, Colour.White);
    }

    static (Vector2 From, Vector2 To) Bounds(ReadOnlySpan<Corner> shape)
    {
        Vector2 from = new(shape[0].X, shape[0].Y), to = from;
        foreach (var corner in shape[1..])
        {
            var at = new Vector2(corner.X, corner.Y);
            (from, to) = (Vector2.Min(from, at), Vector2.Max(to, at));
        }
        return (from, to);
    }
}
