using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Draws sprites of the one atlas. Everything above this class counts in units (a window of 1080x1920); here they
/// become real pixels, and edges land on whole ones.
/// The whole interface goes to the graphics card in one piece: one array, one upload, one draw call.
/// </summary>
public sealed unsafe class Canvas
{
    record struct Corner(float X, float Y, float U, float V, Colour Colour);

    const int Most = 16384;                           // rectangles in one draw call: 16-bit indices reach no further
    const int Calm = 7;                               // frames for which the window must keep its size

    public readonly Atlas Atlas = new();
    readonly Corner[] corners = new Corner[Most * 4];
    readonly Stack<Rect> clips = new();
    Rect clip;
    Vector2 window, pending;
    int calm, filled;                                 // filled: of corners
    uint shape, buffer;

    /// <summary>The sprites of the old scale are gone.</summary>
    public event Action? Resized;

    /// <summary>Fades all that is drawn.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Drawn in this frame.</summary>
    public int Quads { get; private set; }

    Vector2 Pixels => window == default ? App.Screen.Size : window;

    /// <summary>Real pixels per unit.</summary>
    public float Scale => MathF.Min(Pixels.X / 1080, Pixels.Y / 1920);

    /// <summary>The window in units: never under 1080x1920 in either direction.</summary>
    public Vector2 Size => Pixels / Scale;

    public void Begin()
    {
        var now = App.Screen.Size;
        calm = now == pending ? calm + 1 : 0;
        pending = now;
        // While the window is being dragged the old picture is stretched; as soon as it rests, all is made anew, sharp.
        if (window == default || Atlas.IsFull || (window != now && calm >= Calm))
        {
            window = now;
            Atlas.Clear();
            Resized?.Invoke();
        }
        clips.Clear();
        clip = new(0, 0, window.X, window.Y);
        (Quads, filled, Alpha) = (0, 0, 1);
    }

    public void End()
    {
        if (filled == 0) return;
        if (shape == 0) Prepare();
        Rlgl.DrawRenderBatchActive();                 // what raylib itself has collected lies below
        uint texture = Atlas.Ready();
        fixed (Corner* c = corners) Rlgl.UpdateVertexBuffer(buffer, c, filled * sizeof(Corner), 0);
        int* at = Rlgl.GetShaderLocsDefault();
        Rlgl.EnableShader(Rlgl.GetShaderIdDefault());
        Rlgl.SetUniformMatrix(at[(int)ShaderLocationIndex.MatrixMvp], Raymath.MatrixOrtho(0, window.X, window.Y, 0, -1, 1));
        var white = Vector4.One;
        Rlgl.SetUniform(at[(int)ShaderLocationIndex.ColorDiffuse], &white, (int)ShaderUniformDataType.Vec4, 1);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(texture);
        Rlgl.EnableVertexArray(shape);
        Rlgl.DrawVertexArrayElements(0, filled / 4 * 6, null);
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        filled = 0;
    }

    void Prepare()
    {
        var order = new ushort[Most * 6];
        for (int i = 0; i < order.Length; i++) order[i] = (ushort)(i / 6 * 4 + "\0\u0001\u0002\0\u0002\u0003"[i % 6]);
        shape = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(shape);
        buffer = Rlgl.LoadVertexBuffer(null, corners.Length * sizeof(Corner), true);
        Attribute(0, 2, Rlgl.FLOAT, 0);               // the places that raylib's own shader expects: position,
        Attribute(1, 2, Rlgl.FLOAT, 8);               // place in the texture,
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, 16);      // colour
        fixed (ushort* o = order) Rlgl.LoadVertexBufferElement(o, order.Length * 2, false);
        Rlgl.DisableVertexArray();

        static void Attribute(uint place, int count, int type, int offset)
        {
            Rlgl.SetVertexAttribute(place, count, type, type != Rlgl.FLOAT, sizeof(Corner), offset);
            Rlgl.EnableVertexAttribute(place);
        }
    }

    /// <summary>A rectangle in units as whole pixels. Rounding both edges, not the size, keeps neighbours touching.</summary>
    public Rect Snap(Rect r)
    {
        float scale = Scale, x = MathF.Round(r.X * scale), y = MathF.Round(r.Y * scale);
        return new(x, y, MathF.Round(r.Right * scale) - x, MathF.Round(r.Bottom * scale) - y);
    }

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
        var seen = to.Overlap(clip);
        if (seen.Width <= 0 || seen.Height <= 0 || Alpha <= 0) return;
        float sx = from.Width / to.Width, sy = from.Height / to.Height;
        float u0 = (from.X + (seen.X - to.X) * sx) / Atlas.Width, v0 = (from.Y + (seen.Y - to.Y) * sy) / Atlas.Height;
        float u1 = u0 + seen.Width * sx / Atlas.Width, v1 = v0 + seen.Height * sy / Atlas.Height;
        top = top.Faded(Alpha);
        foot = foot.Faded(Alpha);
        if (filled == corners.Length) End();
        corners[filled++] = new(seen.X, seen.Y, u0, v0, top);
        corners[filled++] = new(seen.X, seen.Bottom, u0, v1, foot);
        corners[filled++] = new(seen.Right, seen.Bottom, u1, v1, foot);
        corners[filled++] = new(seen.Right, seen.Y, u1, v0, top);
        Quads++;
    }

    public void Draw(Sprite s, float x, float y, Colour top, Colour foot) =>
        Draw(new(s.X, s.Y, s.Width, s.Height), new(x, y, s.Width, s.Height), top, foot);
}
