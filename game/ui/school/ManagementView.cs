using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>A season in ten lines, each beside the season before it, and what the bookkeeper advises.</summary>
public sealed class ManagementView : ViewBase<int>
{
    [Bind] readonly ReportLine roleNumber = null!, finishNumber = null!, outNumber = null!, money = null!, buildMoney = null!, masterMoney = null!,
        roleEnterSpeed = null!, roleFinishSpeed = null!, getMoneySpeed = null!, masterSalarySpeed = null!;
    [Bind] readonly DText tips = null!;
    [Bind] readonly Node brackets = null!;

    public override void Init(int report)
    {
        var books = ManagementDataMgr.Instance;
        var (now, before) = (books.GetManagement(report), books.GetSeasonBefore(report));
        roleNumber.Count(now.EnterNumber, before?.EnterNumber);
        finishNumber.Count(now.FinishNumber, before?.FinishNumber);
        outNumber.Count(now.OutNumber, before?.OutNumber);

        var (wages, wagesBefore) = (now.MasterWages.ToBigInteger(), before?.MasterWages.ToBigInteger());
        money.Coins(now.GetMoney.ToBigInteger(), before?.GetMoney.ToBigInteger());
        buildMoney.Coins(now.PayMoney.ToBigInteger() - wages, before?.PayMoney.ToBigInteger() - wagesBefore);
        masterMoney.Coins(wages, wagesBefore);

        roleEnterSpeed.Rate(now.RoleEnterSpeed / 60, before?.RoleEnterSpeed / 60);
        roleFinishSpeed.Rate((float)now.RoleFinishSpeed.ToBigInteger() / 60, (float?)before?.RoleFinishSpeed.ToBigInteger() / 60);
        getMoneySpeed.Coins(now.GetMoneySpeed.ToBigInteger(), before?.GetMoneySpeed.ToBigInteger());
        masterSalarySpeed.Coins(now.Wages.ToBigInteger(), before?.Wages.ToBigInteger());
        brackets.Active = before != null;
        tips.Words = Advice.Now;
    }
}
