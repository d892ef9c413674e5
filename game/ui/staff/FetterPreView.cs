using Engine.Ui;
using Game.Economy;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>What a habit or a hall is good for: the bond to which it belongs, who of it is here, and what they do together.</summary>
public sealed class FetterPreView : ViewBase<BaseSkillInfo>
{
    [Bind("title")] readonly DText skillName = null!;
    [Bind] readonly DText fetterDes = null!, fetterName = null!, totalFetter = null!, gift = null!;
    [Bind] readonly Image icon = null!;
    [Bind] readonly Node grid = null!, member = null!;
    [Bind] readonly DBtn moreBtn = null!;

    FettersInfo? bond;

    protected override void OnWake() => moreBtn.Add(() =>
    {
        CloseView();
        UIMgr.Instance.OpenUIPage(UIDefined.FetterView, bond!);
    });

    public override void Init(BaseSkillInfo skill)
    {
        bond = DB.FettersInfoTable.FindByID(skill.FettersID);
        skillName.Words = skill.Name;
        fetterDes.Words = skill.Desc;
        icon.Sprite = skill.Icon;
        grid.Active = moreBtn.Node.Active = bond != null;
        if (bond == null) return;
        bool isBuilt = BuildingMgr.Instance.GetBuildingsHasSkill(bond.FettersBuild);
        var (mine, all) = FetterMgr.Instance.GetFetterCollectData(bond.ID);
        fetterName.Words = bond.FettersName;
        totalFetter.Words = StaffCells.CountInWords(mine, all);
        gift.Words = isBuilt ? StaffCells.GiftOf(bond.ID) : $"{StaffCells.GiftOf(bond.ID)} [red]{Texts.Get("Combine_Hall")}[/]";
        member.ShowMembers(bond);
    }
}
