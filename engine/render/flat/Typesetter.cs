namespace Engine.Render;

/// <summary>Puts letters and icons into lines. Works on the same lists again and again: only the finished block is new.</summary>
sealed class Typesetter(Pictures pictures, IReadOnlyDictionary<string, Colour> colours)
{
    const float IconSize = 1.22f;                     // in type sizes
    const float LeastEnd = 0.35f;                     // of a line, for the last of several: one short word there looks forgotten
    const int NoBreak = '\u00a0';

    readonly List<TextBlock.Piece> pieces = [];
    readonly List<TextBlock.Line> lines = [];
    readonly List<(int Lines, float Room)> paragraphs = [];
    readonly Stack<Colour> paints = new();
    readonly Stack<float> sizes = new();

    Font font = null!;
    float leading, width, room;                       // of the text, and of the paragraph
    int most;                                         // lines
    int start;                                        // first piece of the current line
    float x, top, tallest;
    int breakAt;                                      // the piece before which the line may end, or -1
    float breakX;                                     // the line's width if it does
    int loneAt;                                       // the same after a single letter, which would rather go along with the next word
    float loneX;
    int paragraph, firstLine;
    bool hasCut;                                      // a word of the paragraph, or its end
    bool isSettled;                                   // no paragraph wants another room

    /// <summary>Lays a text out in a width, in at most so many lines; where some is left out, "…" says so.</summary>
    /// <param name="nominal">The size on which sizes inside the text count; all shrink alike.</param>
    public TextBlock Set(string text, Font font, float size, float nominal, float leading, float width, int lineCount)
    {
        this.font = font;
        this.leading = leading;
        this.width = width + 0.5f;
        most = lineCount;
        paragraphs.Clear();
        do
        {
            top = 0;
            start = 0;
            paragraph = 0;
            pieces.Clear();
            lines.Clear();
            paints.Clear();
            sizes.Clear();
            isSettled = true;
            BeginParagraph(size);
            Fill(text, size, nominal);
            if (lines.Count < most) EndLine(pieces.Count, x);
            EndParagraph();
        }
        while (!isSettled);

        float widest = 0;
        foreach (var line in lines) widest = MathF.Max(widest, line.Width);
        return new(size, new(widest, top), [.. pieces], [.. lines]);
    }

    void BeginParagraph(float size)
    {
        room = paragraph < paragraphs.Count ? paragraphs[paragraph].Room : width;
        (firstLine, hasCut) = (lines.Count, false);
        BeginLine(size);
    }

    /// <summary>A forgotten word asks for less room, so that others come down to it. Where that does not help, all is as it was.</summary>
    void EndParagraph()
    {
        int count = lines.Count - firstLine;
        float wanted = room;
        if (paragraph == paragraphs.Count)
        {
            float all = 0, widest = 0;
            for (int i = firstLine; i < lines.Count; i++) (all, widest) = (all + lines[i].Width, MathF.Max(widest, lines[i].Width));
            if (count > 1 && lines[^1].Width < LeastEnd * widest) wanted = all / (count - 1 + LeastEnd);
            paragraphs.Add((count, wanted));
        }
        else if (hasCut || count != paragraphs[paragraph].Lines) paragraphs[paragraph] = (count, wanted = width);
        paragraph++;
        isSettled &= wanted == room;
    }

    void Fill(string text, float size, float nominal)
    {
        Glyph last = default;
        var marks = new Marks(text, colours);
        while (marks.Next())
        {
            float now = sizes.TryPeek(out float own) ? own : size;
            var before = last;
            last = default;
            switch (marks.Kind)
            {
                case Mark.Letter:
                    last = font.Find(marks.Letter);
                    if (before != default) x += font.Kern(before, last) * now;
                    if (!AddLetter(marks.Letter, last, now)) return;
                    break;
                case Mark.Icon:
                    if (!Add(new(default, pictures.Find("", marks.Icon.ToString()), x, now * IconSize, now, null))) return;
                    break;
                case Mark.Break:
                    EndLine(pieces.Count, x);
                    EndParagraph();
                    BeginParagraph(now);
                    break;
                case Mark.Size: sizes.Push(marks.Size * size / nominal); break;
                case Mark.EndSize: sizes.TryPop(out _); break;
                case Mark.Colour: paints.Push(marks.Colour); break;
                case Mark.EndColour: paints.TryPop(out _); break;
            }
        }
    }

    bool AddLetter(int letter, Glyph glyph, float size)
    {
        float width = font.Advance(glyph) * size;
        if (letter is ' ' or '\t' or NoBreak)
        {
            if (letter == NoBreak) { }
            else if (breakAt > start && pieces.Count - breakAt == 1) (loneAt, loneX) = (pieces.Count, x);
            else MayBreak();
            x += width;
            return true;
        }
        // Chinese breaks anywhere but before punctuation.
        if (letter >= 0x2E80 && letter is not ('，' or '。' or '：' or '！' or '？')) MayBreak();
        return Add(new(glyph, null, x, width, size, paints.TryPeek(out var paint) ? paint : null));
    }

    void MayBreak()
    {
        if (breakAt != pieces.Count) (breakAt, breakX) = (pieces.Count, x);
    }

    /// <summary>False when there is no room left.</summary>
    bool Add(TextBlock.Piece piece)
    {
        if (x + piece.Width > room && pieces.Count > start) piece = piece with { X = Wrap(piece.Size) };
        if (lines.Count >= most)
        {
            Shorten();
            return false;
        }
        tallest = pieces.Count == start ? piece.Size : MathF.Max(tallest, piece.Size);
        pieces.Add(piece);
        x = piece.X + piece.Width;
        return true;
    }

    /// <summary>Takes the last word to a new line; a word too long for any line is cut instead. Returns where the pen is.</summary>
    float Wrap(float size)
    {
        if (breakAt <= start) (breakAt, breakX, hasCut) = (pieces.Count, x, true);
        int from = breakAt;
        float shift = from < pieces.Count ? pieces[from].X : x, pen = x - shift;
        EndLine(from, breakX);
        int lone = loneAt;
        BeginLine(size);
        if (lone > from) (breakAt, breakX) = (lone, loneX - shift);
        for (int i = from; i < pieces.Count; i++)
        {
            pieces[i] = pieces[i] with { X = pieces[i].X - shift };
            tallest = MathF.Max(tallest, pieces[i].Size);
        }
        return x = pen;
    }

    void BeginLine(float size)
    {
        x = 0;
        tallest = size;
        breakAt = -1;
        breakX = 0;
        loneAt = -1;
    }

    void EndLine(int end, float width)
    {
        if (lines.Count >= most) return;
        float step = tallest * leading;
        lines.Add(new(end, width, top + (step + font.CapHeight * tallest) / 2));
        top += step;
        start = end;
    }

    /// <summary>Ends the last line with "…".</summary>
    void Shorten()
    {
        hasCut = true;
        var line = lines[^1];
        int first = lines.Count > 1 ? lines[^2].End : 0;
        pieces.RemoveRange(line.End, pieces.Count - line.End);
        var dots = font.Find('…');
        float size = pieces.Count > first ? pieces[^1].Size : tallest, width = font.Advance(dots) * size, end = line.Width;
        while (pieces.Count > first && end + width > room)
        {
            pieces.RemoveAt(pieces.Count - 1);
            end = pieces.Count > first ? pieces[^1].X + pieces[^1].Width : 0;
        }
        pieces.Add(new(dots, null, end, width, size, pieces.Count > first ? pieces[^1].Colour : null));
        lines[^1] = line with { End = pieces.Count, Width = end + width };
    }
}
