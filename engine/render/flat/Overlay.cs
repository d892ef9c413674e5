using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Lays the interface over the world, and draws only what is new. The window is looked at in squares: what looks as it did a moment ago is
/// kept as one picture, where letters, icons and frames are already put together; where something moves, the square is drawn as ever.
/// Behind a shade the world moves at a third of its pace. Behind a page it rests, and then most squares stay as they are.
/// </summary>
sealed class Overlay
{
    const int Side = 32;                              // pixels
    const int Pace = 3;                               // frames for one of a world that lies in shade
    const float Bright = 0.5f, Hidden = 0.06f;        // light that reaches the eye from the world: from a place in the sun, and from all together
    const float Gap = 0.01f;                          // part of the window through which nobody looks at the world

    /// <summary>What a frame does with a square.</summary>
    enum Way : byte { Stay, Bare, Draw, Paint, Lay }

    readonly Canvas canvas;
    readonly Frame frame;
    readonly Shader copy;
    readonly Tiles laid = new();
    Target? kept, world;                              // the interface, and the world behind it while that is slow
    int columns, rows;
    ulong[] now = [], before = [], painted = [], shown = [];          // what each square consists of, as a number: 0 is nothing
    bool[] solid = [], marked = [];                   // the world is nowhere to be seen in it; it is one of those in hand
    float[] light = [];                               // that reaches its middle from the world
    Way[] ways = [];
    Corner[] part = [];
    int rested;                                       // frames since the world was drawn
    bool isWorldKept;

    public Overlay(Canvas canvas, Frame frame)
    {
        (this.canvas, this.frame) = (canvas, frame);
        copy = new(Path.Combine(App.Surroundings.ContentFolder, "shaders"), "glass.vs", "glass.fs");
    }

    /// <summary>The sprites are others now, whatever the numbers say.</summary>
    public void Forget()
    {
        Array.Clear(before);
        Array.Clear(painted);
        Array.Clear(shown);
    }

    /// <param name="drawWorld">Draws what lies behind, and says whether it is complete.</param>
    public void Draw(Func<bool> drawWorld)
    {
        Fit();
        Look(canvas.Drawn);
        bool isNew = IsWorldDue(out bool slow);
        if (isNew)
        {
            slow &= drawWorld();
            if (slow) Gl.Copy(frame.Picture, world!, new(0, 0, world!.Width, world.Height));
            isWorldKept = slow;
        }
        if (Choose(isNew) * 2 > ways.Length)          // a page comes or a list is drawn along: nothing is worth keeping
        {
            if (!isNew) Gl.Copy(world!, frame.Picture, new(0, 0, world!.Width, world.Height));
            frame.Picture.Begin();
            canvas.Paint(canvas.Drawn);
        }
        else Compose(isNew);
        now.CopyTo(shown, 0);
    }

    void Fit()
    {
        var (width, height) = (frame.Picture.Width, frame.Picture.Height);
        if (kept?.Width == width && kept.Height == height) return;
        kept?.Dispose();
        world?.Dispose();
        (kept, world, isWorldKept) = (new(width, height, depth: false), new(width, height, depth: false), false);
        (columns, rows) = ((width + Side - 1) / Side, (height + Side - 1) / Side);
        int count = columns * rows;
        (now, before, painted, shown) = (new ulong[count], new ulong[count], new ulong[count], new ulong[count]);
        (solid, marked, light, ways) = (new bool[count], new bool[count], new float[count], new Way[count]);
    }

    // ---- what there is to see ----

