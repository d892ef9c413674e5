using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Draws sprites of the one atlas. Everything above this class counts in units (a window of 1080x1920); here they
/// become real pixels, and edges land on whole ones.
/// What is drawn is only noted at first: <see cref="Overlay"/> looks what of it is new.
/// </summary>
public sealed class Canvas
{
    /// <summary>How units become pixels at the moment: first scaled and moved, then dyed, then turned.</summary>
    readonly record struct View(float Scale, float Rest, Vector2 Origin, bool IsMoving, Matrix3x2? Turn, Dye? Dye = null);

    const int Most = 16384;                           // rectangles sent in one piece: 16-bit indices reach no further

    public readonly Atlas Atlas = new();
    readonly Stack<Rect> clips = new();
    readonly Stack<View> views = new();
    readonly Lasting<float> scales = new();
    Corner[] corners = new Corner[4096];
    int filled;                                       // of corners
    Rect clip;
    View view;
    Vector2 window;                                   // for whose size the sprites were made
    Batch<Corner>? batch;                             // these are made when first drawn: the canvas is there before the window
    Shader? shader;

    /// <summary>A new frame begins.</summary>
    internal event Action? Began;

    /// <summary>All sprites are gone: the window has a new size, or the atlas was full.</summary>
    internal event Action? Emptied;

    /// <summary>Fades all that is drawn.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Rectangles drawn in this frame.</summary>
    public int Quads { get; private set; }

    /// <summary>Lays all this over the world, once there is a window.</summary>
    internal Overlay? Overlay { get; set; }

    static float Fit(Vector2 window) => MathF.Min(window.X / 1080, window.Y / 1920);

    /// <summary>Real pixels per unit.</summary>
    public float Scale => views.Count > 0 ? view.Scale : Fit(App.Screen.Size);

    /// <summary>
    /// The same without what grows or shrinks at the moment. Its sprites are made for this: it comes to rest there, and one copy does for
    /// all the sizes on the way.
    /// </summary>
    internal float Rest => views.Count > 0 ? view.Rest : Scale;

    /// <summary>The window in units: never under 1080x1920 in either direction.</summary>
    public Vector2 Size => App.Screen.Size / Fit(App.Screen.Size);

    /// <summary>What is drawn grows or shrinks from frame to frame, so its letters need not be exact.</summary>
    internal bool IsMoving => view.IsMoving;

    public void Begin()
    {
        var now = App.Screen.Size;
        if (window != now || Atlas.IsFull)
        {
            window = now;
            Atlas.Clear();
            Emptied?.Invoke();
            Overlay?.Forget();
        }
        scales.NextFrame();
        Atlas.NextFrame();
        Began?.Invoke();
        clips.Clear();
        views.Clear();
        clip = new(0, 0, window.X, window.Y);
        view = new(Fit(window), Fit(window), default, false, null);
        Quads = 0;
        filled = 0;
        Shades = 0;
        Shaded = 0;
        Alpha = 1;
    }

    /// <summary>What has been drawn so far lies in shade from now on.</summary>
    internal void Shade(Colour colour) => (Shades, Shaded) = (HashCode.Combine(Shades, colour, Alpha), filled);

    /// <summary>Another number when a shade comes, goes, or becomes darker or brighter.</summary>
    internal int Shades { get; private set; }

    /// <summary>How many corners of this frame lie behind the last shade: the first ones.</summary>
    internal int Shaded { get; private set; }

    /// <summary>What was drawn in this frame: four corners for each rectangle.</summary>
    internal ReadOnlySpan<Corner> Drawn => corners.AsSpan(0, filled);

