using Engine.Ui;
using Game.Framework;

namespace Game.World;

/// <summary>The buttons over the building in the hand: put it down, turn it, let it be, and sell it if it stood before.</summary>
public sealed class UIInfo : Component
{
    /// <summary>The guide points at them.</summary>
    [Bind] public readonly DBtn BtnCancel = null!, BtnRotate = null!, BtnOK = null!;
    [Bind] readonly DBtn BtnDelet = null!;
    [Bind] readonly Node warning = null!;
    [Bind] readonly DText against = null!;

    BuildingItem building = null!;

    static GameManager Hand => GameManager.Instance;

    public static UIInfo Open(BuildingItem building)
    {
        var node = App.Templates.Make("screens/UIInfo", App.Interface.Canvases[1]);           // before all bubbles
        var panel = node.Get<UIInfo>()!;
        panel.building = building;
        var pin = node.Get<Pin>()!;
        pin.Target = building.Node;
        pin.Above = new(0, 2 + building.Record.TileX, 0);
        pin.Before = building.Record.TileX;           // its nearest corner, and a little more
        panel.BtnDelet.Node.Active = Hand.IsLayoutEditor && building.State == BuildingState.editor && building.IsForSale();
        return panel;
    }

    protected override void OnWake()
    {
        BtnCancel.Add(OnButtonCancel);
        BtnRotate.Add(() => building.InHand!.Rotate());
        BtnOK.Add(() => UIMgr.Instance.IsDone(Hand.PutDown()));
        BtnDelet.Add(AskToSell);
    }

    public void OnButtonCancel() => Hand.PutBack();
    public void CloseUIInfo() => Node.Remove();

    /// <summary>Green where the building may land, and a word where there is something to know first.</summary>
    public void ChangeBtnState(bool down, string? word)
    {
        warning.Scale = word == null ? Vector3.Zero : Vector3.One;
        if (word != null) against.Words = Texts.Get(word);
        BtnOK.IsInteractable = down;
        BtnOK.Node.Get<Image>()!.Sprite = down ? "okBtn" : "okUnEnable";
    }

    void AskToSell()
    {
        if (UIMgr.Instance.IsDone(building.MaySell())) UIMgr.Instance.OpenUIPage(UIDefined.SaleView, building.Data);
    }
}
