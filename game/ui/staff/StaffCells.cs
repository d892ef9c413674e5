using Engine;
using Engine.Ui;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>How masters and their skills look wherever they are shown.</summary>
public static class StaffCells
{
    static MemoryDatabase DB => TableManager.Instance.DB;

    /// <summary>A portrait with a "rarity" on it.</summary>
    public static void Show(this Node portrait, MasterInfo master)
    {
        portrait.Get<Image>()!.Sprite = master.RareBack;
        portrait.Find("icon")!.Get<Image>()!.Sprite = master.Icon;
        portrait.Find("rarity")!.Get<Image>()!.Sprite = master.RareICON;
    }

    /// <summary>A card that says what a skill does.</summary>
    public static void Show(this Node card, BaseSkillInfo skill)
    {
        bool isOfBond = DB.FettersInfoTable.FindByID(skill.FettersID) is { };
        card.Find("slot")!.Get<Image>()!.Sprite = isOfBond ? "slot-legend" : "slot-common";
        card.Find("slot/icon")!.Get<Image>()!.Sprite = skill.Icon;
        card.FindDeep("key")!.Get<DText>()!.Words = skill.Name;
        card.FindDeep("value")!.Get<DText>()!.Words = isOfBond ? $"{skill.Desc}\n[green]{InWords(skill.FettersID)}[/]" : skill.Desc;
    }

    /// <summary>"Teaching: Fist Hall 2", or that they rest.</summary>
    public static string StateInWords(this AbilityMaster master)
    {
        bool isTeaching = master.GetMasterState() == MasterState.working;
        string state = DB.LanguageTable.GetLangText(isTeaching ? "Master_State_Working" : "Master_State_Rest");
        return master.GetRelationBuilding().FirstOrDefault() is BuildingItem house ? $"{state}: {house.BuildingName}" : state;
    }

    /// <summary>A habit does nothing by itself, so it says what it is good for: "Old Friends 1/2: Lessons pay 80% more."</summary>
    static string InWords(int bond)
    {
        var (mine, all) = FetterMgr.Instance.GetFetterCollectData(bond);
        return $"{DB.FettersInfoTable.FindByID(bond)!.FettersName} {mine}/{all}: {GiftOf(bond)}";
    }

    /// <summary>What happens when all of a bond are together.</summary>
    public static string GiftOf(int bond) =>
        DB.BaseSkillInfoTable.All.FirstOrDefault(skill => skill.FettersID == bond && skill.Args.Count > 0)?.Desc ?? "";
}
