using System.Numerics;
using Engine;
using Engine.Ui;

namespace Tests.Ui;

public sealed class ListTests : IDisposable
{
    readonly Desk desk = new();
    readonly List<string> tapped = [];
    int written;

    public void Dispose() => desk.Dispose();

    /// <summary>Names on rows of 100 to 140 units, 10 apart, in a list of 600 below a heading.</summary>
    LongList Show(int count)
    {
        var screen = desk.Show("""
            <scroll id="names" is="LongList" w="fill" h="600" at="top" gap="10">
              <stack h="50"/>
              <button id="row" w="fill"><stack id="inner" w="10"/><text id="name"/></button>
            </scroll>
            """);
        var list = screen.Get<LongList>()!;
        list.Show([.. Enumerable.Range(0, count)], Write);
        return list;
    }

    void Write(Node row, int number)
    {
        written++;
        row.Find<Text>("name").Words = $"{number}";
        row.Find<Box>("inner").Height = 100 + number % 3 * 20;
        row.Get<Button>()!.RemoveAll();
        row.Get<Button>()!.Add(() => tapped.Add($"{number}"));
    }

    /// <summary>Names and places of the rows that one sees, from top to foot.</summary>
    List<(int Name, float Top, float Bottom)> Seen(LongList list) =>
        [.. list.Node.Find("rows")!.Children.Where(row => row.IsLive)
            .Select(row => (Name: int.Parse(row.Find<Text>("name").Words), row.Get<Box>()!.Place))
            .Where(row => row.Place.Bottom > 0 && row.Place.Y < 600).OrderBy(row => row.Place.Y)
            .Select(row => (row.Name, row.Place.Y, row.Place.Bottom))];

    [Fact]
    public void A_long_list_makes_only_what_is_seen_and_looks_whole_wherever_it_is()
    {
        var list = Show(5000);
        var scroll = list.Node.Get<Scroll>()!;
        desk.Frames(1);
        Assert.InRange(written, 5, 12);
        Assert.Equal(60, Seen(list)[0].Top);

        var random = new Random(4);
        for (int i = 0; i < 60; i++)
        {
            if (i % 10 == 0) scroll.Position = random.NextSingle();
            else desk.Point(new(500, 300), false, random.Next(-9, 10));
            desk.Frames(3);
            var seen = Seen(list);
            Assert.True(seen[0].Top <= (seen[0].Name == 0 ? 60 : 10) && seen[^1].Bottom >= 590, $"a gap at {scroll.Offset}");
            for (int k = 1; k < seen.Count; k++)
                Assert.Equal((seen[k - 1].Name + 1, seen[k - 1].Bottom + 10), (seen[k].Name, MathF.Round(seen[k].Top)));
        }
        Assert.InRange(list.Node.Find("rows")!.Children.Count, 5, 14);

        list.BringIntoView(4999);
        desk.Frames(100);
        Assert.Equal((4999, 600), (Seen(list)[^1].Name, MathF.Round(Seen(list)[^1].Bottom)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(120)]
    [InlineData(499)]
    public void What_is_brought_into_view_can_be_tapped(int number)
    {
        var list = Show(500);
        list.BringIntoView(250);
        desk.Frames(100);
        list.BringIntoView(number);
        desk.Frames(100);
        Assert.InRange(list.Find(number)!.Get<Box>()!.Place.Centre.Y, 0, 600);
        desk.Tap(list.Find(number)!.Get<Box>()!.Place.Centre);
        Assert.Equal([$"{number}"], tapped);
    }

    [Fact]
    public void A_list_that_rests_takes_no_memory_and_follows_its_things()
    {
        var list = Show(100);
        desk.Frames(50);
        Assert.Equal(0, Memory.TakenBy(() => desk.Frames(100)));

        list.Show([7, 8], Write);
        desk.Frames(1);
        Assert.Equal([7, 8], Seen(list).Select(row => row.Name));
        list.Show<int>([], Write);
        desk.Frames(1);
        Assert.Empty(Seen(list));
    }

    [Fact]
    public void A_finger_stops_a_flying_list_and_taps_nothing()
    {
        var list = Show(500);
        var scroll = list.Node.Get<Scroll>()!;
        desk.Drag(new(500, 500), new(500, 100), 4);
        desk.Frames(3);
        desk.Tap(new Vector2(500, 300));
        float stopped = scroll.Offset;
        desk.Frames(20);
        Assert.Equal(stopped, scroll.Offset);
        Assert.Empty(tapped);
        desk.Tap(new Vector2(500, 300));
        Assert.Single(tapped);
    }

    [Fact]
    public void A_page_brings_what_lies_in_it_into_view()
    {
        var page = desk.Show("""
            <scroll w="fill" h="600" at="top"><stack h="900"/><col pad="40"><button id="it" size="200 100"/></col><stack h="900"/></scroll>
            """);
        page.Get<Scroll>()!.BringIntoView(page.FindDeep("it")!);
        desk.Frames(60);
        var place = page.FindDeep<Box>("it").Place;
        Assert.True(place.Y >= 0 && place.Bottom <= 600);
        float offset = page.Get<Scroll>()!.Offset;
        page.Get<Scroll>()!.BringIntoView(page.FindDeep("it")!);      // it is there already
        desk.Frames(60);
        Assert.Equal(offset, page.Get<Scroll>()!.Offset);
    }
}
