namespace Game.Framework;

/// <summary>A price as words: each amount beside the sign of its currency, and pale red where the player has too little.</summary>
public static class PriceWords
{
    const string Lacking = "#ffb09c";

    /// <summary>An amount beside its icon.</summary>
    /// <param name="sign">"+" for what the player gets.</param>
    /// <param name="beside">What it is compared with.</param>
    public static string InWords(this Currency type, BigInteger amount, string sign = "", BigInteger beside = default) =>
        User.GetCoinIcon(type, amount, beside) is var (icon, words) ? $"[@{icon}]\u00a0{sign}{words}" : "";

    /// <param name="moneyLevel">The unit of the coins, if a table names one.</param>
    /// <param name="isCounted">It says what the player has of it, too.</param>
    public static string InWords(this Price price, int moneyLevel = 0, bool isCounted = false)
    {
        var parts = new List<string>();
        AddMoney(Currency.Coin, price.Coin, User.Coin);
        AddMoney(Currency.Honor, price.Honor, User.Honor);
        AddMoney(Currency.Medal, price.Medal, User.Medal);
        AddMoney(Currency.Diamond, price.Diamond, User.Diamond);
        if (price.Fragments is (var item, > 0 and var number))
        {
            int owned = User.GetFragmentNumber(item);          // nothing else tells how many there are
            Add(DB.ItemInfoTable.FindByID(item)?.Icon ?? "", $"{owned}/{number}", owned >= number);
        }
        return string.Join("   ", parts);

        void AddMoney(Currency type, BigInteger amount, BigInteger owned)
        {
            if (amount <= 0) return;
            var (icon, words) = type == Currency.Coin ? User.GetPriceIcon(amount, moneyLevel) : User.GetCoinIcon(type, amount);
            Add(icon, isCounted && type != Currency.Coin ? $"{owned}/{words}" : words, owned >= amount);
        }

        void Add(string icon, string amount, bool isThere) =>
            parts.Add($"[@{icon}]\u00a0" + (isThere ? amount : $"[{Lacking}]{amount}[/]"));
    }
}
