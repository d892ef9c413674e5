using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.World;

namespace Tests.Game;

/// <summary>Somebody who cannot read taps and drags whatever there is, in a school where everything is open.</summary>
public sealed class ToddlerTests : IDisposable
{
    const int Touches = 1500;

    readonly Queue<string> last = new();
    Playthrough game = null!;

    public void Dispose() => game.Dispose();

    /// <summary>Whatever the game complains of fails it, too.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]                                   // may go to other schools
    [InlineData(3)]                                   // has Auntie Plum beside him
    public void Nothing_breaks_and_some_steps_back_lead_to_the_yard(int seed)
    {
        game = new(tables => tables.ReplaceAll(seed == 3 ? Playthrough.Lessons : []));
        foreach (var system in Enum.GetValues<UnlockSystemEnum>()) User.ShareData.UnLockSystemStateMap[(int)system] = true;
        User.Coin = 1_000_000_000_000;
        User.Medal = 10_000;
        User.ShareData.TitleId = 3 * seed;
        if (seed == 2) User.FinishRoleNumber = 1_000_000;
        foreach (var house in BuildingMgr.Instance.All.ToArray())
            while (!house.IsStarNext() && house.LvUp() == null) { }       // a star is only a tap away
        User.Coin = 1_000_000;
        var dice = new Random(seed);
        for (int i = 1; i <= Touches; i++)
        {
            Touch(dice);
            game.Pass(dice.NextDouble());
            if (App.Scenes.Find("LoadingScene") != null) game.Load();
            Check(User.Coin >= 0 && User.Medal >= 0 && User.Honor >= 0, "Nobody pays more than they have.");
            Check(AbilityMasterMgr.Instance.AmList.Count <= AbilityMasterMgr.Instance.GetMaxCount(), "Every master has a bed.");
            if (i % 300 == 0) GoBack();
        }
    }

    void Touch(Random dice)
    {
        var front = UIMgr.Topmost();
        var buttons = new List<Node>();
        foreach (var root in front != null ? [front.Node] : App.Interface.Canvases.ToArray())
            root.ForAll(node =>
            {
                if (node.IsLive && node.Get<Button>() != null) buttons.Add(node);
            });
        var anywhere = new Vector2(dice.Next(1080), dice.Next(1920));
        var (what, at) = dice.Next(10) switch
        {
            < 7 when buttons.Count > 0 && buttons[dice.Next(buttons.Count)] is var button => (button.Name, button.Get<Box>()!.Pixels.Centre),
            < 9 when front == null && BuildingMgr.Instance.All[dice.Next(BuildingMgr.Instance.All.Count)] is var house =>
                (house.BuildingName, App.World.Camera!.ToScreen(house.GoMesh.WorldPosition) ?? anywhere),
            _ => ("", anywhere),
        };
        last.Enqueue($"{front?.Node.Name} {what} {at}");
        if (last.Count > 12) last.Dequeue();
        game.Drag(at, what == "" ? new(dice.Next(1080), dice.Next(1920)) : at, 2);
    }

    /// <summary>Who steps back in the middle of a lesson is still asked to listen.</summary>
    void GoBack()
    {
        for (int i = 0; i < 40 && !IsInTheYard; i++)
        {
            if (UIMgr.Topmost()?.Node.Name != "GuideView") App.Keys.Press(Key.Escape);
            else game.Tap(Seen.Node("whiteMask").IsLive ? "whiteMask" : "guideBtn");
            game.Pass(2);
        }
        Check(IsInTheYard, $"{UIMgr.Topmost()?.Node.Name} keeps the player.");
        game.Pass(1);                                 // the last screen goes
        string[] groups = ["topRect", "ltRect", "rtRect", "lbRect", "rbRect", "bottomRect"];
        Check(groups.All(group => Seen.Node("MainUI").FindDeep(group) is { IsLive: true, Scale.X: 1 }), "The main screen is all there.");
    }

    static bool IsInTheYard => UIMgr.Topmost() == null && GameManager.Instance is { BuildingSelected: null, IsLayoutEditor: false };

    void Check(bool isSo, string what) => Assert.True(isSo, $"{what} The last touches:\n{string.Join('\n', last)}");
}
