using Engine.Ui;
using Game.Economy;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>One bond: where to find each who belongs to it, and what they do together.</summary>
public sealed class FetterView : ViewBase<FettersInfo>
{
    [Bind("title")] readonly DText fetterName = null!;
    [Bind] readonly DText fetterDes = null!, gift = null!;
    [Bind] readonly Node fetterViewItem = null!;
    [Bind] readonly AuxiliaryBuildItem hall = null!;

    public override void Init(FettersInfo bond)
    {
        hall.Node.Active = false;
        fetterName.Words = bond.FettersName;
        fetterDes.Words = bond.Desc;
        gift.Words = StaffCells.GiftOf(bond.ID);
        fetterViewItem.Fill([.. bond.GroupID.Distinct().Select(DB.BaseSkillInfoTable.FindByID).OfType<BaseSkillInfo>()], (row, skill) =>
        {
            var (mine, all) = FetterMgr.Instance.GetSkillFetterData(bond, skill.ID);
            row.Find<Image>("slot").Sprite = mine >= all ? "slot-legend" : "slot-common";
            var icon = row.Find<Image>("slot/icon");
            (icon.Sprite, icon.IsGrey) = (skill.Icon, mine < all);
            row.Write(skill.Name, skill.Desc);
            if (skill.ID == bond.FettersBuild && !BuildingMgr.Instance.GetBuildingsHasSkill(skill.ID)) OfferHall(skill.ID);
            row.FindDeep<DText>("from").Words = skill.Source;
            row.FindDeep<DText>("numberText").Words = StaffCells.CountInWords(mine, all);
        });
    }

    /// <summary>What is missing can be built from here.</summary>
    void OfferHall(int skill)
    {
        var kind = DB.BuildUpgradeInfoTable.All.FirstOrDefault(level => level.Level == 1 && level.Skills.Contains(skill));
        if (kind == null) return;
        hall.Init(DB.BuildingsInfoTable.FindByID(kind.BuildID)!);
        hall.Node.Active = true;
    }
}
