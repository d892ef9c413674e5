using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.UI;

/// <summary>The shop: goods that change every few days, packs that last, and diamonds for whoever watches the travelling players.</summary>
public sealed class ShoppingView : ViewBase
{
    [Bind] readonly Node WeekSaleItem = null!, CheatsItem = null!, goods = null!, pack = null!, diamonds = null!;
    [Bind] readonly DText LeftTime = null!;

    static ShareData Player => User.ShareData;
    static ShopMgr Shop => ShopMgr.Instance;

    protected override void OnEnable()
    {
        Shop.RefreshWeekShopinfo += Refresh;
        Shop.RefreshDiamondShopInfo += Refresh;
        Shop.RefreshWeekShopinfoTime += ShowTime;
        User.News.OnMedalUpdate += OnMedals;
    }

    protected override void OnDisable()
    {
        Shop.RefreshWeekShopinfo -= Refresh;
        Shop.RefreshDiamondShopInfo -= Refresh;
        Shop.RefreshWeekShopinfoTime -= ShowTime;
        User.News.OnMedalUpdate -= OnMedals;
    }

    /// <summary>Graduates bring some while one looks: what has come within reach turns green.</summary>
    void OnMedals(BigInteger now) => Refresh();

    public override void Init()
    {
        Refresh();
        ShowTime(Player.NextRefreshTimeShop - App.Surroundings.LocalNow.Ticks);
    }

    void Refresh()
    {
        WeekSaleItem.Active = User.IsOpen(UnlockSystemEnum.TimeShop);
        CheatsItem.Active = User.IsOpen(UnlockSystemEnum.BuffShop);
        goods.Fill([.. Player.TimeShopProductState.Keys.Select(DB.ShopInfoTable.FindByID).OfType<ShopInfo>()], (cell, offer) =>
            Show(cell, offer, $"{DB.ItemInfoTable.FindByID(offer.Items)?.Name} ×{offer.itemNum}",
                Shop.GetTimeShopProductSate(offer.ID) ? "ShoppingCentre_17" : null));
        pack.Fill([.. DB.ShopInfoTable.FindByType(ShopType.Pack)], (cell, offer) =>
        {
            Show(cell, offer, offer.ItemName, offer.Content() == PackContent.Idea ? "ShoppingCentre_9"
                : Shop.GetRechargeBuffState(offer.ID) ? "ShoppingCentre_18" : null);
            var use = cell.FindDeep<DText>("use");
            (use.Node.Active, use.Words) = (true, UseOf(offer));
        });
        diamonds.Fill([.. DB.RechargeInfoTable.All.Where(bag => bag.Ads > 0)], ShowDiamonds);
    }

    /// <summary>What a pack is good for.</summary>
    static string UseOf(ShopInfo pack) => Texts.Get($"Shop_Use_{pack.ID}",
        pack.itemNum.Split(',') is [var id, var value] ? DB.AttributeInfoTable.FindByID(int.Parse(id))!.InWords(Math.Abs(int.Parse(value))) : "");

    /// <param name="end">The words for why it can no longer be had, or not yet.</param>
    void Show(Node cell, ShopInfo offer, string name, string? end)
    {
        string discount = offer.DisPrice > 0 ? Texts.Get("Shop_Was", offer.DisPrice)
            : offer.DisCount > 0 ? $"{offer.DisCount:0.#} {Texts.Get("ShoppingCentre_16")}" : "";
        cell.Get<ShoppingItem>()!.Init(offer.Sprite, name, offer.Cost().InWords(), discount, end == null ? "" : Texts.Get(end),
            () => Ask(offer, name), Shop.MayBuy(offer) == null);
    }

    /// <summary>Nobody is asked who could not pay.</summary>
    void Ask(ShopInfo offer, string name)
    {
        if (!UIMgr.Instance.IsDone(Shop.MayBuy(offer))) return;
        var (currency, amount) = offer.Price.First();
        string money = Texts.Get((ShopCurrency)currency switch
        {
            ShopCurrency.Medal => "Building_Detail_Medal",
            ShopCurrency.Diamond => "ShoppingCentre_21",
            _ => "ShoppingCentre_20",
        });
        string houses = offer.Type == ShopType.Goods ? string.Join(", ", HousesThatWant(offer.Items)) : "";
        string use = offer.Type != ShopType.Goods ? "" : "\n" + (houses == "" ? Texts.Get("Shop_NoStars") : Texts.Get("Shop_Stars", houses));
        UIMgr.Instance.ShowConfirmView(new(name, Texts.Get("ShoppingCentre_19", amount, money, name) + use, () =>
        {
            if (UIMgr.Instance.IsDone(Shop.Shopping(ShoppingType.Resources, offer.ID))) Refresh();
        }));
    }

    static IEnumerable<string> HousesThatWant(int scrap) => DB.BuildUpgradeInfoTable.All
        .Where(level => level.UpgradeCost.GetValueOrDefault(scrap) > 0 && level.Level > BuildingMgr.Instance.GetSpecialBuildLevel(level.BuildID))
        .Select(level => DB.BuildingsInfoTable.FindByID(level.BuildID)!.Name).Distinct();

    /// <summary>So many plays for a bag, and the first bag holds more.</summary>
    void ShowDiamonds(Node cell, RechargeInfo bag)
    {
        int extra = bag.ExtraDiamond + (Player.FirstRecharge ? 0 : bag.FirstPayExtra);
        string name = $"{bag.BaseDiamond} {Texts.Get("ShoppingCentre_1")}" + (extra > 0 ? $" [green](+{extra})[/]" : "");
        string badge = Player.FirstRecharge || bag.FirstPayExtra == 0 ? "" : Texts.Get("ShoppingCentre_4");
        cell.Get<ShoppingItem>()!.Init(bag.Sprite, name, $"[@film]\u00a0{Texts.Get("Ad_Watch")} ×{ShopMgr.PlaysLeft(bag)}", badge, "",
            () => UIMgr.Instance.IsDone(Shop.Shopping(ShoppingType.Diamond, bag.ID)));
    }

    void ShowTime(long ticks)
    {
        var left = new TimeSpan(Math.Max(0, ticks));
        LeftTime.Words = left.Days == 0 ? Texts.Clock(left)
            : Texts.Get("ShoppingCentre_8", left.Days, left.Hours.ToString("00"), left.Minutes.ToString("00"), left.Seconds.ToString("00"));
    }
}
