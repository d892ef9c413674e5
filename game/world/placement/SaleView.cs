using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.UI;

namespace Game.World;

/// <summary>Says what the building in the hand is worth, and asks once more. Whoever does not sell gets it back as it was.</summary>
public sealed class SaleView : ViewBase
{
    const int FirstSchool = 1001, FirstClassroom = 1001;

    [Bind] readonly DBtn Ok_Btn = null!;
    [Bind] readonly Image picture = null!;
    [Bind] readonly Text question = null!;
    [Bind("price/icon")] readonly Image coin = null!;
    [Bind("price/amount")] readonly Text Price = null!;
    [Bind("medal/amount")] readonly Text Medal = null!;
    [Bind("honor/amount")] readonly Text Honor = null!;

    static GameManager Hand => GameManager.Instance;

    /// <summary>Offers a building for sale, or says why the school keeps it.</summary>
    public static void Ask(BuildingItem building)
    {
        if (WhyNotForSale(building) is { } reason)
        {
            UIMgr.Instance.ShowText(reason);
            return;
        }
        if (building.Landed) building.OnBuildSelect();
        UIMgr.Instance.OpenUIPage(UIDefined.SaleView);
    }

    /// <summary>The school needs its gate and its first classroom, and its masters their beds.</summary>
    static string? WhyNotForSale(BuildingItem building)
    {
        var (row, buildings) = (building.Record, BuildingMgr.Instance);
        if (row.BuildingType == BuildingType.Lounge)
        {
            int beds = buildings.GetBuildingsByBuildingType((int)BuildingType.Lounge).Sum(lounge => lounge.GetRoomMasterNum());
            int masters = UserInfo.Instance.SceneData.RoleLocalList.Count(master => master.State != UnitState.Free);
            if (masters > beds - building.GetRoomMasterNum()) return "Master_Dismissal";
        }
        bool isNeeded = row.BuildingType == BuildingType.Reception || row.FunctionType is 5 or 6 or 7;
        if (SceneMgr.Instance.SceneId == FirstSchool)
            isNeeded |= row.FunctionType == 8 || row.ID == FirstClassroom && buildings.GetBuildingsByID(FirstClassroom).Count <= 1;
        return isNeeded ? "Popup_Warning_NotForSale" : null;
    }

    protected override void OnWake() => Ok_Btn.Add(Sell);

    public override void Init(object? data)
    {
        var building = Hand.BuildingSelected!;
        var (money, medal, honour) = building.GetBuildSaleMoney();
        (picture.Sprite, question.Words) = (building.Record.Icon, building.BuildingName);
        (coin.Sprite, string coins) = UserInfo.Instance.GetCoinIcon(money);
        (Price.Words, Medal.Words, Honor.Words) = ($"+{coins}", $"+{medal}", $"{-honour}");
    }

    /// <summary>Dust where it stood, and the coins that rise from it.</summary>
    void Sell()
    {
        var building = Hand.BuildingSelected!;
        var (ground, place, coins) = (Ground.Open.Node, building.Node.WorldPosition, building.GetBuildSaleMoney().Coin);
        Hand.BuildingDelete(true);
        AudioMgr.Instance.Play("build-sell");
        EffectMgr.Instance.ShowEffectById(building.Record.BuildEffect, ground, place);
        if (coins > 0) UIShowProfit.Show(ground, place + 2 * Vector3.UnitY, coins);
        CloseView();
    }

    public override void CloseView()
    {
        base.CloseView();
        Hand.BuildingLandUnselect();
    }
}