    /// <summary>Each rectangle leaves its trace in the squares that it touches. Where nothing shines through it, older traces are lost.</summary>
    void Look(ReadOnlySpan<Corner> corners)
    {
        (now, before) = (before, now);
        Array.Clear(now);
        Array.Clear(solid);
        Array.Fill(light, 1);
        for (int i = 0; i < corners.Length; i += 4)
        {
            var shape = corners.Slice(i, 4);
            var (from, to) = Bounds(shape);
            if (IsUpright(shape)) Cover(shape, from, to);
            ulong trace = 17;
            foreach (ulong word in MemoryMarshal.Cast<Corner, ulong>(shape)) trace = (trace ^ word) * 0x9E3779B97F4A7C15 ^ trace >> 29;
            int left = Math.Max(0, (int)from.X / Side), right = Math.Min(columns - 1, (int)(to.X - 0.01f) / Side);
            int top = Math.Max(0, (int)from.Y / Side), foot = Math.Min(rows - 1, (int)(to.Y - 0.01f) / Side);
            for (int y = top; y <= foot; y++)
                foreach (ref ulong square in now.AsSpan(y * columns + left, Math.Max(0, right - left + 1)))
                    square = (square + trace) * 0xD6E8FEB86659FD93 | 1;
        }
    }

    static bool IsUpright(ReadOnlySpan<Corner> shape) =>
        shape[0].X == shape[1].X && shape[1].Y == shape[2].Y && shape[2].X == shape[3].X && shape[3].Y == shape[0].Y;

    void Cover(ReadOnlySpan<Corner> shape, Vector2 from, Vector2 to)
    {
        // Its light counts in the middle of each square.
        int left = Middle(from.X), right = Math.Min(columns, Middle(to.X)), top = Middle(from.Y), foot = Math.Min(rows, Middle(to.Y));
        if (left >= right || top >= foot) return;
        int alpha = Math.Min(shape[0].Colour.A, shape[1].Colour.A);
        Vector2 texture = new(shape[0].U, shape[0].V), step = (new Vector2(shape[2].U, shape[2].V) - texture) / (to - from);
        for (int y = top; y < foot; y++)
            for (int x = left; x < right; x++)
            {
                var at = texture + (new Vector2(x + 0.5f, y + 0.5f) * Side - from) * step;
                if (canvas.Atlas.IsSolid(at.X, at.Y)) light[y * columns + x] *= 1 - alpha / 255f;
            }

        if (alpha < 255) return;
        (left, top) = ((int)MathF.Ceiling(from.X / Side), (int)MathF.Ceiling(from.Y / Side));
        (right, foot) = (to.X >= kept!.Width ? columns : (int)to.X / Side, to.Y >= kept.Height ? rows : (int)to.Y / Side);
        if (left >= right || top >= foot) return;
        var end = new Vector2(shape[2].U, shape[2].V);
        if (!canvas.Atlas.IsSolid(Vector2.Min(texture, end), Vector2.Max(texture, end))) return;
        for (int y = top; y < foot; y++)
        {
            now.AsSpan(y * columns + left, right - left).Clear();
            solid.AsSpan(y * columns + left, right - left).Fill(true);
        }

        static int Middle(float pixels) => Math.Max(0, (int)MathF.Ceiling(pixels / Side - 0.5f));
    }

    /// <param name="slow">Whoever looks at it will not miss a few frames.</param>
    bool IsWorldDue(out bool slow)
    {
        float all = 0;
        int bright = 0, across = (kept!.Width + Side / 2) / Side, along = (kept.Height + Side / 2) / Side;      // with their middle in the window
        for (int y = 0; y < along; y++)
            foreach (float one in light.AsSpan(y * columns, across))
            {
                all += one;
                if (one > Bright) bright++;
            }
        int count = across * along;
        slow = bright < Gap * count && !App.World.IsComing;
        rested++;
        if (slow && isWorldKept && (rested < Pace || all < Hidden * count)) return false;
        rested = 0;
        return true;
    }

    /// <summary>What has stood still for two frames is painted into the kept picture. Returns how many squares move.</summary>
    /// <param name="isNew">The world was drawn over everything.</param>
    int Choose(bool isNew)
    {
        int moving = 0;
        for (int i = 0; i < ways.Length; i++)
        {
            ways[i] = !isNew && now[i] == shown[i] ? Way.Stay : now[i] == 0 ? Way.Bare
                : now[i] == painted[i] ? Way.Lay : now[i] == before[i] ? Way.Paint : Way.Draw;
            if (ways[i] == Way.Draw) moving++;
        }
        return moving;
    }

