using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.UI;

namespace Game.World;

/// <summary>The buttons over the building in the hand: put it down, turn it, let it be, and sell it if it stood before.</summary>
public sealed class UIInfo : Component
{
    const int FirstSchool = 1001, FirstClassroom = 1001;

    [Bind] readonly DBtn BtnCancel = null!, BtnRotate = null!, BtnOK = null!, BtnDelet = null!;

    BuildingItem building = null!;

    static GameManager Hand => GameManager.Instance;
    static UserInfo User => UserInfo.Instance;

    public static UIInfo Open(BuildingItem building)
    {
        var node = App.Templates.Make("screens/UIInfo", App.Interface.Canvases[1]);           // before all bubbles
        var panel = node.Get<UIInfo>()!;
        panel.building = building;
        var pin = node.Get<Pin>()!;
        (pin.Target, pin.Above) = (building.Node, new(0, 6.2f + 0.6f * building.Record.TileX, 0));
        panel.BtnDelet.Node.Active = Hand.IsLayoutEditor && building.State == BuildingState.editor;
        return panel;
    }

    protected override void OnWake()
    {
        BtnCancel.Add(OnButtonCancel);
        BtnRotate.Add(OnButtonRotate);
        BtnOK.Add(OnButtonOK);
        BtnDelet.Add(OnButtonDelete);
    }

    public void CloseUIInfo() => Node.Remove();

    /// <summary>Green where the building may land.</summary>
    public void ChangeBtnState(bool down)
    {
        BtnOK.IsInteractable = down;
        BtnOK.Node.Get<Image>()!.Sprite = down ? "okBtn" : "okUnEnable";
    }

    void OnButtonRotate()
    {
        building.Rotate();
        AudioMgr.Instance.Play("build-turn");
    }

    void OnButtonCancel()
    {
        if (building.State == BuildingState.create)
        {
            Hand.BuildingDelete(false);
            Hand.GoRunModel();
            return;
        }
        Hand.BuildingSelect(null);
        building.Land(isGiveUp: true);
        if (!Hand.IsLayoutEditor) Hand.GoRunModel();
    }

    /// <summary>Looks at the place and the purse once more before anything is paid: both may have changed since.</summary>
    void OnButtonOK()
    {
        building.CheckLandable();
        if (!building.Landable || building.State == BuildingState.create && !Pay()) return;
        Hand.BuildingSelect(null);
        if (!Hand.IsLayoutEditor) Hand.GoRunModel();
        building.Land();
    }

    bool Pay()
    {
        var row = building.Record;
        if (TableManager.Instance.DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, 1) is not { } first) return false;
        var (price, medal) = row.TypeFlag == 2
            ? BuildingMgr.Instance.GetAssissBuildFixData(first.Price, first.MedalUse)
            : (BuildingMgr.Instance.GetBuildFixPrice(row.ID, first.Price), first.MedalUse);
        if (User.Coin < price || User.Medal < medal)
        {
            UIMgr.Instance.ShowText(User.Coin < price ? "Popup_Warning_InsufficientCashForBuilding" : "Popup_Warning_InsufficientMedal");
            return false;
        }
        User.Coin -= price;
        User.Medal -= medal;
        User.Honor += first.Gains.GetValueOrDefault((int)AttributeEnum.Evaluation);
        return true;
    }

    void OnButtonDelete()
    {
        if (WhyNotForSale(building) is { } reason) UIMgr.Instance.ShowText(reason);
        else UIMgr.Instance.OpenUIPage(UIDefined.SaleView);
    }

    /// <summary>The school needs its gate and its first classroom, and its masters their beds.</summary>
    static string? WhyNotForSale(BuildingItem building)
    {
        var row = building.Record;
        if (row.BuildingType == BuildingType.Lounge)
        {
            int beds = BuildingMgr.Instance.GetBuildingsByBuildingType((int)BuildingType.Lounge).Sum(lounge => lounge.GetRoomMasterNum());
            int masters = User.SceneData.RoleLocalList.Count(master => master.State != UnitState.Free);
            if (masters > beds - building.GetRoomMasterNum()) return "Master_Dismissal";
        }
        bool isNeeded = row.BuildingType == BuildingType.Reception || row.FunctionType is 5 or 6 or 7
            || SceneMgr.Instance.SceneId == FirstSchool && (row.FunctionType == 8
                || row.ID == FirstClassroom && BuildingMgr.Instance.GetBuildingsByID(FirstClassroom).Count <= 1);
        return isNeeded ? "Popup_Warning_NotForSale" : null;
    }
}
