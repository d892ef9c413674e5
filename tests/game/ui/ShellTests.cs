using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Tests.Game;

public sealed class ShellTests : IDisposable
{
    readonly Room room = new();

    public void Dispose() => room.Dispose();

    [Fact]
    public void The_games_screens_have_no_faults() => Assert.Empty(App.Templates.Check());

    /// <summary>A button behind all screens, as large as the window.</summary>
    static void Yard(Action tapped)
    {
        var yard = new Node("yard", App.Interface.Canvases[1]).Add<DBtn>();
        (yard.Box.Width, yard.Box.Height) = (Length.Fill, Length.Fill);
        yard.Add(tapped);
    }

    [Fact]
    public void A_new_toast_takes_the_place_of_the_old_and_is_in_nobodys_way()
    {
        int behind = 0;
        Yard(() => behind++);
        Room.Screens.ShowMsg("One");
        room.Pass(1.5);
        Room.Screens.ShowMsg("Two");
        room.Tap("messageText");
        Assert.Equal(1, behind);
        room.Pass(1.5);
        Assert.True(Room.Screens.IsOpen(UIDefined.MessageView));
        room.Pass(1.1);
        Assert.False(Room.Screens.IsOpen(UIDefined.MessageView));
        Assert.False(App.Scenes.FindNode("CanvasTop/MessageView")!.IsLive);
    }

    [Fact]
    public void A_long_toast_stays_until_it_has_been_read()
    {
        Room.Screens.ShowMsg(string.Join(' ', Enumerable.Repeat("word", 18)));
        room.Pass(4.5);
        Assert.True(Room.Screens.IsOpen(UIDefined.MessageView));
        room.Pass(1.5);
        Assert.False(Room.Screens.IsOpen(UIDefined.MessageView));
    }

    [Fact]
    public void A_closing_screen_answers_no_more_and_is_put_away_once()
    {
        int yes = 0, over = 0, behind = 0;
        Yard(() => behind++);
        Room.Screens.ShowConfirmView(new("Sure?", "Really?", () => yes++, () => over++));
        room.Pass(0.5);
        var at = Seen.Place("okBtn");
        room.Tap(at);
        room.Pass(0.15);                              // half of the way out
        room.Tap(at);                                 // a double click, meant for the screen
        Assert.Equal((1, 0, 0), (yes, over, behind));
        room.Pass(0.5);
        room.Tap("yard");
        Assert.Equal((1, 1, 1), (yes, over, behind));
    }

    [Fact]
    public void A_screen_opened_again_while_it_closes_stays()
    {
        Room.Screens.ShowConfirmView(new("One", ""));
        Room.Screens.CloseUIPage(UIDefined.ConfirmView);
        Assert.False(Room.Screens.IsOpen(UIDefined.ConfirmView));
        room.Pass(0.1);
        Room.Screens.ShowConfirmView(new("Two", ""));
        room.Pass(1);
        Assert.True(Room.Screens.IsOpen(UIDefined.ConfirmView));
        Assert.Equal("Two", App.Scenes.FindNode("CanvasDynamic/ConfirmView")!.FindDeep<Text>("title").Words);
    }

    [Fact(DisableParallelization = true)]             // others would take memory meanwhile
    public void A_thousand_openings_leave_nothing_behind()
    {
        int answers = 0;
        Open(1);
        int nodes = Count();
        long memory = GC.GetTotalMemory(true);
        Open(1000);
        Assert.Equal(nodes, Count());
        Assert.InRange(GC.GetTotalMemory(true) - memory, long.MinValue, 200_000);
        Assert.Equal(1001, answers);

        void Open(int times)
        {
            for (int i = 0; i < times; i++)
            {
                Room.Screens.ShowConfirmView(new("Sure?", "Really?", () => answers++));
                Room.Screens.OpenUIPage(UIDefined.RewardView, [new(Currency.Medal, 40), new(RewardKind.Master, 303, 1)]);
                room.Pass(1 / 32f);
                App.Scenes.FindNode("CanvasDynamic/ConfirmView")!.FindDeep<Button>("okBtn").Invoke();
                Room.Screens.CloseUIPage(UIDefined.RewardView);
                room.Pass(0.35);
            }
        }

        static int Count()
        {
            int count = 0;
            foreach (var root in App.Scenes.Roots) root.ForAll(node => count += 1 + node.Components.Count);
            return count;
        }
    }

    [Fact]
    public void A_strip_changes_its_tab_unless_the_screen_forbids_it()
    {
        var strip = new Node("strip", App.Interface.Canvases[1]).Add<TagContainer>();
        foreach (string name in new[] { "0_A", "0_on", "1_A", "1_on", "2_A", "2_on", "heading" })
            new Node(name, strip.Node).Add(new DBtn());
        var chosen = new List<int>();
        strip.OnIndexChanged = chosen.Add;
        strip.OnIndexChanging = tab => tab == 2;
        string Shown() => string.Join(' ', strip.Node.Children.Where(child => child.Active).Select(child => child.Name));

        strip.Init(0);
        Assert.Equal("0_on 1_A 2_A heading", Shown());
        strip.GetButton(2)!.Invoke();
        strip.GetButton(1)!.Invoke();
        strip.Init(1);                                // as a screen does that is opened again
        strip.GetButton(0)!.Invoke();
        Assert.Equal([0, 1, 0], chosen);
        Assert.Equal("0_on 1_A 2_A heading", Shown());
    }
}
