using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Data;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.Start;

/// <summary>
/// For play-testing: whatever is written here, the player has. What is left empty stays as it is. A tapped building comes into the
/// hand.
/// </summary>
public sealed class GMView : Component
{
    const int Cards = 10;                             // drawn at a time

    [Bind] readonly Field money = null!, honor = null!, medal = null!, adCount = null!, BuildFragment = null!;
    [Bind] readonly Choice BuildId = null!;
    [Bind] readonly Node building = null!;
    [Bind] readonly Text state = null!;
    [Bind] readonly Button closeBtn = null!, closeMask = null!;

    /// <summary>Those that are built from fragments.</summary>
    static BuildingsInfo[] Buildings =>
        [.. DB.BuildingsInfoTable.All.Where(row => row.FunctionType == FunctionType.Special)];

    protected override void OnWake()
    {
        var school = BuildingMgr.Instance;
        state.Words = $"{school.GetTotalBuildingNum()} buildings with {school.GetTotalBuildingLevel()} levels, {User.RoleNumber} students: " +
            (school.GetFuncBuildingLineUp(FunctionType.Teaching) ? "the queues could take them all" : "too many for the queues");
        foreach (var row in DB.BuildingsInfoTable.All) AddBuilding(row);
        BuildId.Options = [.. Buildings.Select(row => $"{row.ID}")];
        closeBtn.Add(Node.Remove);
        closeMask.Add(Node.Remove);
    }

    void AddBuilding(BuildingsInfo row)
    {
        var button = building.Copy();
        button.Find<Image>("picture").Sprite = row.Icon;
        button.Get<Button>()!.Add(() =>
        {
            Node.Remove();
            GameManager.Instance.Take(row);
        });
        button.Active = true;
    }

    void BtnClick()
    {
        if (BigInteger.TryParse(money.Words, out var coins)) User.Coin = coins;
        if (BigInteger.TryParse(honor.Words, out var honour)) User.Honor = honour;
        if (BigInteger.TryParse(medal.Words, out var medals)) User.Medal = medals;
        if (int.TryParse(BuildFragment.Words, out int fragments))
            User.SaveFragmentNumber(GetBuildFragmentID(Buildings[BuildId.Value].ID), fragments);
        if (int.TryParse(adCount.Words, out int videos)) User.AdCount = videos;
        Node.Remove();
    }

    void DrawForDiamonds() => Show(DrawCardMgr.Instance.Diamond_DrawCards(Cards));
    void DrawForMedals() => Show(DrawCardMgr.Instance.Medal_DrawCards(Cards));
    static void Show(List<int> drawn) => UIMgr.Instance.ShowMsg(string.Join(", ", drawn));

    static int GetBuildFragmentID(int building) =>
        DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(building, 1)?.UpgradeCost.Keys.LastOrDefault() ?? 0;
}
