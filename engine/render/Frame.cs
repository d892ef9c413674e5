using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// What the window will show. Everything is drawn into it upside down, because that is how windows keep their rows: so the last step of
/// a frame is a plain copy. Whatever has a front therefore turns its back to the camera, as OpenGL sees it.
/// </summary>
sealed class Frame
{
    const int Front = 0;                              // as raylib numbers the sides of a face

    public Frame() => Rlgl.SetCullFace(Front);

    public Target Picture { get; private set; } = null!;

    /// <summary>What is drawn from now on lands here.</summary>
    public void Begin()
    {
        var (width, height) = ((int)App.Screen.Size.X, (int)App.Screen.Size.Y);
        if (Picture?.Width != width || Picture.Height != height)
        {
            Picture?.Dispose();
            Picture = new(width, height, depth: false);
        }
        Picture.Begin();
    }

    /// <summary>While the window is dragged to another size, the picture is stretched.</summary>
    public void Show() => Gl.Show(Picture, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
}
