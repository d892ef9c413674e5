namespace Game.Core;

public enum CoinType { Coin_Copper, Coin_Silver, Coin_Gold, Coin_Pt, Coin_BlueCrystal, Coin_Amethyst, Max }

// Large amounts are shown in the highest coin unit that the school has reached, so that they stay short.
public sealed partial class UserInfo
{
    static readonly (string Icon, int Effect)[] coinLooks =       // by CoinType
    [
        ("Bronz_Coin", 84), ("Silva_Coin", 90), ("Golden_Coin", 86), ("Platinum_Coin", 88), ("BlueDiamond_Coin", 82), ("Crystal_Coin", 92),
    ];

    /// <summary>What one coin of each unit is worth.</summary>
    BigInteger[] CoinUnit => field ??= CoinWorths();

    /// <summary>All is told in the old coins until the player has heard of the new ones.</summary>
    public int KnownCoinLv => Math.Clamp(SceneData.CoinLv - SceneData.UntoldCoins, 1, CoinUnit.Length);

    int HighestUnit => KnownCoinLv - 1;

    /// <summary>The school has come to a new unit.</summary>
    public void UpdateCoinLevel(int lv)
    {
        SceneData.CoinLv = lv;
        News.CoinLevelUpdate.Tell();
    }

    /// <summary>An amount, else the school's own coins, as text in the unit of a coin level, else in the highest one reached.</summary>
    public string GetCoinByUnit(BigInteger? amount = null, int coinLevel = -1)
    {
        int unit = coinLevel == -1 ? HighestUnit : coinLevel - 1;
        var (number, rest) = BigInteger.DivRem(amount ?? Coin, CoinUnit[unit]);
        return InWords(10 * number + (number < 100 ? rest * 10 / CoinUnit[unit] : 0));
    }

    static string InWords(BigInteger tenths) => (tenths % 10).IsZero ? $"{tenths / 10}" : $"{tenths / 10}.{tenths % 10}";

    public string GetCoinIcon(CoinType coinType) => (uint)coinType < (uint)coinLooks.Length ? coinLooks[(int)coinType].Icon : "";

    /// <summary>The icon and the text of an amount that the player owns or earns.</summary>
    /// <param name="beside">The amount beside which it is shown: both are told in the same coins, so that they can be compared.</param>
    public (string Icon, string Text) GetCoinIcon(BigInteger number, BigInteger beside = default)
    {
        int unit = UnitOf(beside > 0 ? beside : number);
        return (GetCoinIcon((CoinType)unit), GetCoinByUnit(number, unit + 1));
    }

    /// <summary>The same for every currency.</summary>
    public (string Icon, string Text) GetCoinIcon(Currency type, BigInteger number, BigInteger beside = default) => type switch
    {
        Currency.Coin => GetCoinIcon(number, beside),
        Currency.Honor => ("honour", $"{number}"),
        Currency.Diamond => ("diamond", $"{number}"),
        _ => ("medal", $"{number}"),
    };

    /// <summary>The same for a price. It is told to a tenth, and never less than what is paid.</summary>
    /// <param name="moneyLevel">The coin level that a table names for it, which holds until the player knows a higher one.</param>
    public (string Icon, string Text) GetPriceIcon(BigInteger price, int moneyLevel = 0)
    {
        if (moneyLevel > 0 && moneyLevel >= KnownCoinLv)
            return (GetCoinIcon((CoinType)(moneyLevel - 1)), $"{price / CoinUnit[moneyLevel - 1]}");
        int unit = UnitOf(price);
        return (GetCoinIcon((CoinType)unit), InWords((10 * price + CoinUnit[unit] - 1) / CoinUnit[unit]));
    }

    /// <summary>The highest that the player knows and the amount reaches.</summary>
    int UnitOf(BigInteger number)
    {
        int unit = HighestUnit;
        while (unit > 0 && number < CoinUnit[unit]) unit--;
        return unit;
    }

    /// <summary>The icon of a price, which turns into the number of those coins.</summary>
    public string GetCoinIcon(BigInteger number, out BigInteger price)
    {
        int unit = PriceUnit(number);
        price = number / CoinUnit[unit];
        return GetCoinIcon((CoinType)unit);
    }

    /// <summary>The effect that flies up when so many coins are picked up.</summary>
    public int GetCoinEffectRes(BigInteger number) => coinLooks[PriceUnit(number)].Effect;

    /// <summary>An amount in a unit: all of it, or only what does not make up a coin of the next unit.</summary>
    public BigInteger ValueToCoin(CoinType type, BigInteger value, bool toLower)
    {
        if (DB.CoinInfoTable.FindByID((int)type + 1) is not { } row) return 0;
        var coins = value / CoinUnit[(int)type];
        return toLower ? coins : coins % row.TransRate;
    }

    static BigInteger[] CoinWorths()
    {
        var rows = DB.CoinInfoTable.All;
        var worths = new BigInteger[rows.Count];
        worths[0] = 1;
        for (int i = 1; i < worths.Length; i++) worths[i] = worths[i - 1] * rows[i - 1].TransRate;
        return worths;
    }

    /// <summary>A price of exactly one coin is told in the unit below.</summary>
    int PriceUnit(BigInteger number)
    {
        int unit = HighestUnit;
        while (unit > 0 && number <= CoinUnit[unit]) unit--;
        return unit;
    }
}
