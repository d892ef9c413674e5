using Engine.Ui;
using Game.Core;
using Game.Economy;
using Game.Framework;

namespace Tests.Game;

public sealed class GiftScreenTests : IDisposable
{
    readonly Playthrough game = new();

    public void Dispose() => game.Dispose();

    void TakeDay(int day)
    {
        UIMgr.Instance.CloseUIPage(UIDefined.RewardView);
        UIMgr.Instance.OpenUIPage(UIDefined.ActivityView);
        game.Pass(1);
        var cells = Seen.Node("signInItem").Parent!.Children.Where(cell => cell.IsLive).ToArray();
        cells[day - 1].Find<DBtn>("nomalBg").Invoke();
        game.Pass(1);
    }

    [Fact]
    public void Each_day_brings_one_gift()
    {
        var coins = User.Coin;
        TakeDay(2);
        Assert.Equal(0, User.SigninTimes);
        TakeDay(1);
        TakeDay(1);
        TakeDay(2);
        Assert.Equal((1, coins + DB.SignInfoTable.All[0].ResourceParam), (User.SigninTimes, User.Coin));
        game.StayAway(TimeSpan.FromDays(1));
        TakeDay(2);
        Assert.Equal(2, User.SigninTimes);
    }

    [Fact]
    public void The_second_week_has_gifts_of_its_own_and_whoever_missed_a_day_finds_it_waiting()
    {
        User.SigninTimes = 5;
        game.StayAway(TimeSpan.FromDays(20));
        TakeDay(6);
        Assert.Equal(6, User.SigninTimes);
        User.SigninTimes = 7;
        game.StayAway(TimeSpan.FromDays(1));
        var medals = User.Medal;
        TakeDay(1);
        Assert.Equal((8, medals + DB.SignInfoTable.All[7].ResourceParam), (User.SigninTimes, User.Medal));
    }

    /// <summary>More is to come, and only the last gift of all is the last.</summary>
    [Fact]
    public void An_empty_basket_says_whether_another_one_comes()
    {
        foreach (var (taken, words) in new[] { (7, "Gifts_Next"), (DB.SignInfoTable.Count, "Gifts_Taken") })
        {
            User.SigninTimes = taken;
            UIMgr.Instance.OpenUIPage(UIDefined.ActivityView);
            Assert.Equal(Texts.Get(words), Seen.Words("activityDes"));
        }
    }

    [Fact]
    public void Whoever_began_with_a_clock_that_was_weeks_ahead_has_gifts_when_it_is_right()
    {
        game.Almanac.Mistake = TimeSpan.FromDays(-40);
        game.Pass(2);
        TakeDay(1);
        Assert.Equal(1, User.SigninTimes);
    }

    [Theory]
    [InlineData(301), InlineData(302), InlineData(303)]
    public void A_master_who_is_a_gift_has_the_frame_of_his_rank(int master)
    {
        UIMgr.Instance.OpenUIPage(UIDefined.RewardView, (IReadOnlyList<Reward>)[new(RewardKind.Master, master, 1)]);
        game.Pass(1);
        var cell = Seen.Node("itemType1").Parent!.Children.Single(cell => cell.IsLive);
        Assert.Equal(DB.MasterInfoTable.FindByID(master)!.RareBack, cell.Find<Image>("slot").Sprite);
    }

    [Fact]
    public void The_next_gift_shines_as_soon_as_its_day_has_come()
    {
        TakeDay(1);
        UIMgr.Instance.CloseUIPage(UIDefined.RewardView);
        game.Almanac.Skipped += TimeSpan.FromDays(1);
        game.Pass(2);                                 // while somebody waits for it
        Assert.True(Seen.Node("signInItem").Parent!.Children.Where(cell => cell.IsLive).ElementAt(1).FindDeep("Small")!.IsLive);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(-2, false)]                           // hours by which the clock is put right while the player thinks: it is yesterday again
    public void A_master_who_is_a_gift_gets_somebodys_bed_where_all_are_taken(int hours, bool comes)
    {
        while (!AbilityMasterMgr.Instance.IsMasterMax()) Assert.Null(AbilityMasterMgr.Instance.GiveMaster(302));
        game.StayAway(TimeSpan.FromDays(1));
        var masters = AbilityMasterMgr.Instance;
        int beds = masters.AmList.Count;
        Seen.Node("nextLoginBtn").Get<DBtn>()!.Invoke();
        Assert.Equal(0, User.LoginRewardId);          // the gift waits for the answer
        var leaves = masters.AmList[0];
        game.Almanac.Mistake = TimeSpan.FromHours(hours);
        Seen.Node("MasterExchangeView").FindDeep("master")!.Parent!.Children
            .Single(row => row.IsLive && row.FindDeep<DText>("name").Words == leaves.RoleInfo.Name).Get<DBtn>()!.Invoke();
        Assert.Contains(leaves, masters.AmList);      // the player is asked once more
        game.Pass(1);
        game.Tap("okBtn");
        Assert.Equal((comes ? 1 : 0, beds, comes), (User.LoginRewardId, masters.AmList.Count, masters.AmList[^1].RoleInfo.TableId == 301));
        Assert.Equal(!comes, masters.AmList.Contains(leaves));
        Assert.DoesNotContain(leaves.RoleInfo.Name, Seen.Words("messageText"));      // no farewell before the newcomer's face
    }

    [Fact]
    public void Whoever_has_watched_enough_can_take_the_thanks()
    {
        var thanks = DB.ADInfoTable.All[0];
        User.AdCount = thanks.ADQuantity;
        UIMgr.Instance.OpenUIPage(UIDefined.ActivityView);
        game.Pass(1);
        game.Tap("1_A");
        game.Pass(1);
        var coins = User.Coin;
        game.Tap("adBtn");
        game.Pass(1);
        Assert.Equal((1, coins + thanks.ResourceParam), (User.AdReward, User.Coin));
        Assert.False(Seen.Node("adBtn").Get<DBtn>()!.IsInteractable);
    }
}