    internal void Paint(ReadOnlySpan<Corner> corners)
    {
        batch ??= new(Most * 4, Batch.Rectangles(Most), new(0, 2, 0), new(1, 2, 8), new(3, 4, 16, Bytes: true));
        shader ??= new(Path.Combine(App.Surroundings.ContentFolder, "shaders"), "sprite.vs", "sprite.fs");
        Rlgl.DrawRenderBatchActive();                 // what raylib itself has collected lies below
        uint texture = Atlas.Ready();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableDepthTest();
        shader.Set("window", window);
        shader.Set("atlas", 0, texture);
        for (; corners.Length > Most * 4; corners = corners[(Most * 4)..]) batch.Draw(corners[..(Most * 4)]);
        batch.Draw(corners);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>Where a point in units lies in the window, before any turning.</summary>
    public Vector2 ToPixels(Vector2 units) => units * view.Scale + view.Origin;

    /// <summary>
    /// A rectangle in units as whole pixels. Rounding both edges, not the size, keeps neighbours touching.
    /// What grows from frame to frame is not rounded: it would tremble.
    /// </summary>
    public Rect Snap(Rect r)
    {
        var (a, b) = (ToPixels(new(r.X, r.Y)), ToPixels(new(r.Right, r.Bottom)));
        float x = Round(a.X), y = Round(a.Y);
        return new(x, y, Round(b.X) - x, Round(b.Y) - y);
    }

    internal float Round(float pixels) => view.IsMoving ? pixels : MathF.Round(pixels);

    /// <summary>Until PopView all is drawn larger or smaller, and turned clockwise, about a point in units.</summary>
    public void PushView(Vector2 about, float scale, float degrees = 0)
    {
        views.Push(view);
        var centre = ToPixels(about);
        var turn = view.Turn;
        if (degrees != 0) turn = Matrix3x2.CreateRotation(degrees * MathF.PI / 180, centre) * (turn ?? Matrix3x2.Identity);
        bool grows = scale != 1 && !scales.Has(view.Rest * scale), moves = view.IsMoving || grows;
        view = new(view.Scale * scale, grows ? view.Rest : view.Rest * scale, centre + (view.Origin - centre) * scale, moves, turn);
    }

    /// <summary>The same with any form about a point in units, and a second colour.</summary>
    internal void PushView(Vector2 about, Matrix3x2 form, Dye? dye)
    {
        views.Push(view);
        var centre = ToPixels(about);
        form = Matrix3x2.CreateTranslation(-centre) * form * Matrix3x2.CreateTranslation(centre);
        view = view with { Turn = form * (view.Turn ?? Matrix3x2.Identity), Dye = dye?.In(centre, view.Scale) };
    }

    public void PopView() => view = views.Pop();

    /// <summary>Clipping cuts the rectangles themselves: a scissor would cost a draw call for each list.</summary>
    public void PushClip(Rect units)
    {
        clips.Push(clip);
        clip = clip.Overlap(Snap(units));
    }

    public void PopClip() => clip = clips.Pop();

    /// <summary>Part of the atlas (from) onto the window (to), both in pixels; the colour may run from top to foot.</summary>
    public void Draw(Rect from, Rect to, Colour top, Colour foot)
    {
        if (view.Turn != null)
        {
            var turned = new Polygon(from, to, top, foot);
            Draw(ref turned);
            return;
        }
        var seen = to.Overlap(clip);
        if (seen.Width <= 0 || seen.Height <= 0 || Alpha <= 0) return;
        float sx = from.Width / to.Width, sy = from.Height / to.Height;
        float u0 = (from.X + (seen.X - to.X) * sx) / Atlas.Width, v0 = (from.Y + (seen.Y - to.Y) * sy) / Atlas.Height;
        float u1 = u0 + seen.Width * sx / Atlas.Width, v1 = v0 + seen.Height * sy / Atlas.Height;
        top = top.Premultiplied(Alpha);
        foot = foot.Premultiplied(Alpha);
        if (filled + 4 > corners.Length) Array.Resize(ref corners, 2 * corners.Length);
        corners[filled++] = new(seen.X, seen.Y, u0, v0, top);
        corners[filled++] = new(seen.X, seen.Bottom, u0, v1, foot);
        corners[filled++] = new(seen.Right, seen.Bottom, u1, v1, foot);
        corners[filled++] = new(seen.Right, seen.Y, u1, v0, top);
        Quads++;
    }

    public void Draw(Sprite s, float x, float y, Colour top, Colour foot) =>
        Draw(new(s.X, s.Y, s.Width, s.Height), new(x, y, s.Width, s.Height), top, foot);

    /// <summary>A shape with any number of straight sides.</summary>
    internal void Draw(ref Polygon polygon)
    {
        if (Alpha <= 0) return;
        if (view.Dye is { } dye) polygon.Tinge(dye);
        if (view.Turn is { } turn) polygon.Turn(turn);
        polygon.Cut(clip);
        var sides = polygon.Corners;
        // A fan of pieces with four corners each; the last may lack one.
        for (int i = 1; i + 1 < sides.Length; i += 2)
        {
            if (filled + 4 > corners.Length) Array.Resize(ref corners, 2 * corners.Length);
            Add(sides[0]);
            Add(sides[i]);
            Add(sides[i + 1]);
            Add(sides[Math.Min(i + 2, sides.Length - 1)]);
            Quads++;
        }
        void Add(Corner c) => corners[filled++] = c with { Colour = c.Colour.Premultiplied(Alpha) };
    }
}
