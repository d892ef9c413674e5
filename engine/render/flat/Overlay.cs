using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Lays the interface over the world, and draws only what is new. The window is looked at in squares: what looks as it did a moment ago is
/// kept as one picture, where letters, icons and frames are already put together; where something moves, the square is drawn as ever.
/// Behind a shade the world moves at a third of its pace. Behind a page it rests, and then most squares stay as they are: often all.
/// </summary>
sealed class Overlay
{
    public const int Side = 32;                       // pixels
    const float Bright = 0.5f, Hidden = 0.06f;        // light that reaches the eye from the world: from a place in the sun, and from all together
    const float Gap = 0.01f;                          // part of the window through which nobody looks at the world

    /// <summary>What a frame does with a square.</summary>
    enum Way : byte { Stay, Bare, Draw, Paint, Lay }

    readonly Canvas canvas;
    readonly Frame frame;
    readonly WorldPicture world;
    readonly Glaze glaze;
    Target? kept, scene;                              // the interface, and the world behind it while that is slow
    int columns, rows;
    ulong[] now = [], before = [], painted = [], shown = [];          // what each square consists of, as a number: 0 is nothing
    bool[] solid = [], marked = [];                   // nothing of the world is seen in it; it is among those to be drawn now
    float[] light = [];                               // that reaches its middle from the world
    int[] lowest = [];                                // the first corner that can be seen there: what covers it whole begins with it
    Way[] ways = [];
    Corner[] all = [], part = [];
    int filled = -1;                                  // of all; less than nothing before the first look
    int sweeps;                                       // of the atlas, so far
    int behind, shades;                               // corners that lie behind the last shade, and what shades there were
    bool isWorldKept;

    public Overlay(Canvas canvas, Frame frame, WorldPicture world)
    {
        this.canvas = canvas;
        this.frame = frame;
        this.world = world;
        glaze = new(world);
    }

    /// <summary>The sprites are others now, whatever the numbers say.</summary>
    public void Forget()
    {
        Array.Clear(before);
        Array.Clear(painted);
        Array.Clear(shown);
        (isWorldKept, filled) = (false, -1);
    }

    /// <summary>Draws everything, the world too where it is due. False if the whole picture is still the last one.</summary>
    public bool Draw()
    {
        Fit();
        if (sweeps != canvas.Atlas.Sweeps) Array.Clear(painted);      // numbers from then may mean other sprites now
        sweeps = canvas.Atlas.Sweeps;
        if (Gather()) Look();
        else now.CopyTo(before, 0);
        bool isNew = IsWorldDue(out bool slow);
        Choose(isNew);
        if (isNew)
        {
            slow &= world.Draw(slow ? null : glaze.Whole);
            if (slow) Gl.Copy(frame.Picture, scene!, new(0, 0, scene!.Width, scene.Height));
            isWorldKept = slow;
        }
        if (!ways.AsSpan().ContainsAnyExcept(Way.Stay)) return false;
        Compose(isNew);
        now.CopyTo(shown, 0);
        return true;
    }

    /// <summary>Notes all that there is to draw; false if it is the same again. What lies behind a shade changes as rarely as the world there.</summary>
    bool Gather()
    {
        var drawn = canvas.Drawn;
        bool rests = isWorldKept && !App.Time.IsBeat && shades == canvas.Shades;
        if (!rests) (behind, shades) = (canvas.Shaded, canvas.Shades);
        int count = behind + drawn.Length - canvas.Shaded;
        if (all.Length < count) Array.Resize(ref all, count);
        var fresh = drawn[(rests ? canvas.Shaded : 0)..];
        var old = all.AsSpan((rests ? behind : 0)..count);
        if (count == filled && MemoryMarshal.AsBytes(fresh).SequenceEqual(MemoryMarshal.AsBytes(old))) return false;
        filled = count;
        fresh.CopyTo(old);
        return true;
    }

    void Fit()
    {
        var (width, height) = (frame.Picture.Width, frame.Picture.Height);
        if (kept?.Width == width && kept.Height == height) return;
        kept?.Dispose();
        scene?.Dispose();
        kept = new(width, height, depth: false);
        scene = new(width, height, depth: false);
        isWorldKept = false;
        filled = -1;
        (columns, rows) = ((width + Side - 1) / Side, (height + Side - 1) / Side);
        int count = columns * rows;
        now = new ulong[count];
        before = new ulong[count];
        painted = new ulong[count];
        shown = new ulong[count];
        solid = new bool[count];
        marked = new bool[count];
        light = new float[count];
        lowest = new int[count];
        ways = new Way[count];
        glaze.Fit(kept, columns, rows);
    }

    // ---- what there is to see ----

