using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.UI;

/// <summary>The school in numbers: what comes in each minute, and what there is.</summary>
public sealed class SchoolStateView : ViewBase
{
    const int Market = 2008;                          // which makes everything that comes in more

    [Bind] readonly DImage coinIcon = null!;
    [Bind] readonly DText moneyLately = null!, honorLately = null!, medalLately = null!;
    [Bind] readonly DText moneySpeed = null!, honorSpeed = null!, medalSpeed = null!, roleEnterSpeed = null!, roleFinishSpeed = null!,
        studentEffciency = null!, roleNumber = null!, buildNumber = null!, assissBuildingNumber = null!, masterNumber = null!, restRoomNumber = null!;

    public override void Init()
    {
        (coinIcon.Sprite, moneySpeed.Words) = User.GetCoinIcon(WithMarket(Currency.Coin, User.GetMoneySpeed));
        honorSpeed.Words = OneDecimal(WithMarket(Currency.Honor, User.EarnedIn(Currency.Honor, Share)));
        medalSpeed.Words = OneDecimal(WithMarket(Currency.Medal, User.EarnedIn(Currency.Medal, Share)));
        ShowLately(moneyLately, Currency.Coin);
        ShowLately(honorLately, Currency.Honor);
        ShowLately(medalLately, Currency.Medal);
        roleEnterSpeed.Words = $"{User.GetStudentSpeed:0.0}";
        roleFinishSpeed.Words = Warn(OneDecimal(Income.Instance.FinishSpeed), (float)Income.Instance.FinishSpeed / Share < User.GetStudentSpeed);
        studentEffciency.Words = Warn($"{(float)Recruitment.Instance.StudentEfficiency / 60:0.0}",
            UIDataMgr.GetDataState(CrowdedPlace.School).State >= Fullness.Overfull);
        int most = BuildingMgr.Instance.StudentLimit;
        roleNumber.Words = Warn($"{User.RoleNumber}/{most}", User.RoleNumber >= most);
        buildNumber.Words = $"{GetBuildNumber(FunctionType.Teaching)}";
        assissBuildingNumber.Words = $"{GetBuildNumber(FunctionType.Special)}";
        masterNumber.Words = $"{AbilityMasterMgr.Instance.AmList.Count}";
        restRoomNumber.Words = $"{GetBuildNumber(FunctionType.Masters)}";
    }

    /// <summary>Red where people find no place.</summary>
    static string Warn(string number, bool isFull) => isFull ? $"[red]{number}[/]" : number;

    /// <summary>Nothing in the first minutes of a visit.</summary>
    static void ShowLately(DText text, Currency type) =>
        text.Words = Takings.Instance.PerMinute(type) is { Sign: > 0 } lately ? Texts.Get("State_Lately", type.InWords(lately)) : "";

    static int GetBuildNumber(FunctionType type) => BuildingMgr.Instance.GetBuildingsByFuncType(type).Count;

    /// <summary>With what the markets of the school add to the coins, the honour or the medals.</summary>
    static BigInteger WithMarket(Currency type, BigInteger speed)
    {
        int more = 0;
        foreach (var market in BuildingMgr.Instance.GetBuildingsByID(Market))
            more += DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Market, market.BuildingLv)?.AddRates.ElementAtOrDefault(type - Currency.Coin) ?? 0;
        return speed * (Share + more) / Share;
    }

    /// <summary>A number that counts in ten-thousandths. Nobody reads the decimal of a large one.</summary>
    static string OneDecimal(BigInteger number) => number < 100 * Share ? $"{(double)number / Share:0.0}" : $"{number / Share}";
}
