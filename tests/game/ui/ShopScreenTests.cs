using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Systems;

namespace Tests.Game;

public sealed class ShopScreenTests : IDisposable
{
    readonly Playthrough game = new(RoundNumbers.Set);

    public void Dispose() => game.Dispose();

    void Enter()
    {
        TestGame.Unlock(UnlockSystemEnum.ShopSys, UnlockSystemEnum.BuffShop, UnlockSystemEnum.TimeShop);
        game.Start();
        game.Tap("shopBtn");
        game.Pass(1);
    }

    /// <summary>The first that is for sale.</summary>
    static Node Cell(string kind) => Seen.Node(kind).Parent!.Children.First(cell => cell.IsLive);

    [Fact]
    public void Goods_are_asked_about_paid_once_and_gone()
    {
        Enter();
        int offer = User.ShareData.TimeShopProductState.Keys.First();
        Cell("goods").Find<DBtn>("buyBtn").Invoke();
        game.Pass(1);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.ConfirmView));                  // there is nothing to pay with

        Assert.Equal("button-grey", Tag());
        User.Medal = 100;                             // they come in while one looks
        Assert.Equal("button-green", Tag());
        Cell("goods").Find<DBtn>("buyBtn").Invoke();
        game.Pass(1);
        game.Tap("answers/okBtn");
        game.Pass(1);
        Assert.True(User.ShareData.TimeShopProductState[offer]);
        var medals = User.Medal;
        Assert.True(medals < 100);
        Assert.False(Cell("goods").Find<DBtn>("buyBtn").IsInteractable);
        Assert.NotNull(ShopMgr.Instance.Shopping(ShoppingType.Resources, offer));
        Assert.Equal((medals, false), (User.Medal, UIMgr.Instance.IsOpen(UIDefined.ConfirmView)));

        static string Tag() => Cell("goods").FindDeep("tag")!.Get<Image>()!.Sprite;
    }

    [Fact]
    public void Scraps_are_sold_with_the_names_of_those_houses_that_still_want_them()
    {
        Enter();
        User.Medal = 100;
        int scrap = DB.ShopInfoTable.FindByID(User.ShareData.TimeShopProductState.Keys.First())!.Items;
        foreach (var star in DB.BuildUpgradeInfoTable.All.Where(level => level.Level == 6 && level.UpgradeCost.ContainsKey(scrap)))
        {
            Assert.Contains(DB.BuildingsInfoTable.FindByID(star.BuildID)!.Name, Question());
            User.ShareData.SpecialBuildInfo[star.BuildID] = new() { Lv = star.Level };
        }
        Assert.EndsWith(Texts.Get("Shop_NoStars"), Question());

        string Question()
        {
            Cell("goods").Find<DBtn>("buyBtn").Invoke();
            return Seen.Node("ConfirmView").FindDeep<DText>("msg").Words;
        }
    }

    [Fact]
    public void Diamonds_come_to_whoever_watches_often_enough()
    {
        Enter();
        for (int left = 3; left > 0; left--)
        {
            var bag = Cell("diamonds");
            Assert.EndsWith($"{left}", bag.FindDeep<DText>("price").Words);
            bag.Find<DBtn>("buyBtn").Invoke();
            game.Pass(90);                            // the play, and until the players have rested
        }
        Assert.Equal(20, User.Diamond);               // the first bag holds twice as much
    }
}
