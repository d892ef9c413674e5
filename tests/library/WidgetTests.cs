using System.Numerics;
using Engine;
using Engine.Ui;
using Kembrel;
using Tests.Ui;

namespace Tests.Library;

public sealed class WidgetTests : IDisposable
{
    readonly Desk desk = new();

    public void Dispose() => desk.Dispose();

    T Make<T>(string name, Node? parent = null) where T : Component, new() => new Node(name, parent ?? desk.Canvas).Add<T>();

    [Fact]
    public void A_tab_shows_its_panel_and_hides_the_last_one()
    {
        var strip = new Node("strip", desk.Canvas);
        var items = Enumerable.Range(0, 3).Select(i => Make<DTabsItem>($"tab{i}", strip)).ToArray();
        foreach (var item in items) (item.pActive, item.pUnActive) = (new Node("on", item.Node), new Node("off", item.Node));
        var panels = new[] { new Node("first", desk.Canvas), new Node("second", desk.Canvas) };
        var news = new List<(int, int)>();
        var tabs = strip.Add<DTabs>();
        (tabs.panels, tabs.defaultSelection) = ([.. panels], 0);
        tabs.OnSelectionChanged += (from, to) => news.Add((from, to));
        desk.Frames(1);
        Check(0);

        items[1].Invoke();
        Check(1);
        panels[1].Active = false;
        tabs.Select(1);                               // again: no news, but it is there again
        Check(1);
        items[2].Invoke();                            // has no panel
        Check(2);
        tabs.Select(-1);
        Assert.Throws<ArgumentOutOfRangeException>(() => tabs.Select(3));
        Check(2);
        Assert.Equal([(-1, 0), (0, 1), (1, 2)], news);

        void Check(int chosen)
        {
            Assert.Equal(chosen, tabs.selectedTabIndex);
            Assert.Equal(Enumerable.Range(0, 3).Select(i => (i == chosen, i != chosen)), items.Select(i => (i.pActive!.Active, i.pUnActive!.Active)));
            Assert.Equal(Enumerable.Range(0, 2).Select(i => i == chosen), panels.Select(panel => panel.Active));
        }
    }

    [Theory]
    [InlineData(0, 5, 20, "1", "5", "20", 0.25f)]
    [InlineData(8, 30, 20, "9", "30", "20", 1)]
    [InlineData(2, 0.5f, 0, "3", "0.5", "0", 0)]
    public void A_score_bar_shows_how_far_the_next_level_is(uint level, float score, float needed, string shown, string points, string of, float full)
    {
        var bar = Make<DScoreBar>("bar");
        desk.Frames(1);                               // whatever is missing is passed over
        (bar.aLevel, bar.aScore, bar.aScoreRequirement, bar.scoreProgress) = (Make<Text>("a"), Make<Text>("b"), Make<Text>("c"), Make<Bar>("d"));
        (bar.level, bar.score, bar.scoreRequirement) = (level, score, needed);
        desk.Frames(1);
        Assert.Equal((shown, points, of, full), (bar.aLevel.Words, bar.aScore.Words, bar.aScoreRequirement.Words, bar.scoreProgress.Value));
    }
}
