using System.Numerics;

namespace Engine.Render;

/// <summary>
/// Lays out and draws text; see <see cref="Marks"/> for colours and icons inside it. Laying out needs no window.
/// Layouts are kept while they are in use, so a text costs only its rectangles from the second frame on.
/// </summary>
public sealed class Writer(Canvas canvas, Pictures pictures, IReadOnlyDictionary<string, Colour> colours)
{
    readonly record struct Key(string Text, Font Font, float Size, float Leading, Vector2 Room, int Lines, bool Fits);

    const float Smallest = 0.5f;                      // how far a text may shrink to fit
    const float Readable = 11, MostGrown = 1.4f;      // pixels that letters should measure, and how far they grow for that in a small window

    readonly Typesetter typesetter = new(pictures, colours);
    readonly Recent<Key, TextBlock> kept = new(1000);

    /// <summary>Without a width the text ends its lines only where it says so: its size is then what it would like to have.</summary>
    public TextBlock Layout(string text, TextStyle style, float width = float.PositiveInfinity, int lines = int.MaxValue)
    {
        float size = Size(style);
        var key = new Key(text, style.Font, size, style.Leading, new(width, 0), lines, false);
        return kept.TryGet(key, out var block) ? block : kept.Keep(key, Set(text, style, size, width, lines));
    }

    /// <summary>In letters as much smaller as it takes to find room, in one line or more.</summary>
    public TextBlock Fit(string text, TextStyle style, Vector2 room, int lines = 1)
    {
        float wanted = Size(style);
        var key = new Key(text, style.Font, wanted, style.Leading, room, lines, true);
        if (kept.TryGet(key, out var block)) return block;
        for (float size = wanted; ; size -= 0.5f)
        {
            bool last = size <= style.Size * Smallest;
            bool cuts = last || lines == 1;           // smaller letters do not help a text that begins new lines by itself
            block = Set(text, style, size, lines == 1 && !last ? float.PositiveInfinity : room.X, cuts ? lines : int.MaxValue);
            if (last || (block.Size.X <= room.X + 0.5f && block.LineCount <= lines && (lines == 1 || block.Size.Y <= room.Y + 0.5f))) break;
        }
        return kept.Keep(key, block);
    }

    float Size(TextStyle style)
    {
        float units = canvas.Size.X / App.Screen.Size.X;              // for a pixel
        return Math.Clamp(Readable * units, style.Size, style.Size * MostGrown);
    }

    TextBlock Set(string text, TextStyle style, float size, float width, int lines) =>
        typesetter.Set(text, style.Font, size, style.Size, style.Leading, width, lines);

    /// <summary>Draws the block into the rectangle: 0 = left or top, 0.5 = in the middle, 1 = right or bottom.</summary>
    public void Draw(TextBlock block, TextStyle style, Rect box, float alignX = 0, float alignY = 0.5f, Colour? tint = null)
    {
        float scale = canvas.Scale;
        float shadow = style.Shadow > 0 ? MathF.Max(1, canvas.Round(style.Shadow * scale)) : 0;
        float outline = style.Outline > 0 ? MathF.Max(1, style.Outline * canvas.Rest) : 0;
        var place = new Place(block, style.Font, box, alignX, box.Y + (box.Height - block.Size.Y) * alignY);
        // All outlines lie below all letters, or neighbours would cover each other. Outlines fade first: they shine through.
        float alpha = canvas.Alpha;
        canvas.Alpha *= alpha;
        if (shadow > 0) Letters(place, outline, shadow, style.Line, style.Line, false);
        if (outline > 0) Letters(place, outline, 0, style.Line, style.Line, false);
        canvas.Alpha = alpha;
        Letters(place, 0, 0, tint ?? style.Colour, tint ?? style.Foot ?? style.Colour, true);
    }

    readonly record struct Place(TextBlock Block, Font Font, Rect Box, float AlignX, float Top);

    void Letters(in Place place, float outline, float down, Colour head, Colour foot, bool isFace)
    {
        var (block, font) = (place.Block, place.Font);
        float scale = canvas.Scale;
        int i = 0;
        foreach (var line in block.Lines)
        {
            float left = place.Box.X + (place.Box.Width - line.Width) * place.AlignX, baseline = place.Top + line.Baseline;
            float y = canvas.Round(canvas.ToPixels(new(0, baseline)).Y) + down;
            for (; i < line.End; i++)
            {
                ref readonly var piece = ref block.Pieces[i];
                if (piece.Icon != null)
                {
                    float middle = baseline - font.CapHeight * piece.Size / 2;
                    if (isFace) pictures.Icon(piece.Icon, new(left + piece.X, middle - piece.Width / 2, piece.Width, piece.Width));
                    continue;
                }
                float size = piece.Size * scale, drawnSize = piece.Size * canvas.Rest, grown = size / drawnSize;
                float x = canvas.ToPixels(new(left + piece.X, 0)).X;
                int quarters = (int)MathF.Floor(x * 4 + 0.5f);   // small letters stand on quarters of a pixel: even gaps
                if (size > 40) quarters = (quarters + 2) / 4 * 4;
                if (canvas.IsMoving) quarters = 0;
                var g = font.Draw(piece.Glyph, drawnSize, quarters & 3, outline);
                if (g.Sprite.Width == 0) continue;
                var (a, b) = isFace && piece.Colour is { } own ? (own, own) : (head, foot);
                // The colour runs over the height of the capitals, whatever the height of this letter.
                float caps = font.CapHeight * drawnSize;
                (a, b) = (Colour.Mix(a, b, 1 + g.Top / caps), Colour.Mix(a, b, 1 + (g.Top + g.Sprite.Height) / caps));
                if (canvas.IsMoving)
                    canvas.Draw(new(g.Sprite.X, g.Sprite.Y, g.Sprite.Width, g.Sprite.Height),
                        new(x + g.Left * grown, y + g.Top * grown, g.Sprite.Width * grown, g.Sprite.Height * grown), a, b);
                else
                    canvas.Draw(g.Sprite, (quarters >> 2) + g.Left, y + g.Top, a, b);
            }
        }
    }
}
