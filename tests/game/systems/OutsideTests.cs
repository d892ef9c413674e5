using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Tests.Game.Systems;

public sealed class OutsideTests : IDisposable
{
    sealed class Counter : IStatistics
    {
        public List<string> Heard { get; } = [];
        public void DesignEvent(string name, float? value) => Heard.Add($"{name}{value}");
    }

    sealed class Broken : IStatistics
    {
        public void DesignEvent(string name, float? value) => throw new IOException("No line");
    }

    sealed class Unreachable : ICloud
    {
        public void Start(Action<int, string> log)
        {
            log(2, "No line");
            throw new IOException("No line");
        }
    }

    /// <summary>The player closes its page, and logs in later.</summary>
    sealed class Door : IPlatform
    {
        public Action<int> Answer { get; private set; } = _ => { };
        public List<string> Heard { get; } = [];

        public void InitGame(Action<int> started) => started(0);
        public void Login(Action<int> done) => Answer = done;
        public void ReportUserData(string school, int honorLevel) => Heard.Add($"{school} {honorLevel}");
        public void ExitGame() => Heard.Add("bye");
    }

    readonly Playthrough game = new(RoundNumbers.Set);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_service_may_count_what_happens_and_may_fail()
    {
        var counter = new Counter();
        SdkMgr.Instance.Statistics = counter;
        User.HonorLv = 7;
        Assert.Contains("User:HonorLv7", counter.Heard);
        TaskMgr.Instance.ResetRefresh();
        Assert.Contains($"GetTask:DailyTask:{User.SceneData.DailyTaskMap[0].Id}", counter.Heard);
        User.ShareData.OutlineRewardCount = 3;
        UIMgr.Instance.OpenUIPage(UIDefined.OutLineView, new(1000, 10, 5, 7, TimeSpan.FromHours(3)));
        Assert.Contains("GetOutLineReward:Count3", counter.Heard);
        (User.Medal, User.ShareData.TitleId) = (10_000, 9);
        User.UserData.SceneMap[1002] = new();                  // special houses come from there
        Assert.Null(BuildingMgr.Instance.UnlockSpecialBuild(2001));
        Assert.Contains("BuildHouse:2001:1", counter.Heard);
        var byIncome = DB.HappenInfoTable.All.First(letter => letter.EventReward?.StartsWith("11,") == true);
        UserMessageMgr.Instance.GetReward(new() { Id = byIncome.ID });
        Assert.Contains($"MsgReward:id{byIncome.ID}:rewardID:11:number:{byIncome.EventReward!.Split(',')[1]}", counter.Heard);
        SdkMgr.Instance.Statistics = new Broken();
        User.HonorLv = 8;
        Complaints.Expect("Statistics");
        Assert.Equal(8, User.HonorLv);
    }

    [Fact]
    public void The_school_opens_though_the_cloud_cannot_be_reached()
    {
        using var other = new Playthrough(_ => SdkMgr.Instance.Cloud = new Unreachable());
        Complaints.Expect("Cloud");
        Assert.NotNull(School.Open);
        Assert.True(User.SceneData.LevelUnLock);
    }

    [Fact]
    public void A_platform_opens_the_school_when_it_knows_who_plays()
    {
        var door = new Door();
        using (var other = new Playthrough(_ => SdkMgr.Instance.Platform = door))
        {
            foreach (int refusal in new[] { -20, 10001 }) door.Answer(refusal);
            other.Pass(1);
            Assert.False(User.IsInSchool);
            door.Answer(10004);
            other.Load();
            Assert.True(User.IsInSchool);
        }
        Assert.Equal(["Old Plum Yard 1", "bye"], door.Heard);
    }

    [Fact]
    public void Players_put_in_what_is_missing_for_a_price_and_then_rest()
    {
        User.GetMoneySpeed = 100;
        User.Coin = 500;
        Assert.False(AdMgr.Instance.ShowAdBtn(500));
        Assert.True(AdMgr.Instance.ShowAdBtn(1500));
        Assert.False(AdMgr.Instance.ShowAdBtn(1501));
        int done = 0;
        Assert.Null(AdMgr.Instance.PlayRewardVideo(RewardAdType.TaskDoubleReward, then: () => done++));
        game.Pass(10);
        Assert.Equal(1, done);
        Assert.False(AdMgr.Instance.ShowAdBtn(1500));
        Assert.NotNull(AdMgr.Instance.PlayRewardVideo(RewardAdType.BuildLvUp));
        game.GoTo(1001);                              // another visit, other players
        User.Coin = Recruitment.Instance.Next!.Price - 3;
        Refusal? refusal = new("");
        Assert.Null(AdMgr.Instance.PlayRewardVideo(RewardAdType.AnnounceLvUp, then: () => refusal = Recruitment.Instance.LevelUp()));
        User.Coin -= 20;                              // wages
        game.Pass(10);
        Assert.Null(refusal);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_card_that_was_passed_over_grows_heavier_until_it_comes(int pool)
    {
        using var other = new Playthrough(tables => tables.ReplaceAll<GachaInfo>(
        [
            new() { ID = 1, GachaPool = pool, Weight = [1_000_000, 0] },
            new() { ID = 2, GachaPool = pool, Weight = [0, 1_000_000] },
            new() { ID = 3, GachaPool = pool, Type = 2, Weight = [0, 0] },
        ]));
        var drawn = pool == 1 ? DrawCardMgr.Instance.Diamond_DrawCards(60) : DrawCardMgr.Instance.Medal_DrawCards(60);
        Assert.InRange(drawn.Count(card => card == 2), 15, 40);
        Assert.DoesNotContain("2,2", string.Join(',', drawn));         // it has to gather weight first
        Assert.Equal(60, pool == 1 ? User.ShareData.DiamondTimes : User.ShareData.MedalTimes);
    }

    [Fact]
    public void A_draw_of_nothing_takes_the_first_card()
    {
        using var other = new Playthrough(tables => tables.ReplaceAll<GachaInfo>(
            [new() { ID = 1, GachaPool = 1, Weight = [1, 0] }, new() { ID = 2, GachaPool = 1, Weight = [1, 0] }]));
        Assert.Equal([1], DrawCardMgr.Instance.Diamond_DrawCards(20).Distinct());
    }
}
