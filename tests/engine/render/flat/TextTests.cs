using System.Runtime.CompilerServices;
using System.Xml.Linq;
using Engine;
using Engine.Render;

namespace Tests.Render;

public sealed class TextTests : Paper
{
    float Width(string text) => Writer.Layout(text, Style).Size.X;

    [Theory]
    [InlineData("<color=#5F63AC>one</color> two", "one two")]
    [InlineData("<color=#5F63AC80>o<color=red>n</color>e</color> two", "one two")]
    [InlineData("[red]one[/] [#5F63AC]two[/]", "one two")]
    [InlineData("one<color=red>", "one")]             // never closed, or closed too often
    [InlineData("one</color>[/]</size>", "one")]
    [InlineData("<size=30>one</size> two", "one two")]
    [InlineData("<sprite name=coin-gold>12", "[@coin-gold]12")]
    [InlineData(@"one\ntwo", "one\ntwo")]
    [InlineData("one\r\ntwo", "one\ntwo")]
    public void Marks_take_no_room(string marked, string plain) =>
        Assert.Equal(Writer.Layout(plain, Style).Size, Writer.Layout(marked, Style).Size);

    [Theory]
    [InlineData("[x]")]
    [InlineData("[]")]
    [InlineData("<b>")]
    [InlineData("<color=nothing>")]
    [InlineData("<size=big>")]
    [InlineData("2 < 3 [")]
    public void What_is_no_mark_is_text(string text) => Assert.Equal(text.Sum(c => Width(c.ToString())), Width(text), 3f);

    [Theory]
    [InlineData("one two three", 1000, 1)]
    [InlineData("one two three", 120, 2)]
    [InlineData("one two three", 75, 3)]
    [InlineData("one\u00a0two", 75, 2)]               // as one word: cut where the line ends
    [InlineData("one \n two", 1000, 2)]
    [InlineData("", 100, 1)]
    [InlineData("弟子越多，名声越响", 130, 3)]           // breaks anywhere, but a comma never begins a line
    public void Lines_end_where_the_room_does(string text, float width, int lines)
    {
        var block = Writer.Layout(text, Style, width);
        Assert.Equal(lines, block.LineCount);
        Assert.InRange(block.Size.X, 0, width + 0.5f);
        Assert.Equal(lines * 30 * Style.Leading, block.Size.Y, 0.01f);
    }

    [Theory]
    [InlineData("Everybody starts by falling over it", "Everybody starts by falling over", "Everybody starts by")]
    [InlineData("Understanding it", "Understanding", "Understanding")]                // a word stays whole
    [InlineData("It teaches 7 lessons more", "It teaches 7 xxx", "7 lessons more")]    // a number goes along with what it counts
    [InlineData("one by one\nby", "one by one by one", "one by one")]                 // ends where it was told to
    public void The_last_line_is_no_forgotten_word(string text, string room, string first)
    {
        var block = Writer.Layout(text, Style, Width(room));
        Assert.Equal(2, block.LineCount);
        Assert.Equal(Width(first), block.Size.X, 1f);
    }

    [Fact]
    public void Large_letters_make_their_line_higher_and_no_other()
    {
        float high = Writer.Layout("one\n<size=60>two</size>\nthree", Style).Size.Y;
        Assert.Equal((30 + 60 + 30) * Style.Leading, high, 0.01f);
    }

    [Fact]
    public void Too_many_lines_end_in_dots()
    {
        const string text = "Every lantern draws new students from the valley";
        var cut = Writer.Layout(text, Style, 200, 2);
        Assert.Equal(2, cut.LineCount);
        Assert.InRange(cut.Size.X, 100, 200.5f);
        Assert.Equal(Writer.Layout(text, Style, 200).Size, Writer.Layout(text, Style, 200, 9).Size);
        Assert.Equal(Width("one"), Writer.Layout("one\n", Style, 200, 1).Size.X);   // nothing is missing here
    }

    [Theory]
    [InlineData("short", 300, 40, 1, 30)]
    [InlineData("one line that is too long for its place", 300, 40, 1, 17.5f)]
    [InlineData("three lines that are too long for their place, which is small", 200, 90, 3, 23.5f)]
    public void Text_shrinks_to_fit(string text, float width, float height, int lines, float size)
    {
        var block = Writer.Fit(text, Style, new(width, height), lines);
        Assert.InRange(block.TypeSize, size - 2, size + 2);
        Assert.InRange(block.LineCount, 1, lines);
        Assert.InRange(block.Size.X, 0, width + 0.5f);
        Assert.InRange(block.Size.Y, 0, height);
    }

    [Fact]
    public void A_number_that_always_changes_does_not_fill_the_memory()
    {
        var label = Writer.Layout("Students", Style);
        var first = Count(0);
        for (int i = 1; i < 10_000; i++)
        {
            Count(i);
            Assert.Same(label, Writer.Layout("Students", Style));     // what is in use stays
        }
        GC.Collect();
        Assert.False(first.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Count(int i) => new(Writer.Layout(i.ToString(), Style));
    }

    [Fact]
    public void The_fonts_have_every_letter_that_the_game_may_need()
    {
        string content = App.Surroundings.ContentFolder;
        string letters = string.Concat(Enumerable.Range(' ', 95).Concat(Enumerable.Range(0xA1, 95)).Select(c => (char)c))
            .Replace("\u00ad", "") + "ŒœŠšŽžŸŁłĀāĒēĪīŌōŪū‘’“”–—•…‰€←↑→↓×÷·−≤≥™春夏秋冬";
        foreach (var font in XDocument.Load(Path.Combine(content, "screens/theme.xml")).Descendants("font"))
        {
            var files = font.Attribute("files")!.Value.Split(' ').Select(f => Path.Combine(content, "fonts", f));
            var loaded = new Font(Canvas, files);
            Assert.Equal("", string.Concat(letters.Where(c => loaded.Find(c) == default)));
        }
    }
}
