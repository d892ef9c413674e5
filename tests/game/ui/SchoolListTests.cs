using System.Numerics;
using Engine;
using Game.Data;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Tests.Game;

/// <summary>The journey to other schools, as the player makes it.</summary>
public sealed class SchoolListTests : IDisposable
{
    const int Stars = 5001;                           // the task that opens the second school

    readonly Playthrough game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Whoever_leaves_the_greeting_is_down_in_the_school_at_once()
    {
        game.GoTo(1002);
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.ArrivalView), "somebody greets");
        App.Keys.Press(Key.Escape);
        game.Pass(1.5);
        var view = CameraController.Instance;
        var before = view.GetPos();
        view.MoveTo(before + new Vector3(2, 0, 2));
        Assert.NotEqual(before, view.GetPos());       // it follows the player's hand again
    }

    [Fact]
    public void A_new_honour_level_lets_the_greeting_end()
    {
        game.GoTo(1002);
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.ArrivalView), "somebody greets");
        User.Honor += User.NextHonorLevel!.NeedHonor;
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.CallLvUpView), "the new level is told");
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.ArrivalView));
    }

    static SceneInfo Second => DB.SceneInfoTable.FindByID(1002)!;

    void Open(string button, string screen)
    {
        game.Tap(button);
        game.Until(() => Seen.IsOpen(screen), $"{screen} opens");
    }

    static void Reach(int id)
    {
        var task = User.ShareData.LevelTaskMap.First(task => task.Id == id);
        task.NowCount = task.MaxCount;
    }

    [Fact]
    public void The_next_school_says_what_opens_it_and_what_it_costs_before_the_player_goes()
    {
        Open("loadSceneBtn", "ChooseLevelView");
        Tap("Heron Landing");
        game.Pass(0.5);
        Assert.Contains("60 stars", Seen.Words("messageText"));

        Reach(Stars);
        User.Coin = Second.FirstRunMoney;
        User.Medal = Second.FirstRunMedal - 1;
        Tap("Heron Landing");
        game.Until(() => Seen.IsOpen("ChooseLevelConfirmView"), "it says the price");
        Assert.False(Seen.Node("okBtn").IsLive);
        game.Tap("IknowBtn");
        game.Pass(1);

        (User.Medal, User.Coin) = (Second.FirstRunMedal, Second.FirstRunMoney - 1);
        Tap("Heron Landing");
        game.Until(() => Seen.IsOpen("ChooseLevelConfirmView"), "it says the price");
        User.Coin++;                                  // the last one comes in while one reads
        game.Pass(0.1);
        game.Tap("okBtn");
        game.Load();
        Assert.Equal((1002, Second.FirstRunMoney, Second.FirstRunMedal), (User.ShareData.Scene, User.Coin, User.Medal));

        void Tap(string school)
        {
            UIMgr.Instance.OpenUIPage(UIDefined.ChooseLevelView);
            game.Pass(1);
            var cell = Seen.Node("root").Children.Single(cell => cell.IsLive && cell.FindDeep<DText>("levelName").Words == school);
            cell.FindDeep<DBtn>("chooseBtn").Invoke();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Medals_of_another_school_wait_from_the_moment_when_the_player_leaves_and_are_paid_once(bool goesThere)
    {
        game.Pass(2);
        game.GoTo(1002);
        var first = User.UserData.SceneMap[1001];
        first.GetMedalSpeed = BigInteger.Pow(10, 17).ToByteString();  // ten a minute
        Assert.Equal(0, Schools.MedalsWaiting(first));
        game.Almanac.Skipped += TimeSpan.FromMinutes(125);
        var waiting = Schools.MedalsWaiting(first);
        Assert.Equal(1250 * GlobalSetting.OfflineIncome / 10_000, waiting);
        UIMgr.Instance.OpenUIPage(UIDefined.ChooseLevelView);
        double said = double.Parse(Seen.Node("root").Children.First(cell => cell.IsLive).FindDeep<DText>("MedalSpeed").Words);
        Assert.Equal(waiting, (BigInteger)(125 * said));              // a minute
        var before = User.Medal;
        Assert.Null(goesThere ? Schools.Enter(DB.SceneInfoTable.FindByID(1001)!) : Schools.CollectMedals(first));
        Assert.NotNull(Schools.CollectMedals(first));
        Assert.Equal(before + waiting, User.Medal);
    }
}
