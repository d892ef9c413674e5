using System.Numerics;
using Engine;
using Engine.Ui;
using Kembrel;
using Tests.Ui;

namespace Tests.Library;

public sealed class WidgetTests : IDisposable
{
    readonly Desk desk = new();

    public WidgetTests() => CSP.LazyInst.Clock = () => 0;            // no pass is ever short of time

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
            Assert.Equal(Enumerable.Range(0, 3).Select(i => (i == chosen, i != chosen)),
                items.Select(i => (i.pActive!.Active, i.pUnActive!.Active)));
            Assert.Equal(Enumerable.Range(0, 2).Select(i => i == chosen), panels.Select(panel => panel.Active));
        }
    }

    /// <summary>How far the player drags the pages, where they rest then, and which tab is chosen.</summary>
    [Theory]
    [InlineData(-450, 1, 1)]
    [InlineData(-250, 0, 0)]
    public void Two_pages_come_to_rest_and_their_tabs_follow(float drag, float rest, int tab)
    {
        var pages = desk.Show("<scroll flow='row' size='600 400'><stack size='600 400'/><stack size='600 400'/></scroll>").Get<Scroll>()!;
        pages.Node.Add<ScrollViewController>();
        var strip = new Node("strip", desk.Canvas);
        for (int i = 0; i < 2; i++) Make<DTabsItem>($"tab{i}", strip);
        strip.Active = false;
        var tabs = strip.Add<DTabs>();
        tabs.defaultSelection = 0;
        strip.Add<SVWithTag>().rect = pages;
        strip.Active = true;
        desk.Frames(1);

        desk.Drag(new(800, 960), new(800 + drag, 960));
        desk.Frames(30);
        Assert.Equal((rest, tab), (pages.Position, tabs.selectedTabIndex));
        tabs.Select(1 - tab);
        desk.Frames(1);
        Assert.Equal(1 - rest, pages.Position);
    }

    [Theory]
    [InlineData(0, 5, 20, "1", "5", "20", 0.25f)]
    [InlineData(8, 30, 20, "9", "30", "20", 1)]
    [InlineData(2, 0.5f, 0, "3", "0.5", "0", 0)]
    public void A_score_bar_shows_how_far_the_next_level_is(uint level, float score, float needed,
        string shown, string points, string of, float full)
    {
        var bar = Make<DScoreBar>("bar");
        desk.Frames(1);                               // whatever is missing is passed over
        (bar.aLevel, bar.aScore, bar.aScoreRequirement) = (Make<Text>("a"), Make<Text>("b"), Make<Text>("c"));
        bar.scoreProgress = Make<Bar>("d");
        bar.level = level;
        bar.score = score;
        bar.scoreRequirement = needed;
        desk.Frames(1);
        Assert.Equal((shown, points, of, full), (bar.aLevel.Words, bar.aScore.Words, bar.aScoreRequirement.Words, bar.scoreProgress.Value));
    }

    [Fact]
    public void A_toast_slides_in_drifts_up_and_is_gone()
    {
        var node = new Node("toast", desk.Canvas) { Active = false };
        var toast = node.Add<DToast>();
        toast.startOffset = new(0, -200, 0);
        toast.easeActive = StandardEase.Type.Linear;
        toast.content = Make<Text>("words", node);
        int told = 0;
        toast.OnDisapper = () => told++;
        toast.Show("Saved");
        Assert.Equal((true, "Saved"), (toast.IsWorking, toast.content.Words));

        (float Seconds, float Alpha, float Height, int Told)[] course =
            [(0.04f, 0.5f, -200, 0), (1, 1, 0, 0), (2.9f, 1, 80, 0), (3.2f, 0.6f, 80, 1)];
        float now = 0;
        foreach (var (seconds, alpha, height, soFar) in course)
        {
            desk.Frames((int)((seconds - now) * 32));
            now = seconds;
            Assert.Equal(alpha, toast.cg.Alpha, 0.2f);
            Assert.Equal(height, node.Position.Y, 10f);
            Assert.Equal(soFar, told);
        }
        desk.Frames(8);
        Assert.False(toast.IsWorking);

        toast.Show("Again");                          // hidden and shown once more on the way, it stays its whole time
        desk.Frames(64);
        node.Active = false;
        toast.Show("And again");
        desk.Frames(80);
        Assert.Equal((true, 1), (toast.IsWorking, told));

        node.Active = false;
        toast.Show("Never mind");
        desk.Frames(16);
        toast.Hide();                                 // while it comes
        desk.Frames(36);
        Assert.False(toast.IsWorking);
    }

    [Fact]
    public void A_question_closes_before_it_calls_back_and_offers_only_what_was_asked()
    {
        var question = desk.Show("<stack is='DConfirm' active='no'><button id='btnOk'/><button id='btnCancel'/></stack>").Get<DConfirm>()!;
        var answers = new List<string>();
        question.Show("Leave?", "The school waits.", () => answers.Add($"leave {question.IsWorking}"), () => answers.Add("stay"));
        question.btnCancel.Invoke();
        Assert.False(question.IsWorking);

        question.Show("Leave?", "", () => answers.Add($"go {question.IsWorking}"));
        Assert.Equal((true, false), (question.btnOk.Node.Active, question.btnCancel.Node.Active));
        question.btnOk.Invoke();
        Assert.Equal(["stay", "go False"], answers);
    }

    [Fact]
    public void A_panel_has_an_entrance_of_its_own_and_buttons_that_close_it()
    {
        var window = new Node("window", desk.Canvas).Add(new DPanelWindow { btnClose = Make<Button>("close") });
        var ground = Make<DPanelGround>("ground");
        desk.Frames(3);
        Assert.InRange(window.Node.Scale.X, 0.85f, 0.99f);
        Assert.InRange(ground.motion!.CG.Alpha, 0.4f, 0.99f);
        desk.Frames(64);
        Assert.Equal((Vector3.One, Vector3.Zero, 1), (window.Node.Scale, window.Node.Position, ground.motion.CG.Alpha));

        window.Hide(1);
        desk.Frames(64);
        Assert.Equal(new Vector3(0, 100, 0), window.Node.Position);
        window.Show();
        desk.Frames(64);
        Assert.Equal(Vector3.Zero, window.Node.Position);
        window.btnClose!.Invoke();
        Assert.False(window.Node.Active);
    }
}
