using Engine;
using Engine.Ui;
using Game.Data;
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

    public void Init(FettersInfo row)
    {
        bond = row;
        var (mine, all) = FetterMgr.Instance.GetFetterCollectData(row.ID);
        bool holds = FetterMgr.Instance.CheckFetter(row.ID);
        string gift = StaffCells.GiftOf(row.ID);
        (icon.Sprite, icon.IsGrey, frame.Active) = (row.Icon, !holds, holds);
        (fetterName.Words, about.Words, number.Words) = (row.FettersName, holds ? $"[green]{gift}[/]" : gift, StaffCells.CountInWords(mine, all));
        var members = row.GroupID.Distinct().Select(id => (Id: id, Here: FetterMgr.Instance.GetSkillFetterData(row, id))).ToArray();
        member.Fill(members, (slot, one) =>
        {
            if (DB.BaseSkillInfoTable.FindByID(one.Id) is not { } skill) return;
            var (face, isHere) = (slot.Find<Image>("slot/icon"), User.IsOpen(UnlockSystemEnum.FetterState) && one.Here.Mine >= one.Here.All);
            (face.Sprite, face.IsGrey) = (skill.Icon, !isHere);
            slot.Find<Image>("slot").Sprite = isHere ? "slot-legend" : "slot-common";
            slot.FindDeep("house")!.Active = one.Id == row.FettersBuild;
            slot.Find<DText>("name").Words = skill.Name;
        });
    }

    void OnBtnClick() => UIMgr.Instance.OpenUIPage(UIDefined.FetterView, bond);
}
