using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>A bond in the list of all: who belongs together, and who of them is here.</summary>
public sealed class FettersItem : Component
{
    [Bind] readonly Image icon = null!;
    [Bind] readonly DText fetterName = null!, about = null!, number = null!;
    [Bind] readonly Node member = null!;

    FettersInfo bond = null!;

    public void Init(FettersInfo row)
    {
        bond = row;
        bool isComplete = FetterMgr.Instance.CheckFetter(row.ID);
        (icon.Sprite, icon.IsGrey) = (row.Icon, !isComplete);
        (fetterName.Words, about.Words) = (row.FettersName, row.Desc);
        var members = row.GroupID.Distinct().Select(id => (Id: id, Here: FetterMgr.Instance.GetSkillFetterData(row, id))).ToArray();
        number.Words = $"{members.Sum(one => one.Here.Mine)}/{members.Sum(one => one.Here.All)}";
        member.Fill(members, (slot, one) =>
        {
            if (TableManager.Instance.DB.BaseSkillInfoTable.FindByID(one.Id) is not { } skill) return;
            var (face, isHere) = (slot.Find("slot/icon")!.Get<Image>()!, one.Here.Mine >= one.Here.All);
            (face.Sprite, face.IsGrey) = (skill.Icon, !isHere);
            slot.Find("slot")!.Get<Image>()!.Sprite = isHere ? "slot-legend" : "slot-common";
            slot.Find("name")!.Get<DText>()!.Words = skill.Name;
        });
    }

    void OnBtnClick() => UIMgr.Instance.OpenUIPage(UIDefined.FetterView, bond);
}
