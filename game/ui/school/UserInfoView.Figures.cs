using Game.Economy;
using Game.Framework;
using Game.World;

namespace Game.UI;

// The school in figures. What comes in each minute is reckoned by Income; this page only reads it.
public sealed partial class UserInfoView
{
    const float Percent = 100;                        // chances count in ten-thousandths

    [Bind] readonly DImage coinIcon = null!, feeIcon = null!;
    [Bind] readonly DText moneySpeed = null!, honorSpeed = null!, roleBornSpeed = null!, enterPrecent = null!, roleEnterText = null!,
        TeachSpeed = null!, ArenaSpeed = null!, HallSpeed = null!, enterMoney = null!, shoppingMoney = null!, workEndHonor = null!,
        studentNumber = null!, shoppingPrecent = null!, StudyNumber = null!, LineNumber = null!, masterNumber = null!,
        WorkNumber = null!, groundNumber = null!, buildNumber = null!;

    void RefreshFigures()
    {
        var (income, buildings, masters) = (Income.Instance, BuildingMgr.Instance, AbilityMasterMgr.Instance);
        (coinIcon.Sprite, moneySpeed.Words) = User.GetCoinIcon(User.GetMoneySpeed);
        honorSpeed.Words = $"{BigInteger.Max(User.EarnedIn(Currency.Honor, 1), Takings.Instance.PerMinute(Currency.Honor))}";
        roleBornSpeed.Words = $"{Recruitment.Instance.RoleBornSecond:0.0}";
        enterPrecent.Words = $"{(float)income.RoleEnterPercent / Percent}%";
        shoppingPrecent.Words = $"{(float)income.ShoppingPrecentNumber / Percent}%";
        roleEnterText.Words = $"{User.GetStudentSpeed:0.0}";
        ShowRoom(TeachSpeed, (float)Recruitment.Instance.StudentEfficiency / 60);
        ShowRoom(ArenaSpeed, (float)buildings.GetStudentEfficiency(FunctionType.Exam) / Share);
        ShowRoom(HallSpeed, (float)income.FinishSpeed / Share);
        (feeIcon.Sprite, enterMoney.Words) = User.GetCoinIcon(income.EnrolmentFee);
        shoppingMoney.Words = Currency.Coin.InWords(buildings.GetBuildingsByTypeFlag(TypeFlag.Special)
            .Aggregate(BigInteger.Zero, (sum, shop) => sum + Takings.Instance.PerMinute(Currency.Coin, shop)));
        workEndHonor.Words = $"{income.HonourOfLessons}";

        var classrooms = buildings.GetBuildingsByFuncType(FunctionType.Teaching);
        StudyNumber.Words = $"{classrooms.Sum(room => room.GetRoomStudentNum())}";
        LineNumber.Words = $"{buildings.BuildingLineUpNum}";
        buildNumber.Words = $"{buildings.GetTotalBuildingNum()}";
        studentNumber.Words = $"{User.RoleNumber}/{buildings.StudentLimit}";
        masterNumber.Words = $"{masters.AmList.Count}/{masters.GetMaxCount()}";
        WorkNumber.Words = $"{masters.AmList.Aggregate(BigInteger.Zero, (sum, master) => sum + master.RoleInfo.Strength())}";
        groundNumber.Words = $"{User.GroundLv}/{1 + MapMgr.Instance.Plots.Count()}";     // the first came with the school
    }

    /// <summary>How many students a minute a part of their road can take: red if more enrol.</summary>
    static void ShowRoom(DText text, float students) => text.Words = students < User.GetStudentSpeed ? $"[red]{students:0.0}[/]" : $"{students:0.0}";
}
