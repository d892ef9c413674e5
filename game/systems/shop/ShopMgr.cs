using Game.Traits;

namespace Game.Systems;

public enum ShoppingType { Resources, Diamond }

/// <summary>
/// The shop: packs that last for ever, goods that change every few days, and diamonds for watching the travelling players. The other part of this
/// class brings new goods.
/// </summary>
public sealed partial class ShopMgr : SchoolMgr<ShopMgr>
{
    readonly HashSet<int> inUse = [];

    static ShareData Player => User.ShareData;

    public override void Init()
    {
        Open();
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnSystemOpen, part =>
        {
            if (part is UnlockSystemEnum.ShopSys or UnlockSystemEnum.BuffShop or UnlockSystemEnum.TimeShop) Open();
        });
    }

    /// <summary>Everything that the player has bought for ever holds from now on.</summary>
    void InitBuff()
    {
        if (!User.IsOpen(UnlockSystemEnum.BuffShop)) return;
        foreach (int id in Player.BuffFormShopMap) SetBuff(id);
    }

    void SetBuff(int id)
    {
        if (DB.ShopInfoTable.FindByID(id) is not { Type: ShopType.Pack } pack || !inUse.Add(id)) return;
        if (pack.Content() == PackContent.NothingToWatch) AdMgr.Instance.breakAudio = true;
        if (pack.Content() != PackContent.Bonuses) return;
        foreach (string bonus in pack.itemNum.Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (bonus.Split(',') is [var attribute, var value])
                AttributeMgr.Instance.CacAttribute(null, int.Parse(attribute), BigInteger.Parse(value));
    }

    // ---- buying ----

    /// <summary>The pack is the player's.</summary>
    public bool GetRechargeBuffState(int id) => Player.BuffFormShopMap.Contains(id);

    /// <summary>These goods are sold.</summary>
    public bool GetTimeShopProductSate(int id) => Player.TimeShopProductState.TryGetValue(id, out bool isSold) && isSold;

    /// <summary>What keeps the player from buying an offer.</summary>
    public Refusal? MayBuy(ShopInfo offer) =>
        offer.Content() == PackContent.Idea ? new(Missing)
        : GetRechargeBuffState(offer.ID) || GetTimeShopProductSate(offer.ID) ||
            offer.Type == ShopType.Goods && !Player.TimeShopProductState.ContainsKey(offer.ID) ? new("ShoppingCentre_17")
        : User.MayPay(offer.Cost(), "", "ShoppingCentre_11");

    /// <summary>Buys an offer, or begins to watch for a pack of diamonds.</summary>
    public Refusal? Shopping(ShoppingType type, int id)
    {
        if (type == ShoppingType.Diamond)
        {
            if (DB.RechargeInfoTable.FindByID(id) is not { Ads: > 0 } pack) return new(Missing);
            int left = PlaysLeft(pack);
            return AdMgr.Instance.PlayRewardVideo(RewardAdType.Recharge, then: () => VideoCallBack(pack, left));
        }
        if (DB.ShopInfoTable.FindByID(id) is not { } offer) return new(Missing);
        if (MayBuy(offer) is { } refusal) return refusal;
        User.Pay(offer.Cost(), "");
        if (offer.Type == ShopType.Goods)
        {
            Player.TimeShopProductState[id] = true;
            User.SaveFragmentNumber(offer.Items, int.Parse(offer.itemNum));
            return null;
        }
        Player.BuffFormShopMap.Add(id);
        SetBuff(id);
        return null;
    }

    /// <summary>How often one still has to watch today for a pack of diamonds.</summary>
    public static int PlaysLeft(RechargeInfo pack) => Player.RechargeAdCount.TryGetValue(pack.ID, out int left) ? left : pack.Ads;

    /// <summary>The player has watched for a pack of diamonds. When it was often enough the pack is theirs, and they may begin anew.</summary>
    /// <param name="left">As it was when the play began: a new day may have set the count back since.</param>
    void VideoCallBack(RechargeInfo pack, int left)
    {
        Player.RechargeAdCount[pack.ID] = left > 1 ? left - 1 : pack.Ads;
        if (left <= 1)
        {
            int diamonds = pack.BaseDiamond + pack.ExtraDiamond + (Player.FirstRecharge ? 0 : pack.FirstPayExtra);
            Player.FirstRecharge = true;
            User.Diamond += diamonds;
        }
        RefreshDiamondShopInfo.Tell();
    }

    const string Missing = "Skin_Stay_Tuned";
}

public static class ShopInfoExtension
{
    /// <summary>Nothing for goods.</summary>
    public static PackContent? Content(this ShopInfo offer) => offer.Type == ShopType.Pack ? (PackContent)offer.Items : null;

    public static Price Cost(this ShopInfo offer)
    {
        return new(0, Of(ShopCurrency.Medal), Of(ShopCurrency.Diamond), Franc: Of(ShopCurrency.Franc));

        BigInteger Of(ShopCurrency currency) => offer.Price.GetValueOrDefault((int)currency);
    }
}
