using Engine.Ui;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>A habit, or what a hall adds to one: its picture, and how much of its bond is here. A tap tells about the bond.</summary>
public sealed class FetterIcon : Component
{
    [Bind("icon")] readonly Image Icon = null!;
    [Bind] readonly Node have = null!;
    [Bind("have/count")] readonly DText fetterlowText = null!;

    BaseSkillInfo skillInfo = null!;
    Action? tapped;

    protected override void OnWake() => Node.Get<DBtn>()!.Add(OnBtnClick);

    /// <param name="tapped">What a tap does instead.</param>
    public void Init(BaseSkillInfo info, Action? tapped = null)
    {
        skillInfo = info;
        this.tapped = tapped;
        bool isOfBond = have.Active = info.FettersID > 0;
        bool holds = FetterMgr.Instance.CheckFetter(info.FettersID);              // whoever needs nobody always does
        Icon.Show(info.Icon, info.InactIcon, holds);
        Node.Get<Image>()!.Sprite = isOfBond && holds ? "slot-legend" : "slot-common";
        if (!isOfBond) return;
        var (mine, all) = FetterMgr.Instance.GetFetterCollectData(info.FettersID);
        fetterlowText.Words = StaffCells.CountInWords(mine, all);
    }

    void OnBtnClick()
    {
        if (tapped != null) tapped();
        else UIMgr.Instance.OpenUIPage(UIDefined.FetterPreView, skillInfo);
    }
}
