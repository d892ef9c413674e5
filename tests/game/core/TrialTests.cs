using Engine;
using Engine.Ui;
using Game.Characters;
using Game.Framework;
using Game.Start;
using Game.World;

namespace Tests.Game.Core;

/// <summary>The scenes that help whoever works on the game stand by themselves.</summary>
public sealed class TrialTests : TestGame
{
    void Begin(string scene)
    {
        var app = Open();
        Trials.Define();
        app.Begin(scene);
        Pass(1);
    }

    void TapAll(params ReadOnlySpan<string> buttons)
    {
        foreach (string button in buttons)
        {
            Tap(button);
            Pass(0.5);
        }
    }

    [Fact]
    public void Each_trial_puts_everything_up_anew()
    {
        Begin("DataTest");
        int buildings = BuildingMgr.Instance.All.Count, people = RoleManager.Instance.AllRole.Count;
        TapAll("btn", "btn");
        Assert.StartsWith("EndWork", Seen.Words("report"));
        Seen.Node("DataTest").Get<DataTestMananger>()!.CountType = CountType.Born;
        TapAll("btn");
        Assert.Contains("Coins 0, honour 0", Seen.Words("report"));       // and not what the lesson before had paid
        TapAll("skillBtn");
        Assert.Contains(" acts", Seen.Words("report"));
        Assert.Equal((buildings, people), (BuildingMgr.Instance.All.Count, RoleManager.Instance.AllRole.Count));
    }

    [Fact]
    public void A_thing_lands_under_the_mark_from_every_side()
    {
        Begin("GroundTest");
        TapAll("AddBtn", "SubBtn", "SubBtn", "RotateRightBtn", "TestBtn");
        Assert.Equal(12, Seen.Node("Num").Get<DText>()!.NumberValue);
        var at = App.World.Camera!.ToScreen(Ground.Open.Node.Find("floor-lantern")!.WorldPosition)!.Value;
        var mark = Seen.Place("mark");
        Assert.Equal((mark.X, mark.Y), (at.X, at.Y), (a, b) => Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y) < 2);
    }

    [Fact]
    public void Two_pictures_take_turns()
    {
        Begin("TestView");
        var seen = new List<string>();
        for (int i = 0; i < 4; i++, TapAll("nextBtn")) seen.Add(Seen.Node("bg").Get<Image>()!.Sprite);
        Assert.Equal([seen[0], seen[1], seen[0], seen[1]], seen);
        Assert.NotEqual(seen[0], seen[1]);
    }
}