    // ---- drawing ----

    void Compose(bool isNew)
    {
        if (ways.AsSpan().Contains(Way.Paint))
        {
            kept!.Begin();
            Rlgl.ClearColor(0, 0, 0, 0);
            Cut(Way.Paint, clear: true);
            for (int i = 0; i < ways.Length; i++)
                if (ways[i] == Way.Paint) (ways[i], painted[i]) = (Way.Lay, now[i]);
        }
        if (!isNew)
        {
            for (int i = 0; i < ways.Length; i++) marked[i] = ways[i] != Way.Stay && !solid[i];
            while (Next(out var piece)) Gl.Copy(world!, frame.Picture, piece);
        }
        for (int i = 0; i < ways.Length; i++) marked[i] = ways[i] == Way.Lay && solid[i];
        while (Next(out var piece)) Gl.Copy(kept!, frame.Picture, piece);

        frame.Picture.Begin();
        Cut(Way.Draw, clear: false);
        Lay();
    }

    /// <summary>Draws what lies in the squares of a kind, piece by piece.</summary>
    void Cut(Way way, bool clear)
    {
        var corners = canvas.Drawn;
        if (part.Length < corners.Length) part = new Corner[corners.Length];
        for (int i = 0; i < ways.Length; i++) marked[i] = ways[i] == way;
        while (Next(out var piece))
        {
            Rlgl.EnableScissorTest();
            Rlgl.Scissor((int)piece.X, (int)piece.Y, (int)piece.Width, (int)piece.Height);
            if (clear) Rlgl.ClearScreenBuffers();
            int filled = 0;
            for (int i = 0; i < corners.Length; i += 4)
            {
                var shape = corners.Slice(i, 4);
                var (from, to) = Bounds(shape);
                if (from.X >= piece.Right || from.Y >= piece.Bottom || to.X <= piece.X || to.Y <= piece.Y) continue;
                shape.CopyTo(part.AsSpan(filled));
                filled += 4;
            }
            canvas.Paint(part.AsSpan(0, filled));
            Rlgl.DisableScissorTest();
        }
    }

    /// <summary>Mesa's renderer without a graphics card is three times as fast here as with the sprites' shader, which tints.</summary>
    void Lay()
    {
        laid.Clear(new(kept!.Width, kept.Height));
        for (int i = 0; i < ways.Length; i++) marked[i] = ways[i] == Way.Lay && !solid[i];
        if (!marked.AsSpan().Contains(true)) return;
        Vector2 size = new(kept.Width, kept.Height), edge = new(0.5f);
        while (Next(out var piece))
        {
            Vector2 from = (new Vector2(piece.X, piece.Y) + edge) / size, to = (new Vector2(piece.Right, piece.Bottom) - edge) / size;
            laid.Mark(new Vector4(from, to.X, to.Y) * 2 - Vector4.One);
        }
        WorldPicture.Blend();
        Rlgl.DisableDepthTest();
        copy.Set("sheet", 0, kept.Colour);
        laid.Draw(true);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>The next piece of marked squares, as large as it can be. They are not marked any more.</summary>
    bool Next(out Rect piece)
    {
        int first = Array.IndexOf(marked, true);
        piece = default;
        if (first < 0) return false;
        int left = first % columns, top = first / columns, right = left + 1, foot = top + 1;
        while (right < columns && marked[top * columns + right]) right++;
        while (foot < rows && !marked.AsSpan(foot * columns + left, right - left).Contains(false)) foot++;
        for (int y = top; y < foot; y++) marked.AsSpan(y * columns + left, right - left).Clear();
        piece = new(left * Side, top * Side, Math.Min(right * Side, kept!.Width) - left * Side, Math.Min(foot * Side, kept.Height) - top * Side);
        return true;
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
