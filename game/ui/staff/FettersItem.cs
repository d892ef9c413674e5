using Engine.Ui;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>A bond in the list of all: who belongs together, and who of them is here.</summary>
public sealed class FettersItem : Component
{
    [Bind] readonly Image icon = null!;
    [Bind] readonly DText fetterName = null!, about = null!, number = null!;
    [Bind] readonly Node frame = null!, member = null!;

    FettersInfo bond = null!;

    protected override void OnWake() => Node.Get<DBtn>()!.Add(() => UIMgr.Instance.OpenUIPage(UIDefined.FetterView, bond));

    public void Init(FettersInfo row)
    {
        bond = row;
        var (mine, all) = FetterMgr.Instance.GetFetterCollectData(row.ID);
        bool holds = FetterMgr.Instance.CheckFetter(row.ID);
        icon.Sprite = row.Icon;
        icon.IsGrey = !holds;
        frame.Active = holds;
        fetterName.Words = row.FettersName;
        about.Words = StaffCells.GiftInWords(row.ID);
        number.Words = StaffCells.CountInWords(mine, all);
        member.ShowMembers(row);
    }
}
