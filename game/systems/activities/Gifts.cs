using Game.Economy;
using Game.Framework;

namespace Game.Systems;

/// <summary>What the gifts of the tables are, and how the player gets them.</summary>
public static class Gifts
{
    public static Reward Reward(this SignInfo day) => Of(day.RewardType, day.RewardID, day.ResourceParam);
    public static Reward Reward(this TomorrowInfo day) => Of(day.RewardType, day.RewardID, day.ResourceParam);
    public static Reward Reward(this ADInfo step) => step.RewardType == RewardType.Money
        ? new((VideoCurrency)step.RewardID == VideoCurrency.Medal ? Currency.Medal : Currency.Coin, step.ResourceParam)
        : Of(step.RewardType, step.RewardID, step.ResourceParam);

    static Reward Of(RewardType type, int id, BigInteger amount) => type != RewardType.Money ? new((RewardKind)type, id, amount)
        : new(((GiftCurrency)id).ToCurrency(), amount);

    internal static Currency ToCurrency(this GiftCurrency gift) => gift switch
    {
        GiftCurrency.Coin => Currency.Coin,
        GiftCurrency.Honor => Currency.Honor,
        GiftCurrency.Diamond => Currency.Diamond,
        _ => Currency.Medal,
    };

    /// <summary>
    /// Gives one, and shows it. It is noted before the purse is filled, and saved together with it: nobody gets it twice, and none is lost.
    /// A master needs a free bed, and waits until there is one.
    /// </summary>
    internal static Refusal? Give(Reward gift, Action note)
    {
        if (gift.Kind == RewardKind.Master && AbilityMasterMgr.Instance.GiveMaster(gift.Id) is { } refusal) return refusal;
        note();
        if (gift.Kind == RewardKind.Currency) User.Give((Currency)gift.Id, gift.Amount);
        UIMgr.Instance.OpenUIPage(UIDefined.RewardView, [gift]);
        return null;
    }
}
