using Engine.Ui;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>One special building of the book: bought and improved once for all schools, and free to put up in each.</summary>
public sealed class SpecialBuildViewItem : BuildViewItemBase
{
    [Bind] readonly DBtn StarUpBtn = null!, pictureBtn = null!;
    [Bind] readonly DImage BuildIcon = null!, BgPic = null!;
    [Bind] readonly DText Name = null!, Describe = null!, BuildNub = null!, Build_btnDes = null!, FragmentCost = null!, Skill = null!,
        ground = null!;
    [Bind] readonly Node StarRoot = null!, NewIcon = null!, talent = null!;

    const double Breath = 1;                          // seconds

    double unlocked = double.NegativeInfinity;        // the same button adds the first star: a quick second tap was meant for this

    static BuildingMgr Buildings => BuildingMgr.Instance;
    static UIMgr Screens => UIMgr.Instance;

    protected override void OnWake()
    {
        base.OnWake();
        FragmentCost.Readable = 5;                    // there are up to four numbers
        Buildings.SpecialBuildStarUpEvent += Refresh;
        StarUpBtn.Add(StartUpClickHandle);
        pictureBtn.Add(() =>
        {
            if (Buildings.GetSpecialBuildSate(Row.ID) == SpecialBuildSate.UnLock) Screens.ShowText("Building_Special_4");
            else Screens.OpenUIPage(UIDefined.BuildStarUpView, Row);
        });
    }

    void StartUpClickHandle()
    {
        if (Buildings.GetSpecialBuildLevel(Row.ID) == 0)
        {
            if (!Screens.IsDone(Buildings.UnlockSpecialBuild(Row.ID))) return;
            unlocked = App.Time.Real;
            Screens.ShowText("Building_Special_3");
        }
        else if (App.Time.Real - unlocked >= Breath && Screens.IsDone(Buildings.StarUpSpecialBuild(Row.ID)))
            Screens.OpenUIPage(UIDefined.SpecialBuildEffect, Row.ID);
    }

    protected override void RefreshBtnState() => Refresh(Row.ID);

    public override void Init(BuildingsInfo building)
    {
        base.Init(building);
        NewIcon.Active = User.SceneData.BuildUnlockId.TryGetValue(Row.ID, out bool isNew) && isNew;
    }

    void Refresh(int id)
    {
        if (id != Row.ID) return;
        int level = Buildings.GetSpecialBuildLevel(id);
        var (cost, refusal) = (Buildings.GetSpecialBuildCost(id), Row.MayKnow());
        Name.Words = Row.Name;
        Describe.Words = Row.GetDescription();
        Skill.Words = Row.GetSkillDesc(Math.Max(level, 1));
        BuildIcon.Sprite = Row.Icon;
        BuildIcon.IsGrey = refusal != null;
        BgPic.Sprite = refusal == null ? Row.Background : "card-locked";
        BuildIcon.Node.Parent!.Get<Image>()!.IsGrey = refusal != null;
        ShowCount(BuildNub, 1);
        ShowSkills(talent, level);
        StarRoot.Children[0].ShowStars(Row.MaxStar, level - 1);       // the first level has none

        ground.Words = Ground;
        (Build_btnDes.Words, Build_btnDes.Node.Active) = (refusal?.Words ?? "", refusal != null);
        Show(buildBtn, Buildings.GetSpecialBuildSate(id) == SpecialBuildSate.Build ? "Build_Here" : "Hud_Build", "button-green",
            Row.MayBuild() == null && NoRoom == null);
        Show(StarUpBtn, cost == null ? "Building_Special_1" : level > 0 ? "Building_Special_6" : "Announce_Btn_Unlock", "button-blue",
            refusal == null && cost is { } price && User.MayPay(price, "") == null);
        (FragmentCost.Words, FragmentCost.Node.Active) = (cost?.InWords(isCounted: true) ?? "", cost != null);
    }

    static void Show(DBtn button, string words, string look, bool isOpen)
    {
        button.Node.GetBelow<DText>()!.Words = Texts.Get(words);
        button.Paint(isOpen, look);
    }
}
