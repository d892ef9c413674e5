#pragma warning disable CS0414 // the screen binds more than a stand-in needs
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Game.UI;

/// <summary>One special building, which is bought once for all schools.</summary>
public sealed class SpecialBuildViewItem : Component
{
    [Bind] readonly DBtn buildBtn = null!, StarUpBtn = null!, InfoBtn = null!;
    [Bind] readonly DImage BuildIcon = null!, BgPic = null!;
    [Bind] readonly DText Name = null!, Describe = null!, BuildNub = null!, Build_btnDes = null!, StarUp_btnDes = null!,
        FragmentCost = null!, Skill = null!;
    [Bind] readonly Node NewIcon = null!, FetterRoot = null!, Fetter = null!, BtnFragmentRoot = null!, StarRoot = null!;
    [Bind] readonly List<DBtn> SkillBtnList = null!;

    static MemoryDatabase DB => TableManager.Instance.DB;

    public void Init(BuildingsInfo row)
    {
        // Made up: the first stands here with three stars, the second is complete, the third is open, the others are locked.
        int state = Math.Min(row.Order, 4), stars = state switch { 1 => 3, 2 => 5, 3 => 1, _ => 0 };
        (Name.Words, Describe.Words, BuildIcon.Sprite) = (row.Name, row.Description, row.Icon);
        bool locked = state == 4;
        (BuildNub.Words, BgPic.Sprite, BuildIcon.IsGrey) = (state < 3 ? "1 / 1" : "0 / 1", locked ? "card-locked" : "card", locked);
        StarRoot.Children[0].Fill([.. Enumerable.Range(0, row.MaxStar)], (star, i) =>
            star.Get<Image>()!.Sprite = i < stars ? "Star_Yellow" : "Star_Purple");
        var skills = row.DisplaySkills.Select(id => DB.BaseSkillInfoTable.FindByID(id)!).ToList();
        Fetter.Children[0].Fill(skills, (slot, skill) => slot.FindDeep("i:00")!.Get<Image>()!.Sprite = skill.Icon);

        buildBtn.Node.Active = !locked;
        buildBtn.Node.Children[0].Get<Text>()!.Words = DB.LanguageTable.GetLangText(state < 3 ? "Build_Here" : "Hud_Build");
        buildBtn.Node.Get<Image>()!.Sprite = state < 3 ? "BtnA_Grey" : "Btn_Green";
        bool full = state == 2;
        (StarUp_btnDes.Node.Active, BtnFragmentRoot.Active) = (full, !full);
        StarUp_btnDes.Words = DB.LanguageTable.GetLangText("Building_Special_1");
        StarUpBtn.Node.Get<Image>()!.Sprite = full ? "BtnA_Grey" : "button-blue";
        string what = locked ? "Announce_Btn_Unlock" : "Building_Special_6";
        BtnFragmentRoot.Find("Unlock")!.Get<Text>()!.Words = DB.LanguageTable.GetLangText(what);
        FragmentCost.Words = locked ? "[@medal]\u00a0150" : "[@medal]\u00a060";
        InfoBtn.RemoveAll();
        InfoBtn.Add(() => UIMgr.Instance.GetOpenedView<BuildViewController>(UIDefined.BuildView)?.ShowSkillInfo(row.DisplaySkillInfo));
    }
}
