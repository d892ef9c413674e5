/*
 * Shows lines of text through a pool of Text nodes under one node on the last canvas. Each frame
 * has to call Begin, then Draw and Label in the order the lines shall appear, then End; labelCount
 * is the next free line meanwhile. A new Text is made only when a frame needs more lines than the
 * pool holds.
 */
using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;

namespace Kembrel;

/// <summary>Lines of text over everything, written anew in each frame, and a button below them.</summary>
sealed class MonitorOverlay
{
    const float High = 32;

    readonly Node node = new("Monitor", App.Interface.Canvases[^1]);
    readonly List<Text> lines = [];
    readonly TextStyle? style = App.Interface.Theme.Body is { } body
        ? body with { Size = 28, Colour = Colour.White, Line = Colour.Black, Outline = 4 }
        : null;
    readonly Text button;
    int labelCount;

    public MonitorOverlay(Action save)
    {
        var all = node.Add<Box>();
        (all.Width, all.Height) = (Length.Fill, Length.Fill);
        button = Line("save", 120);
        button.Node.Add<Button>().Add(save);
        button.Words = "save";
    }

    public void Begin() => labelCount = 0;

    public void Draw(string label, object? value, Colour? c = null) => Write(20, $"{label} {value}", c);

    /// <summary>A heading.</summary>
    public void Label(string label) => Write(5, label + ":", null);

    public void End()
    {
        Place(button, 20, labelCount);
        // Lines left over from a longer frame are emptied, not removed, so that a later one can
        // use them again.
        for (int i = labelCount; i < lines.Count; i++) lines[i].Words = "";
    }

    public void Remove() => node.Remove();

    void Write(float x, string words, Colour? colour)
    {
        if (labelCount == lines.Count) lines.Add(Line("line", 512));
        var line = lines[labelCount];
        (line.Words, line.Tint) = (words, colour);
        // The count goes up only after it has served as this line's place.
        Place(line, x, labelCount++);
    }

    Text Line(string name, float width)
    {
        var text = new Node(name, node).Add<Text>();
        text.Style = style;
        text.Box.Size = new(width, High);
        text.Box.At = new(0, 0);
        return text;
    }

    static void Place(Text text, float x, int line) => text.Box.Offset = new Vector2(x, -10 - High * line);
}
