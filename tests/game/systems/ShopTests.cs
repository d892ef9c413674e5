using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Systems;
using Game.Traits;

namespace Tests.Game.Systems;

public sealed class ShopTests : IDisposable
{
    readonly Playthrough game = new(RoundNumbers.Set);

    static ShopMgr Shop => ShopMgr.Instance;

    public ShopTests()
    {
        foreach (var part in new[] { UnlockSystemEnum.ShopSys, UnlockSystemEnum.BuffShop, UnlockSystemEnum.TimeShop })
            Dispatcher.Instance.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Opened, (int)part));
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Goods_are_sold_once_and_only_for_the_whole_price()
    {
        var goods = DB.ShopInfoTable.FindByID(User.ShareData.TimeShopProductState.Keys.First())!;
        User.Medal = goods.Cost().Medal - 1;
        Assert.NotNull(Shop.Shopping(ShoppingType.Resources, goods.ID));
        Assert.Equal(0, User.GetFragmentNumber(goods.Items));
        User.Medal = goods.Cost().Medal * 2;
        Assert.Null(Shop.Shopping(ShoppingType.Resources, goods.ID));
        Assert.NotNull(Shop.Shopping(ShoppingType.Resources, goods.ID));
        Assert.Equal((goods.Cost().Medal, int.Parse(goods.itemNum)), (User.Medal, User.GetFragmentNumber(goods.Items)));
    }

    [Fact]
    public void What_is_no_longer_on_offer_is_not_sold()
    {
        var gone = DB.ShopInfoTable.FindByType(ShopType.Goods).First(goods => !User.ShareData.TimeShopProductState.ContainsKey(goods.ID));
        User.Medal = 1_000_000;
        Assert.NotNull(Shop.Shopping(ShoppingType.Resources, gone.ID));
        Assert.Equal(1_000_000, User.Medal);
    }

    [Fact]
    public void A_play_that_ends_after_midnight_counts_for_the_day_on_which_it_began()
    {
        User.ShareData.RechargeAdCount[1] = 1;
        Assert.Null(Shop.Shopping(ShoppingType.Diamond, 1));
        game.Almanac.Skipped += TimeSpan.FromDays(1);
        game.Pass(20);
        Assert.Equal((20, 3), ((int)User.Diamond, User.ShareData.RechargeAdCount[1]));
    }

    [Fact]
    public void A_pack_holds_for_ever_and_in_every_school_but_only_once()
    {
        var pack = DB.ShopInfoTable.All.First(offer => offer is { Type: ShopType.Pack, Items: 2 });
        var (attribute, bonus) = pack.itemNum.Split(';')[0].Split(',') is [var id, var value] ? (int.Parse(id), int.Parse(value)) : default;
        User.Medal = 1_000_000;
        User.Diamond = 1_000_000;
        User.Franc = 1_000_000;
        var before = Global(attribute);
        Assert.Null(Shop.Shopping(ShoppingType.Resources, pack.ID));
        Assert.Equal(before + bonus, Global(attribute));
        game.Start();
        Assert.Equal(before + bonus, Global(attribute));
        game.GoTo(1002);
        Assert.Equal(before + bonus + SceneMgr.Instance.Row.GlobalData.GetValueOrDefault(attribute), Global(attribute));
        Assert.NotNull(Shop.Shopping(ShoppingType.Resources, pack.ID));
    }

    static BigInteger Global(int attribute)
    {
        var row = DB.AttributeInfoTable.FindByID(attribute)!;
        return GlobalAttriBute.Instance.GlobalData.GetAttriButeData(row.Type, row.ValueType);
    }

    [Fact]
    public void Diamonds_come_after_the_third_play_and_only_for_those_who_see_the_end()
    {
        for (int seen = 0; seen < 3; seen++)
        {
            Assert.Equal(0, User.Diamond);
            Assert.Null(Shop.Shopping(ShoppingType.Diamond, 1));
            game.Pass(5);
            game.Tap("panel/closeBtn");     // too early
            game.Pass(10);
            Assert.Equal(seen, User.AdCount);
            Assert.Null(Shop.Shopping(ShoppingType.Diamond, 1));
            game.Pass(10);
            Assert.Equal(seen + 1, User.AdCount);
            Assert.NotNull(Shop.Shopping(ShoppingType.Diamond, 1));
            game.Pass(60);
        }
        Assert.Equal((20, 3), ((int)User.Diamond, User.ShareData.RechargeAdCount[1]));
    }
}
