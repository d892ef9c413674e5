using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>One special building of the book: bought and improved once for all schools, and free to put up in each.</summary>
public sealed class SpecialBuildViewItem : Component
{
    [Bind] readonly DBtn buildBtn = null!, StarUpBtn = null!;
    [Bind] readonly DImage BuildIcon = null!, BgPic = null!;
    [Bind] readonly DText Name = null!, Describe = null!, BuildNub = null!, Build_btnDes = null!, FragmentCost = null!, Skill = null!;
    [Bind] readonly Node StarRoot = null!, NewIcon = null!;

    BuildingsInfo row = null!;
    Refusal? noRoom;                                  // the land stays as it is while one reads

    static BuildingMgr Buildings => BuildingMgr.Instance;
    static UIMgr Screens => UIMgr.Instance;

    protected override void OnWake()
    {
        FragmentCost.Readable = 5;                    // there are up to four numbers
        Buildings.SpecialBuildStarUpEvent += Refresh;
        StarUpBtn.Add(StartUpClickHandle);
        buildBtn.Add(BuildClickHandle);
    }

    void BuildClickHandle()
    {
        if (Screens.IsDone(GameManager.Instance.TakeNew(row))) Screens.CloseUIPage(UIDefined.BuildView);
    }

    void StartUpClickHandle()
    {
        if (Buildings.GetSpecialBuildLevel(row.ID) == 0)
        {
            if (Screens.IsDone(Buildings.UnlockSpecialBuild(row.ID))) Screens.ShowText("Building_Special_3");
        }
        else if (Screens.IsDone(Buildings.StarUpSpecialBuild(row.ID))) Screens.OpenUIPage(UIDefined.SpecialBuildEffect, row.ID);
    }

    /// <summary>Graduates bring medals while one reads.</summary>
    protected override void OnEnable() => User.OnMedalUpdate += OnMedals;
    protected override void OnDisable() => User.OnMedalUpdate -= OnMedals;

    void OnMedals(BigInteger now) => Refresh(row.ID);

    public void Init(BuildingsInfo building)
    {
        (row, noRoom) = (building, building.MayFit());
        NewIcon.Active = User.SceneData.BuildUnlockId.TryGetValue(row.ID, out bool isNew) && isNew;
        Refresh(row.ID);
    }

    void Refresh(int id)
    {
        if (id != row.ID) return;
        int level = Buildings.GetSpecialBuildLevel(id);
        var (cost, refusal) = (Buildings.GetSpecialBuildCost(id), row.MayKnow());
        (Name.Words, Describe.Words, Skill.Words) = (row.Name, row.GetDescription(), row.GetSkillDesc(Math.Max(level, 1)));
        (BuildIcon.Sprite, BuildIcon.IsGrey, BgPic.Sprite) = (row.Icon, refusal != null, refusal == null ? row.Background : "card-locked");
        BuildIcon.Node.Parent!.Get<Image>()!.IsGrey = refusal != null;
        BuildIViewItem.ShowCount(BuildNub, Buildings.GetBuildingCount(row.BuildingType), 1);
        StarRoot.Children[0].Fill([.. Enumerable.Range(1, row.MaxStar)],
            (star, i) => star.Get<Image>()!.Sprite = i < level ? "star" : "star-empty");

        bool mayBuild = row.MayBuild() == null;
        var why = mayBuild ? noRoom : refusal;
        (Build_btnDes.Words, Build_btnDes.Node.Active) = (why?.Words ?? "", why != null);
        Show(buildBtn, Buildings.GetSpecialBuildSate(id) == SpecialBuildSate.Build ? "Build_Here" : "Hud_Build", "button-green",
            mayBuild && why == null);
        Show(StarUpBtn, cost == null ? "Building_Special_1" : level > 0 ? "Building_Special_6" : "Announce_Btn_Unlock", "button-blue",
            refusal == null && cost is { } price && User.MayPay(price, "") == null);
        (FragmentCost.Words, FragmentCost.Node.Active) = (cost?.InWords(isCounted: true) ?? "", cost != null);
    }

    static void Show(DBtn button, string words, string look, bool isOpen)
    {
        button.Node.GetBelow<DText>()!.Words = Texts.Get(words);
        button.Node.Get<Image>()!.Sprite = isOpen ? look : "button-grey";
    }
}
