using Engine;
using Engine.Render;

namespace Tests.Render;

/// <summary>Text and pictures in a game without a window.</summary>
public abstract class Paper : IDisposable
{
    readonly App app = new();
    protected readonly Canvas Canvas = new();
    protected readonly Pictures Pictures;
    protected readonly Writer Writer;
    protected readonly Font Font;
    protected readonly TextStyle Style;

    protected Paper()
    {
        App.Screen.Size = new(1080, 1920);
        string content = App.Surroundings.ContentFolder;
        Pictures = new(Canvas, Path.Combine(content, "sprites"));
        Writer = new(Canvas, Pictures, new Dictionary<string, Colour> { ["red"] = new(200, 0, 0) });
        Font = new(Canvas, Path.Combine(content, "fonts/Asap-SemiBold.ttf"), Path.Combine(content, "fonts/NotoSansSC-Bold.ttf"));
        Style = new(Font, 30);
    }

    public void Dispose() => app.Dispose();
}
