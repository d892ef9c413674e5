using System.Numerics;

namespace Engine.Render;

/// <summary>
/// Lays out and draws text with marks inside:
///   [gold]...[/]   a colour by name, or [#ff8800]...[/]
///   [@honour]      an icon as high as the line
/// Laying out needs no window. Layouts are kept, so a text costs only its quads from the second frame on.
/// </summary>
public sealed class Writer(Canvas canvas, Pictures pictures, IReadOnlyDictionary<string, Colour> colours)
{
    readonly record struct Key(string Text, Font Font, float Size, float Leading, float Width);

    readonly Dictionary<Key, TextBlock> kept = [];

    /// <summary>Without a width the text keeps to one line, so its size is what it would like to have.</summary>
    public TextBlock Layout(string text, TextStyle style, float width = float.PositiveInfinity) =>
        Layout(text, style, style.Size, width);

    /// <summary>On one line, in smaller letters if it has to.</summary>
    public TextBlock Fit(string text, TextStyle style, Vector2 room)
    {
        var block = Layout(text, style);
        float shrink = MathF.Min(room.X / block.Size.X, 1);
        return shrink == 1 ? block : Layout(text, style, MathF.Floor(style.Size * shrink * 2) / 2, float.PositiveInfinity);
    }

    TextBlock Layout(string text, TextStyle style, float size, float width)
    {
        var key = new Key(text, style.Font, size, style.Leading, width);
        if (kept.TryGetValue(key, out var block)) return block;
        if (kept.Count > 5000) kept.Clear();
        var pieces = new List<TextBlock.Piece>();
        var widths = new List<float>();
        var colour = new Stack<Colour>();
        float x = 0, breakX = 0;
        int line = 0, breakAt = -1;                   // index of the first piece after the last possible break
        for (int i = 0; i < text.Length; i++)
        {
            TextBlock.Piece piece;
            if (text[i] == '\n') { EndLine(x); continue; }
            if (text[i] == '[' && text.IndexOf(']', i) is > 0 and var close)
            {
                string mark = text[(i + 1)..close];
                i = close;
                if (mark == "/") { colour.Pop(); continue; }
                if (mark[0] != '@') { colour.Push(Colour.Parse(mark, colours)); continue; }
                piece = new(default, mark[1..], x, line, size * 1.22f, null);
            }
            else
            {
                int c = char.ConvertToUtf32(text, i);
                if (char.IsHighSurrogate(text[i])) i++;
                var glyph = style.Font.Find(c);
                var next = i + 1 < text.Length && text[i + 1] != '[' ? style.Font.Find(text[i + 1]) : default;
                piece = new(glyph, null, x, line, style.Font.Advance(glyph, next) * size, colour.TryPeek(out var top) ? top : null);
                if (c >= 0x2E80 && c is not ('，' or '。' or '：')) (breakAt, breakX) = (pieces.Count, x);   // Chinese breaks anywhere
                if (c == ' ') { x += piece.Width; (breakAt, breakX) = (pieces.Count, x); continue; }
            }
            if (x + piece.Width > width + 0.5f && breakAt > 0 && pieces.Count > 0)
            {
                int from = breakAt;
                float shift = breakX;
                EndLine(pieces[from - 1].X + pieces[from - 1].Width);
                for (int k = from; k < pieces.Count; k++) pieces[k] = pieces[k] with { X = pieces[k].X - shift, Line = line };
                x = pieces.Count > from ? pieces[^1].X + pieces[^1].Width : 0;
                piece = piece with { X = x, Line = line };
            }
            pieces.Add(piece);
            x += piece.Width;
        }
        widths.Add(x);
        return kept[key] = new(size, style.Leading, [.. pieces], [.. widths]);

        void EndLine(float end) { widths.Add(end); line++; (x, breakAt, breakX) = (0, -1, 0); }
    }

    /// <summary>Draws the block into the rectangle: 0 = left or top, 0.5 = in the middle, 1 = right or bottom.</summary>
    public void Draw(TextBlock block, TextStyle style, Rect box, float alignX = 0, float alignY = 0.5f, Colour? tint = null)
    {
        float scale = canvas.Scale, size = block.TypeSize * scale, caps = style.Font.CapHeight * size;
        float top = box.Y + (box.Height - block.Size.Y) * alignY + (block.Step + style.Font.CapHeight * block.TypeSize) / 2;
        float shadow = style.Shadow > 0 ? MathF.Max(1, MathF.Round(style.Shadow * scale)) : 0;
        float outline = style.Outline > 0 ? MathF.Max(1, style.Outline * scale) : 0;
        if (shadow > 0) Pass(outline, shadow, style.Line, style.Line);
        if (outline > 0) Pass(outline, 0, style.Line, style.Line);
        Pass(0, 0, tint ?? style.Colour, tint ?? style.Foot ?? style.Colour);

        void Pass(float outline, float down, Colour upper, Colour lower)
        {
            bool fill = outline == 0 && down == 0;
            foreach (var p in block.Pieces)
            {
                float x = (box.X + (box.Width - block.LineWidths[p.Line]) * alignX + p.X) * scale;
                float y = MathF.Round((top + p.Line * block.Step) * scale) + down;
                if (p.Icon != null)
                {
                    float middle = (y - caps / 2) / scale;
                    if (fill) pictures.Icon(p.Icon, new(x / scale, middle - p.Width / 2, p.Width, p.Width));
                    continue;
                }
                int quarters = (int)MathF.Floor(x * 4 + 0.5f);   // small letters stand on quarters of a pixel: even gaps
                if (size > 40) quarters = (quarters + 2) / 4 * 4;
                var g = style.Font.Draw(p.Glyph, size, quarters & 3, outline);
                if (g.Sprite.Width == 0) continue;
                var (a, b) = fill && p.Colour is { } own ? (own, own) : (upper, lower);
                // The colour runs over the height of the capitals, whatever the height of this letter.
                canvas.Draw(g.Sprite, (quarters >> 2) + g.Left, y + g.Top,
                    Colour.Mix(a, b, 1 + g.Top / caps), Colour.Mix(a, b, 1 + (g.Top + g.Sprite.Height) / caps));
            }
        }
    }
}
