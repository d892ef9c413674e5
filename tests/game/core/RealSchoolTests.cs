using System.Numerics;
using Engine;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.World;
using Tests.Data;

namespace Tests.Game.Core;

/// <summary>The whole game as players have it, but for the window.</summary>
public sealed class RealSchoolTests : IDisposable
{
    readonly Playthrough game = new(RoundNumbers.Set);

    public void Dispose() => game.Dispose();

    [Fact(DisableParallelization = true)]             // others would take memory meanwhile
    public void A_hundred_changes_leave_nothing_behind()
    {
        var old = new List<WeakReference>();
        for (int i = 0; i < 3; i++) Visit(old);
        int nodes = Survivors();
        long taken = long.MaxValue;                   // a real leak is there each time, what other tests have left behind only once
        for (int round = 0; round < 3 && taken > 500_000; round++)
        {
            long memory = GC.GetTotalMemory(true);
            for (int i = 0; i < 100; i++) Visit(old);
            taken = GC.GetTotalMemory(true) - memory;
        }
        Assert.Equal(nodes, Survivors());
        Assert.InRange(taken, long.MinValue, 500_000);
        game.GoTo(User.ShareData.Scene);
        GC.Collect();
        Assert.DoesNotContain(old, thing => thing.IsAlive);

        int today = User.ShareData.GameTime;
        game.Pass(10 * GlobalSetting.OnlineGameTime);
        Assert.Equal(10, User.ShareData.GameTime - today);            // one calendar, not a hundred
    }

    /// <summary>Goes through the gate again, and leaves behind what screens and people would.</summary>
    void Visit(List<WeakReference> things)
    {
        game.GoTo(User.ShareData.Scene);
        var screen = new List<int>();
        User.News.CoinUpdate += (_, _, _) => screen.Add(1);
        ClockMgr.Instance.Every(0.5f, () => screen.Add(2));
        game.Pass(0.3);
        things.AddRange([new(screen), new(Ground.Open), new(BuildingMgr.Instance.All[0]), new(App.Scenes.Active)]);
    }

    /// <summary>What outlives the schools, without the bubbles over people.</summary>
    static int Survivors()
    {
        int count = 0;
        foreach (var root in App.Scenes.Roots)
            if (root.Name is not ("Scene" or "People" or "CanvasWorld")) root.ForAll(node => count += 1 + node.Components.Count);
        return count;
    }

    [Theory]
    [MemberData(nameof(SaveTextTests.Saves), MemberType = typeof(SaveTextTests))]
    public void Every_save_of_the_past_goes_on(string name)
    {
        game.Stop();
        File.Copy(Path.Combine(SaveTextTests.Folder, name), Path.Combine(game.Almanac.SaveFolder, "user.json"), true);
        game.Start();
        Assert.Equal((7, "Old Plum Yard 灯"), (BuildingMgr.Instance.All.Count, User.UserName));
    }

    [Fact]
    public void What_an_hour_of_play_saves_needs_no_mending()
    {
        game.PassHours(1);
        Assert.Empty(new Mending(User.UserData.Clone(), DB, game.Almanac.UtcNow).Found);
    }

    [Fact]
    public void The_same_dice_and_the_same_acts_give_the_same_school()
    {
        string Play()
        {
            using var game = new Playthrough();
            var bench = DB.BuildingsInfoTable.FindByBuildingType(BuildingType.Decorator_Couch)!;
            for (int i = 0; i < 6; i++)
            {
                GameManager.Instance.TakeNew(bench);
                GameManager.Instance.PutDown();
                game.PassHours(1 / 6.0);
            }
            game.Stop();
            return File.ReadAllText(Path.Combine(game.Almanac.SaveFolder, "user.json"));
        }
        Assert.Equal(Play(), Play());
    }

    [Fact]
    public void Who_changes_the_mind_on_the_way_arrives_too()
    {
        int buildings = BuildingMgr.Instance.All.Count;
        GameManager.Instance.TakeNew(DB.BuildingsInfoTable.FindByID(1001)!);          // never paid for
        User.OnSceneChage(User.ShareData.Scene);
        game.Pass(0.5);
        game.GoTo(User.ShareData.Scene);
        game.Pass(1);
        Assert.Null(App.Scenes.FindNode("CanvasGuide/loading"));
        Assert.Null(GameManager.Instance.BuildingSelected);
        Assert.Equal(buildings, BuildingMgr.Instance.All.Count);
    }

    [Fact]
    public void Titles_raise_what_comes_in_and_count_once()
    {
        User.ShareData.TitleId = 5;                   // a tenth more coins, and five more in a hundred come in
        for (int visit = 0; visit < 2; visit++)
        {
            game.GoTo(User.ShareData.Scene);
            Assert.Equal((6.5f * 0.55f, 33), (User.GetStudentSpeed, (int)User.GetMoneySpeed));
        }
    }

    [Theory]
    [InlineData(1001)]
    [InlineData(1002)]
    [InlineData(1003)]
    public void The_time_away_is_reckoned_by_the_fees_that_people_really_pay_at_the_gate(int school)
    {
        game.GoTo(school);
        BigInteger fee = 0;
        MoneyMgr.Instance.GetAllProfit();
        MoneyMgr.Instance.Taken += (currency, amount, _) => fee += currency == Currency.Coin ? amount : 0;
        var newcomer = RoleManager.Instance.CreateRole(SceneMgr.Instance.Row.StudentInformation.Keys.First())!;
        GameDataMgr.Instance.Computer(CountType.Enter, null, [newcomer], null);
        MoneyMgr.Instance.GetAllProfit();
        Assert.Equal((int)User.GetStudentSpeed * fee, User.GetMoneySpeed);
    }

    [Fact]
    public void The_first_school_pays_for_the_time_away()
    {
        // Of 6.5 students a minute every second comes in, and each whole one pays ten coins for a lesson.
        Assert.Equal((3.25f, 30), (User.GetStudentSpeed, (int)User.GetMoneySpeed));
        var (coins, medals) = (User.Coin, User.Medal);
        game.Pass(3);
        game.StayAway(TimeSpan.FromMinutes(120.5));
        Assert.Equal(120 * 30 * GlobalSetting.OfflineIncome / 10_000, (int)(User.Coin - coins));
        Assert.InRange((int)(User.Medal - medals), 1, 200);
        Assert.True(UIMgr.Instance.IsOpen(UIDefined.OutLineView));    // which tells about it
    }
}
