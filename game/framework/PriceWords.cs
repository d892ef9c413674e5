using Game.Core;

namespace Game.Framework;

/// <summary>A price as words: each amount beside the sign of its currency, and pale red where the player has too little.</summary>
public static class PriceWords
{
    const string Lacking = "#ffb09c";

    static UserInfo User => UserInfo.Instance;

    public static string InWords(this Price price)
    {
        var parts = new List<string>();
        var (coin, coins) = User.GetCoinIcon(price.Coin);
        if (price.Coin > 0) Add(coin, coins, User.Coin >= price.Coin);
        if (price.Honor > 0) Add("honour", price.Honor, User.Honor >= price.Honor);
        if (price.Medal > 0) Add("medal", price.Medal, User.Medal >= price.Medal);
        if (price.Diamond > 0) Add("diamond", price.Diamond, User.Diamond >= price.Diamond);
        if (price.Fragments is (var item, > 0 and var number))
            Add(TableManager.Instance.DB.ItemInfoTable.FindByID(item)?.Icon ?? "", number, User.GetFragmentNumber(item) >= number);
        return string.Join("   ", parts);

        void Add(string icon, object amount, bool isThere) => parts.Add($"[@{icon}]\u00a0" + (isThere ? $"{amount}" : $"[{Lacking}]{amount}[/]"));
    }
}
