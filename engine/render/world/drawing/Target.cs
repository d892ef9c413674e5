using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>A frame buffer whose colours and depth can be read as textures.</summary>
sealed class Target : IDisposable
{
    public readonly int Width, Height;
    public readonly uint Frame, Colour, Depth, Sway;
    uint flat;                                        // another frame buffer for the same colours, without their depth

    /// <param name="colour">False for a map that keeps depth alone.</param>
    /// <param name="sway">A second picture that says how far the wind moves each place.</param>
    /// <param name="depth">False for what is put together from other pictures, which is far quicker without.</param>
    public unsafe Target(int width, int height, bool colour = true, bool sway = false, bool depth = true)
    {
        (Width, Height) = (width, height);
        Frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Frame);
        if (colour) Colour = Attach(Gl.LoadTexture(width, height), FramebufferAttachType.ColorChannel0);
        if (sway) Sway = Attach(Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedGrayscale, 1), FramebufferAttachType.ColorChannel1);
        Rlgl.EnableFramebuffer(Frame);                // attaching has let go of it
        if (sway) Rlgl.ActiveDrawBuffers(2);
        if (depth)
        {
            Depth = Rlgl.LoadTextureDepth(width, height, false);
            Rlgl.FramebufferAttach(Frame, Depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        }
        if (!Rlgl.FramebufferComplete(Frame)) App.Log.Error($"The graphics driver refuses a picture of {width} x {height}.");
        Rlgl.DisableFramebuffer();

        uint Attach(uint id, FramebufferAttachType place)
        {
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.FramebufferAttach(Frame, id, place, FramebufferAttachTextureType.Texture2D, 0);
            return id;
        }
    }

    /// <summary>What is drawn from now on lands here.</summary>
    public void Begin()
    {
        Rlgl.EnableFramebuffer(Frame);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>
    /// The same without depth, and apart from what was drawn before. Without a graphics card, plain rectangles are several times as fast
    /// where nothing has depth and no other shapes lie between them.
    /// </summary>
    public void BeginApart()
    {
        if (flat == 0)
        {
            flat = Rlgl.LoadFramebuffer();
            Rlgl.FramebufferAttach(flat, Colour, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        }
        Rlgl.EnableFramebuffer(flat);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Depth between its pixels, for what is enlarged: otherwise one sees them as blocks.</summary>
    public void Soften(bool isSoft) =>
        Rlgl.TextureParameters(Depth, Rlgl.TEXTURE_MAG_FILTER, isSoft ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST);

    /// <summary>Until the scissors are put away, only this part changes.</summary>
    /// <param name="part">Left, bottom, right and top, from -1 to 1.</param>
    public void Cut(Vector4 part)
    {
        Vector2 size = new(Width, Height), low = Vector2.Clamp((new Vector2(part.X, part.Y) + Vector2.One) / 2 * size, Vector2.Zero, size);
        var high = Vector2.Clamp((new Vector2(part.Z, part.W) + Vector2.One) / 2 * size + Vector2.One, Vector2.Zero, size);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)low.X, (int)low.Y, (int)high.X - (int)low.X, (int)high.Y - (int)low.Y);
    }

    public void Dispose()
    {
        Rlgl.UnloadTexture(Colour);
        Rlgl.UnloadTexture(Sway);
        if (flat != 0) Rlgl.UnloadFramebuffer(flat);
        Rlgl.UnloadFramebuffer(Frame);                // takes the depth with it
    }
}
