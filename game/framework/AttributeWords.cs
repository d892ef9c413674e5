using System.Globalization;

namespace Game.Framework;

public static class AttributeWords
{
    const int Percent = 999;

    /// <summary>So much of an attribute, as players read it: coins with their sign, other things in their unit.</summary>
    /// <param name="sign">"+" for what is added to it.</param>
    /// <param name="beside">What it is compared with.</param>
    public static string InWords(this AttributeInfo attribute, BigInteger value, string sign = "", BigInteger beside = default) =>
        attribute.unit == 0 && IsMoney(attribute.Type) ? Currency.Coin.InWords(value, sign, beside)
        : $"{sign}{(attribute.unit == Percent ? Hundredth(value) : value)}{DB.LanguageTable.FindByID(attribute.unit)?.Value}";

    /// <summary>A bed gives stamina; wherever else it is told of, work takes it.</summary>
    public static string SignOf(this BuildingsInfo row, AttributeInfo gain) =>
        gain.Type == AttributeEnum.MasterPhysical && row.BuildingType != BuildingType.Lounge ? "-" : "+";

    static string Hundredth(BigInteger value) => ((decimal)value / 100).ToString("0.##", CultureInfo.InvariantCulture);

    static bool IsMoney(AttributeEnum type) =>
        type is AttributeEnum.Coin or AttributeEnum.ShoppingMoney or AttributeEnum.MasterMoney or AttributeEnum.WorkMoney
            or AttributeEnum.FinishMoney;
}
