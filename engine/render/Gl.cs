using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Render;

/// <summary>What we need of OpenGL and Raylib-cs does not offer.</summary>
static unsafe class Gl
{
    const uint Texture2D = 0xDE1, Rgba = 0x1908, Bgra = 0x80E1, Byte = 0x1401, ReadFrame = 0x8CA8, DrawFrame = 0x8CA9;
    const int Colours = 0x4000;

    static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> texImage2D =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find("glTexImage2D");
    static readonly delegate* unmanaged<int, int, int, int, uint, uint, void*, void> readPixels =
        (delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)Find("glReadPixels");

    static readonly delegate* unmanaged<void> flush = (delegate* unmanaged<void>)Find("glFlush");

    static nint Find(string call)
    {
        foreach (string library in (string[])["opengl32", "libGL.so.1", "/System/Library/Frameworks/OpenGL.framework/OpenGL"])
            if (NativeLibrary.TryLoad(library, out nint handle) && NativeLibrary.TryGetExport(handle, call, out nint at)) return at;
        return 0;
    }

    /// <summary>
    /// An empty texture that keeps its pixels like the window, blue first. Then a copy to the window is a plain copy, and Mesa's renderer
    /// without a graphics card lays rectangles into it several times as fast as into any other.
    /// </summary>
    public static uint LoadTexture(int width, int height)
    {
        uint id = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.EnableTexture(id);
        if (texImage2D != null) texImage2D(Texture2D, 0, (int)Rgba, width, height, 0, Bgra, Byte, null);
        Rlgl.DisableTexture();
        return id;
    }

    /// <summary>
    /// Has everything begun that was asked for so far. Without a graphics card Mesa otherwise collects triangles until something else needs the
    /// picture, and its other threads have nothing to do meanwhile.
    /// </summary>
    public static void Flush()
    {
        if (flush != null) flush();
    }

    /// <summary>Copies the colours of a frame buffer to the window, which thereby turns them upside down.</summary>
    public static void Show(Target target, int width, int height)
    {
        Rlgl.BindFramebuffer(ReadFrame, target.Frame);
        Rlgl.BindFramebuffer(DrawFrame, 0);
        Blit(0, 0, target.Width, target.Height, 0, height, width, 0, Colours);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>
    /// Copies into part of a picture what lies there in another one, or so many pixels farther on. Without a graphics card that costs a
    /// twentieth of drawing it.
    /// </summary>
    public static void Copy(Target from, Target to, Rect part, int right = 0, int up = 0)
    {
        var (left, low, end, high) = ((int)part.X, (int)part.Y, (int)part.Right, (int)part.Bottom);
        Rlgl.BindFramebuffer(ReadFrame, from.Frame);
        Rlgl.BindFramebuffer(DrawFrame, to.Frame);
        Blit(left + right, low + up, end + right, high + up, left, low, end, high, Colours);
    }

    /// <summary>Fetches part of a picture, row by row, blue first. False if it cannot be had.</summary>
    public static bool Read(Target from, Rect part, Span<uint> pixels)
    {
        if (readPixels == null) return false;
        Rlgl.EnableFramebuffer(from.Frame);
        fixed (uint* p = pixels) readPixels((int)part.X, (int)part.Y, (int)part.Width, (int)part.Height, Bgra, Byte, p);
        return true;
    }

    [DllImport("raylib", EntryPoint = "rlBlitFramebuffer")]      // Raylib-cs declares it without its parameters
    static extern void Blit(int left, int low, int right, int high, int toLeft, int toLow, int toRight, int toHigh, int what);
}
