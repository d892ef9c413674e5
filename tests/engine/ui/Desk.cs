using System.Numerics;
using Engine;

namespace Tests.Ui;

/// <summary>A game without a window, whose screens a test writes itself. Fonts, sprites, sounds and the theme are the real ones.</summary>
public sealed class Desk : IDisposable
{
    readonly App app;
    readonly string folder = Directory.CreateTempSubdirectory("screens").FullName;

    public Desk()
    {
        string content = new Surroundings().ContentFolder;
        foreach (string part in new[] { "fonts", "sounds", "sprites" })
            Directory.CreateSymbolicLink(Path.Combine(folder, part), Path.Combine(content, part));
        Directory.CreateDirectory(Path.Combine(folder, "screens"));
        Directory.CreateSymbolicLink(Path.Combine(folder, "screens/pieces"), Path.Combine(content, "screens/pieces"));
        File.Copy(Path.Combine(content, "screens/theme.xml"), Path.Combine(folder, "screens/theme.xml"));
        app = new(new() { ContentFolder = folder });
        App.Screen.Size = new(1080, 1920);            // a pixel for each unit, unless a test wants others
        Canvas = App.Interface.Canvases[1];
    }

    public Node Canvas { get; }

    public void Write(string name, string xml) => File.WriteAllText(Path.Combine(folder, "screens", name + ".xml"), xml);

    /// <summary>Puts up a screen, with its measures known.</summary>
    public Node Show(string xml)
    {
        string name = $"test{Canvas.Children.Count}";
        Write(name, $"<screen>{xml}</screen>");
        var node = App.Templates.Make("screens/" + name, Canvas);
        Frames(1);
        return node;
    }

    public void Frames(int count, float seconds = 1 / 32f)
    {
        for (int i = 0; i < count; i++) app.Frame(seconds);
    }

    public void Tap(string node) => Tap(Seen.Place(node));

    public void Tap(Vector2 at)
    {
        Point(at, true);
        Point(at, false);
    }

    public void Drag(Vector2 from, Vector2 to, int frames = 8)
    {
        for (int i = 0; i <= frames; i++) Point(Vector2.Lerp(from, to, i / (float)frames), true);
        Point(to, false);
    }

    public void Point(Vector2 at, bool down, float wheel = 0)
    {
        App.Pointer.Report(at, down, wheel);
        Frames(1);
    }

    public void Dispose()
    {
        app.Dispose();
        Directory.Delete(folder, true);
    }
}