    /// <summary>Each rectangle leaves its trace in the squares that it touches. Where nothing shines through it, older traces are lost.</summary>
    void Look()
    {
        var corners = all.AsSpan(0, filled);
        (now, before) = (before, now);
        Array.Clear(now);
        Array.Clear(solid);
        Array.Fill(light, 1);
        Array.Clear(lowest);
        for (int i = 0; i < corners.Length; i += 4)
        {
            var shape = corners.Slice(i, 4);
            var (from, to) = Bounds(shape);
            if (IsUpright(shape)) Cover(shape, i, from, to);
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

    void Cover(ReadOnlySpan<Corner> shape, int place, Vector2 from, Vector2 to)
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
            lowest.AsSpan(y * columns + left, right - left).Fill(place);
        }

        static int Middle(float pixels) => Math.Max(0, (int)MathF.Ceiling(pixels / Side - 0.5f));
    }

    /// <param name="slow">It lies in shade or is mostly hidden, so it may be drawn in fewer frames.</param>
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
        return !slow || !isWorldKept || App.Time.IsBeat && all >= Hidden * count;
    }

    /// <summary>What has stood still for two frames is painted into the kept picture. Where that hides the world is known before this is drawn.</summary>
    /// <param name="isNew">The world was drawn over everything.</param>
    void Choose(bool isNew)
    {
        for (int i = 0; i < ways.Length; i++)
            ways[i] = !isNew && now[i] == shown[i] ? Way.Stay : now[i] == 0 ? Way.Bare
                : now[i] == painted[i] ? Way.Lay : now[i] == before[i] ? Way.Paint : Way.Draw;
        glaze.Begin();
        for (int i = 0; i < ways.Length; i++)
        {
            if (ways[i] == Way.Paint)
            {
                painted[i] = now[i];
                glaze.Renew(i);
            }
            if (ways[i] is Way.Paint or Way.Lay) glaze.Add(i, solid[i]);
        }
    }

    // ---- drawing ----

    void Compose(bool isNew)
    {
        if (ways.AsSpan().Contains(Way.Paint))
        {
            kept!.Begin();
            Rlgl.ClearColor(0, 0, 0, 0);
            Draw(Way.Paint, clear: true);
        }
        if (!isNew)
        {
            for (int i = 0; i < ways.Length; i++) marked[i] = ways[i] != Way.Stay && !solid[i];
            while (Next(out var piece)) Gl.Copy(scene!, frame.Picture, piece);
        }
        for (int i = 0; i < ways.Length; i++)
            if (ways[i] is Way.Paint or Way.Lay && !solid[i]) glaze.Sort(i);
            else if (ways[i] != Way.Stay) glaze.Forget(i);
        glaze.Prepare();
        frame.Picture.BeginApart();                   // where the world has ended: no other wait for Mesa's threads
        Draw(Way.Draw, clear: false);
        glaze.Mix();
        glaze.Copy(frame.Picture);
    }

    /// <summary>Draws what lies in the squares of a kind, piece by piece.</summary>
    void Draw(Way way, bool clear)
    {
        ReadOnlySpan<Corner> corners = all.AsSpan(0, filled);
        if (part.Length < filled) part = new Corner[all.Length];
        for (int i = 0; i < ways.Length; i++) marked[i] = ways[i] == way;
        while (Next(out var piece))
        {
            Rlgl.EnableScissorTest();
            Rlgl.Scissor((int)piece.X, (int)piece.Y, (int)piece.Width, (int)piece.Height);
            if (clear) Rlgl.ClearScreenBuffers();
            int held = 0;
            for (int i = Lowest(piece); i < corners.Length; i += 4)
            {
                var shape = corners.Slice(i, 4);
                var (from, to) = Bounds(shape);
                if (from.X >= piece.Right || from.Y >= piece.Bottom || to.X <= piece.X || to.Y <= piece.Y) continue;
                shape.CopyTo(part.AsSpan(held));
                if (IsUpright(shape)) Trim(part.AsSpan(held, 4), piece);
                held += 4;
            }
            canvas.Paint(part.AsSpan(0, held));
            Rlgl.DisableScissorTest();
        }
    }

    /// <summary>Whatever lies below is covered in all of the piece.</summary>
    int Lowest(Rect piece)
    {
        int least = int.MaxValue, left = (int)piece.X / Side, right = ((int)piece.Right + Side - 1) / Side;
        for (int y = (int)piece.Y / Side; y * Side < piece.Bottom; y++)
            foreach (int one in lowest.AsSpan(y * columns + left, right - left)) least = Math.Min(least, one);
        return least;
    }

    /// <summary>
    /// Leaves of a rectangle what lies in a piece. The scissors would do that, too, but Mesa's renderer without a graphics card is slow
    /// with what they cut.
    /// </summary>
    static void Trim(Span<Corner> shape, Rect piece)
    {
        Corner first = shape[0], last = shape[2];
        foreach (ref var corner in shape)
        {
            float x = Math.Clamp(corner.X, piece.X, piece.Right), y = Math.Clamp(corner.Y, piece.Y, piece.Bottom);
            float across = (x - first.X) / (last.X - first.X), down = (y - first.Y) / (last.Y - first.Y);
            corner = new(x, y, first.U + (last.U - first.U) * across, first.V + (last.V - first.V) * down,
                Colour.Mix(first.Colour, last.Colour, down));
        }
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
