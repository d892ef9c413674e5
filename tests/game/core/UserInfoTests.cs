using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;

namespace Tests.Game.Core;

public class UserInfoTests : IDisposable
{
    readonly SmallGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_game_begins_in_the_first_school()
    {
        Assert.Equal((1001, 1, 1, 1000, 7), (User.ShareData.Scene, User.TitleId, User.HonorLv, (int)User.Coin, (int)User.Honor));
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 27, 28, 29, 30, 31], User.ShareData.UnLockSystemStateMap.Keys.Order());
        Assert.Equal([0, .. Enumerable.Range(13, 12)], User.ShareData.GuideEventSysMap.Keys.Order());
        Assert.Equal([(11, 8f, 1), (12, 20f, 2)], User.SceneData.BuildList.Select(b => (b.BuildType, b.Pos.X, b.Rotate)));
        Assert.Equal((1, 2, 3), (User.SceneData.BuildList[0].Id, User.SceneData.BuildList[1].Id, User.GetBuildUid()));
    }

    [Theory]
    [InlineData(100, 40, 40, -60)]
    [InlineData(40, -5, 0, -40)]                      // nobody spends more than they have
    [InlineData(0, 100, 100, 100)]
    public void Coins_are_never_owed(int before, int set, int stored, int change)
    {
        User.Coin = before;
        var earned = User.ShareData.TotalCoin.ToBigInteger();
        BigInteger heard = 0;
        GameEventMgr.Instance.Register(GameEventEnum.CoinRefresh, (number, _, _) => heard = number);
        User.Coin = set;
        Assert.Equal((stored, change), ((int)User.Coin, (int)heard));
        Assert.Equal(Math.Max(change, 0), User.ShareData.TotalCoin.ToBigInteger() - earned);
    }

    [Fact]
    public void A_sale_takes_no_more_honour_than_there_is_and_says_so()
    {
        BigInteger heard = 0;
        GameEventMgr.Instance.Register(GameEventEnum.HonerExpRefresh, (number, _, _) => heard = number);
        User.Honor -= 1000;
        Assert.Equal((0, -7), ((int)User.Honor, (int)heard));
    }

    [Fact]
    public void Medals_are_never_owed_and_the_news_tell_all_that_was_asked_for()
    {
        User.Medal = 10;
        BigInteger heard = 0;
        GameEventMgr.Instance.Register(GameEventEnum.MedalRefresh, (number, _, _) => heard = number);
        User.Medal = -3;
        Assert.Equal((0, -13), ((int)User.Medal, (int)heard));
    }

    [Theory]
    [InlineData(99, 1, 99, 0)]
    [InlineData(100, 2, 0, 1)]
    [InlineData(350, 3, 50, 2)]                       // two levels at once
    [InlineData(5000, 4, 4300, 3)]                    // the last level keeps what is left
    public void Honour_is_spent_on_levels(int honor, int level, int left, int rises)
    {
        var heard = new List<int>();
        User.News.RedPointAction += () => heard.Add(User.HonorLv);
        User.Honor = honor;
        Assert.Equal((level, left, rises), (User.HonorLv, (int)User.Honor, heard.Count));
        Assert.Equal(Enumerable.Range(1, rises), heard);              // before each rise
    }

    [Theory]
    [InlineData(123, 1, "123")]
    [InlineData(123, 2, "12.3")]
    [InlineData(250, 3, "2.5")]
    [InlineData(999, 2, "99.9")]
    [InlineData(1000, 2, "100")]
    [InlineData(0, 1, "0")]
    public void Coins_are_told_in_the_highest_unit_reached(int coins, int level, string text)
    {
        User.Coin = coins;
        User.UpdateCoinLevel(level);
        Assert.Equal(text, User.GetCoinByUnit());
    }

    [Fact]
    public void Amounts_and_prices_choose_their_own_unit()
    {
        User.UpdateCoinLevel(3);
        Assert.Equal(("Golden_Coin", "4.5"), User.GetCoinIcon(456));
        Assert.Equal(("Golden_Coin", "1"), User.GetCoinIcon(100));
        Assert.Equal([("Golden_Coin", "4"), ("Golden_Coin", "4.5"), ("Golden_Coin", "4.6"), ("Golden_Coin", "123.5"), ("Silva_Coin", "9.9")],
            new[] { 400, 450, 456, 12_345, 99 }.Select(n => User.GetPriceIcon(n)));
        Assert.Equal([("Golden_Coin", "4"), ("Golden_Coin", "4"), ("Platinum_Coin", "0")], new[] { 2, 3, 4 }.Select(level => User.GetPriceIcon(400, level)));
        User.SceneData.UntoldCoins = 2;
        Assert.Equal(("Silva_Coin", "40"), User.GetPriceIcon(400, 2));               // as before the new coins came
        User.SceneData.UntoldCoins = 0;
        Assert.Equal(("Golden_Coin", 4), (User.GetCoinIcon(456, out var price), (int)price));
        Assert.Equal(("Silva_Coin", 10), (User.GetCoinIcon(100, out price), (int)price));
        Assert.Equal(("Bronz_Coin", 1), (User.GetCoinIcon(1, out price), (int)price));
        Assert.Equal([84, 90, 86, 86], new[] { 0, 11, 101, 1_000_000 }.Select(n => User.GetCoinEffectRes(n)));
        Assert.Equal([5, 45, 0], new[]
        {
            User.ValueToCoin(CoinType.Coin_Silver, 456, false), User.ValueToCoin(CoinType.Coin_Silver, 456, true),
            User.ValueToCoin(CoinType.Max, 456, true),
        });
    }

    [Fact]
    public void Courses_have_their_levels()
    {
        User.SetTypeOfWuXueZaoYi(1, 250);
        User.SetTypeOfWuXueZaoYi(2, 10_000);          // beyond the last level
        User.SetTypeOfWuXueZaoYi(9, 1);
        Assert.Equal([(2, 250), (3, 10_000), (1, 0), (0, 0)], new[] { 1, 2, 3, 9 }.Select(User.GetTypeOfWuXueZaoYi));
        Assert.Equal((6, 2, 3), (User.GetAllWuXueZaoYi(), User.GetHigherWuXueZaoYi(), User.GetLowWuXueZaoYi()));
    }

    [Fact]
    public void Recruitment_levels_add_their_waves()
    {
        var recruitment = Recruitment.Instance;
        Assert.Equal(9, recruitment.RoleBornSecond);
        Assert.Null(recruitment.LevelUp());
        Assert.Equal(13, recruitment.RoleBornSecond);
        Assert.Equal("Building_Btn_Max", recruitment.LevelUp()!.Key);
    }

    [Fact]
    public void Play_testers_get_what_they_write()
    {
        var tables = DB;
        var shop = tables.BuildingsInfoTable.All.First(row => row.FunctionType == FunctionType.Special);
        tables.BuildUpgradeInfoTable.FindByBuildIDAndLevel(shop.ID, 1)!.UpgradeCost = new() { [77] = 10 };
        var panel = App.Templates.Make("screens/gm", App.Interface.Canvases[^1]);
        panel.FindDeep<Field>("medal").Words = "250";
        panel.FindDeep<Field>("money").Words = "a lot";
        panel.FindDeep<Field>("BuildFragment").Words = "5";
        panel.FindDeep<Button>("enterBtn").Invoke();
        Assert.Equal((250, 1000, 5, false), ((int)User.Medal, (int)User.Coin, User.GetFragmentNumber(77), panel.Exists));
    }
}
