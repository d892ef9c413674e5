using Engine;
using Engine.Ui;
using Game.Core;
using Game.Traits;
using Game.Framework;

namespace Game.World;

/// <summary>The buttons over the building in the hand: put it down, turn it, let it be, and sell it if it stood before.</summary>
public sealed class UIInfo : Component
{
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
        BtnDelet.Add(AskToSell);
    }

    public void CloseUIInfo() => Node.Remove();

    /// <summary>Green where the building may land.</summary>
    public void ChangeBtnState(bool down)
    {
        BtnOK.IsInteractable = down;
        BtnOK.Node.Get<Image>()!.Sprite = down ? "okBtn" : "okUnEnable";
    }

    void AskToSell()
    {
        if (UIMgr.Instance.IsDone(GameManager.MaySell(building))) UIMgr.Instance.OpenUIPage(UIDefined.SaleView, building.Data);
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
        if (building.Record.BuildCost() is not var (price, medal)) return false;
        if (!UIMgr.Instance.IsDone(User.Pay(new(price, medal), "Popup_Warning_InsufficientCashForBuilding"))) return false;
        User.Honor += building.GetAttriButeData(AttributeEnum.Evaluation, AttributeDataType.BaseValue);
        return true;
    }
}
