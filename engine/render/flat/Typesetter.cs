namespace Engine.Render;

/// <summary>Puts letters and icons into lines. Works on the same lists again and again: only the finished block is new.</summary>
sealed class Typesetter(Pictures pictures, IReadOnlyDictionary<string, Colour> colours)
{
    /// <summary>Where a line may end: before which piece, and how wide it is then.</summary>
    readonly record struct End(int At, float Width)
    {
        public static readonly End None = new(-1, 0);
    }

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
    End end;                                          // behind the last whole word
    End loneEnd;                                      // behind a single letter, which would rather go along with the next word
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
            else if (end.At > start && pieces.Count - end.At == 1) loneEnd = new(pieces.Count, x);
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
        if (end.At != pieces.Count) end = new(pieces.Count, x);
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
        if (end.At <= start)
        {
            end = new(pieces.Count, x);
            hasCut = true;
        }
        int from = end.At;
        float shift = from < pieces.Count ? pieces[from].X : x, pen = x - shift;
        EndLine(from, end.Width);
        var lone = loneEnd;
        BeginLine(size);
        if (lone.At > from) end = lone with { Width = lone.Width - shift };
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
        end = End.None;
        loneEnd = End.None;
    }

    void EndLine(int next, float width)
    {
        if (lines.Count >= most) return;
        float step = tallest * leading;
        lines.Add(new(next, width, top + (step + font.CapHeight * tallest) / 2));
        top += step;
        start = next;
    }

    /// <summary>Ends the last line with "…".</summary>
    void Shorten()
    {
        hasCut = true;
        var line = lines[^1];
        int first = lines.Count > 1 ? lines[^2].End : 0;
        pieces.RemoveRange(line.End, pieces.Count - line.End);
        var dots = font.Find('…');
        float size = pieces.Count > first ? pieces[^1].Size : tallest, width = font.Advance(dots) * size, pen = line.Width;
        while (pieces.Count > first && pen + width > room)
        {
            pieces.RemoveAt(pieces.Count - 1);
            pen = pieces.Count > first ? pieces[^1].X + pieces[^1].Width : 0;
        }
        pieces.Add(new(dots, null, pen, width, size, pieces.Count > first ? pieces[^1].Colour : null));
        lines[^1] = line with { End = pieces.Count, Width = pen + width };
    }
}
