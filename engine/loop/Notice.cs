using System.Numerics;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>
/// A few words in an open window, for a game that cannot begin. It needs no file: if there is a font it is used, else the plain letters
/// that every window has.
/// </summary>
public sealed class Notice
{
    static readonly Color night = new(23, 14, 36), paper = new(255, 243, 216), lacquer = new(194, 51, 31), brass = new(255, 198, 74);

    const int LetterSize = 48, LastLatin = 0x250;

    readonly Font font = GetFontDefault();
    readonly float spacing = 0.05f;                   // in sizes of the letters
    readonly string words;

    public Notice(string words)
    {
        this.words = words;
        SetTargetFPS(30);
        Rlgl.DisableBackfaceCulling();                // the world's picture has turned it round
        string fonts = Path.Combine(App.Surroundings.ContentFolder, "fonts");
        if (!Directory.Exists(fonts)) return;
        if (Directory.GetFiles(fonts, "*.ttf").Order().FirstOrDefault(file => Render.Font.IsWhole(File.ReadAllBytes(file))) is not { } file) return;
        int[] letters = [.. Enumerable.Range(' ', LastLatin - ' ')];  // a folder may be called Zoë; others are shown as question marks
        font = LoadFontEx(file, LetterSize, letters, letters.Length);
        spacing = 0;
        SetTextureFilter(font.Texture, TextureFilter.Bilinear);
    }

    /// <summary>One frame; false when the player has closed the window.</summary>
    public bool Step()
    {
        if (WindowShouldClose()) return false;
        BeginDrawing();
        ClearBackground(night);
        float width = GetScreenWidth(), size = MathF.Max(20, width / 24), top = GetScreenHeight() * 0.42f;
        Lantern(new(width / 2, top - size * 3.5f), size * 1.6f);
        foreach (string line in Lines(width * 0.8f, size))
        {
            DrawTextEx(font, line, new((width - Measure(line, size)) / 2, top), size, size * spacing, paper);
            top += size * 1.4f;
        }
        EndDrawing();
        return true;
    }

    List<string> Lines(float room, float size)
    {
        var lines = new List<string> { "" };
        foreach (string word in words.Split(' '))
            if (lines[^1] == "") lines[^1] = word;
            else if (Measure($"{lines[^1]} {word}", size) <= room) lines[^1] += " " + word;
            else lines.Add(word);
        return lines;
    }

    float Measure(string text, float size) => MeasureTextEx(font, text, size, size * spacing).X;

    static void Lantern(Vector2 middle, float size)
    {
        var (x, y) = ((int)middle.X, (int)middle.Y);
        DrawLineEx(middle with { Y = 0 }, middle with { Y = y + size * 1.5f }, size / 16, brass);
        DrawEllipse(x, y, size, size * 0.8f, lacquer);
        DrawEllipseLines(x, y, size * 0.5f, size * 0.8f, brass);
        foreach (float end in (float[])[-0.86f, 0.7f])
            DrawRectangleV(new(x - size * 0.4f, y + size * end), new(size * 0.8f, size * 0.16f), brass);
    }
}
