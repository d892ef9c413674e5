namespace Engine.Ui;

/// <summary>
/// Shows any number of things on a scroll and costs only what is seen: rows that leave the view come back with other things.
/// The last thing on the scroll is the pattern of a row, and stays hidden.
/// </summary>
public sealed class LongList : Component, IFrame
{
    const float Beyond = 160;                         // units around the view in which rows are ready before they are seen
    const float Guess = 100;                          // a row's height, before the first has been seen
    const int MostLayouts = 6;                        // in a row, until all rows in view have their heights

    sealed class Row(Node node)
    {
        public readonly Node Node = node;
        public readonly Box Box = node.Get<Box>()!;
        public int Number = -1;                       // of the thing that it shows
    }

    readonly List<Row> rows = [];
    Node pattern = null!;
    Resources.Part? source;                           // of the pattern
    Scroll? scroll;
    Box sheet = null!;                                // as high as all rows together
    Action<Node, int> write = null!;
    float[] heights = [], tops = [0];                 // of each row with the gap behind it; 0 until it has been seen
    float guess, width;
    int? sought;                                      // the row to which the list glides

    public int Count { get; private set; }

    /// <param name="things">Read whenever one of them comes into view.</param>
    /// <param name="show">Writes a thing into a row. The row may have shown another, so this says everything anew.</param>
    public void Show<T>(IReadOnlyList<T> things, Action<Node, T> show)
    {
        if (scroll == null) Prepare();
        (Count, sought) = (things.Count, null);
        Array.Resize(ref heights, Count);             // what was there before is the best guess
        tops = new float[Count + 1];
        write = (row, number) => show(row, things[number]);
        foreach (var row in rows)                     // each stays where it is: a finger may lie on it
            if (row.Number >= Count) row.Number = -1;
            else if (row.Number >= 0) write(row.Node, row.Number);
        Place();
        if (IsLive) Fill();
    }

    /// <summary>The row that shows a thing, while it is in view.</summary>
    public Node? Find(int number) => rows.Find(row => row.Number == number)?.Node;

    /// <summary>Glides there.</summary>
    public void BringIntoView(int number)
    {
        sought = number;
        scroll!.BringIntoView(Head + tops[number], tops[number + 1] - tops[number] - scroll.Box.Gap);
    }

    public void Frame()
    {
        if (scroll == null) return;
        if (pattern.Source != source) TakePattern();
        Fill();
    }

    protected override void OnEnable() => Frame();

    void Prepare()
    {
        scroll = Node.Get<Scroll>()!;
        TakePattern();
        sheet = new Node("rows", Node).Add<Box>();
        (sheet.Width, sheet.At) = (Length.Fill, new(0, 0));
    }

    /// <summary>Again whenever its file has been edited.</summary>
    void TakePattern()
    {
        foreach (var row in rows) row.Node.Remove();
        rows.Clear();
        guess = 0;
        pattern = Node.Children.Last(child => child.Source != null);
        pattern.Active = false;
        source = pattern.Source;
    }

    /// <summary>Where the first row begins, from the beginning of all that is on the scroll.</summary>
    float Head => (scroll!.Box.Size.Y - sheet.Size.Y) / 2 + Interface.Shift(sheet.Node).Y + scroll.Laid;

    void Fill()
    {
        for (int i = 0; i < MostLayouts; i++)
        {
            bool grown = Learn();
            if (grown) Place();
            if (!Assign() && !grown) return;
            App.Interface.Layout();
        }
    }

    /// <summary>Looks how high the rows in view have become. The view stays where it is when that was above it.</summary>
    bool Learn()
    {
        bool news = false;
        if (width != sheet.Size.X)
        {
            width = sheet.Size.X;                     // words break elsewhere now
            Array.Clear(heights);
            (guess, news) = (0, true);
        }
        float gap = scroll!.Box.Gap, seen = scroll.Offset - Head;
        foreach (var row in rows)
        {
            if (row.Number < 0 || row.Box.Size.Y == 0) continue;
            float height = row.Box.Size.Y + gap, before = tops[row.Number + 1] - tops[row.Number];
            if (heights[row.Number] == height) continue;
            if (guess == 0) guess = height;
            else if (tops[row.Number] < seen) scroll.Shift(height - before);
            (heights[row.Number], news) = (height, true);
        }
        return news;
    }

    void Place()
    {
        float usual = guess > 0 ? guess : Guess;
        for (int i = 0; i < Count; i++) tops[i + 1] = tops[i] + (heights[i] > 0 ? heights[i] : usual);
        sheet.Height = MathF.Max(0, tops[Count] - scroll!.Box.Gap);
        foreach (var row in rows)
            if (row.Number >= 0) row.Box.Offset = new(0, -tops[row.Number]);
        if (sought is { } number && scroll.IsGliding) BringIntoView(number);
    }

    /// <summary>Gives each thing in view a row: one that shows it, one that is out of view, or a new one.</summary>
    bool Assign()
    {
        float from = scroll!.Offset - Head - Beyond, to = from + scroll.Box.Size.Y + 2 * Beyond;
        int first = Array.BinarySearch(tops, from), next = first = Math.Max(0, first < 0 ? ~first - 1 : first);
        while (next < Count && tops[next] < to) next++;

        bool news = false;
        foreach (var row in rows)
            if (row.Number < first || row.Number >= next) row.Number = -1;
        for (int number = first; number < next; number++)
        {
            if (IsShown(number)) continue;
            news = true;
            var row = Spare();
            row.Number = number;
            row.Box.Offset = new(0, -tops[number]);
            row.Node.Active = true;
            write(row.Node, number);
        }
        foreach (var row in rows)
            if (row.Number < 0) row.Node.Active = false;
        return news;
    }

    bool IsShown(int number)
    {
        foreach (var row in rows)
            if (row.Number == number) return true;
        return false;
    }

    Row Spare()
    {
        foreach (var row in rows)
            if (row.Number < 0) return row;
        var made = new Row(pattern.Copy(sheet.Node));
        made.Box.At = new(0, 0);
        rows.Add(made);
        return made;
    }
}
