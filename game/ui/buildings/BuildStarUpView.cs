using Engine.Ui;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>What the next star of a special building brings and takes, before one buys it.</summary>
public sealed class BuildStarUpView : ViewBase<BuildingsInfo>
{
    const string Better = "1", New = "2";             // the marks of skills

    [Bind] readonly DText title = null!, UpgradeCost = null!;
    [Bind] readonly Image OldIcon = null!, NewIcon = null!;
    [Bind] readonly Node OldStarRoot = null!, NewStarRoot = null!, SkillInfoItem = null!, StarMx = null!, next = null!;
    [Bind] readonly DBtn StarUpBtn = null!;

    BuildingsInfo row = null!;

    static BuildingMgr Buildings => BuildingMgr.Instance;

    protected override void OnWake() => StarUpBtn.Add(StarUpEventHandle);

    /// <summary>Graduates bring medals while one reads.</summary>
    protected override void OnEnable()
    {
        User.News.OnMedalUpdate += OnMedals;
        Buildings.SpecialBuildStarUpEvent += Refresh;
    }

    protected override void OnDisable()
    {
        User.News.OnMedalUpdate -= OnMedals;
        Buildings.SpecialBuildStarUpEvent -= Refresh;
    }

    void OnMedals(BigInteger now) => StarUpRefresh();

    public override void Init(BuildingsInfo building)
    {
        row = building;
        title.Words = row.Name;
        Refresh(row.ID);
    }

    void Refresh(int id)
    {
        if (id != row.ID) return;
        int level = Buildings.GetSpecialBuildLevel(id);
        var (now, then) = (Level(level)!, Level(level + 1));
        OldIcon.Sprite = now.Appearance;
        NewIcon.Sprite = (then ?? now).Appearance;
        (next.Active, StarMx.Active) = (then != null, then == null);
        OldStarRoot.Children[0].ShowStars(row.MaxStar, now.StarLevel);
        NewStarRoot.Children[0].ShowStars(row.MaxStar, (then ?? now).StarLevel);
        var skills = now.StarChanges().Where(change => change.Kind == StarChange.Skill && then != null);
        SkillInfoItem.Fill([.. skills.Select(change => change.Parts)], ShowSkill);
        StarUpRefresh();
    }

    BuildUpgradeInfo? Level(int level) => DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, level);

    static void ShowSkill(Node line, string[] parts)
    {
        var skill = DB.BaseSkillInfoTable.FindByID(int.Parse(parts[2]))!;
        line.FindDeep<Image>("icon").Sprite = skill.Icon;
        line.FindDeep<DText>("SkillMes").Words = DB.LanguageTable.FindByID(int.Parse(parts[1]))?.Value ?? "";
        line.FindDeep<DText>("value").Words = skill.Desc;
        (line.FindDeep("New")!.Active, line.FindDeep("UpGrade")!.Active) = (parts[3] == New, parts[3] == Better);
    }

    void StarUpRefresh()
    {
        if (Buildings.GetSpecialBuildCost(row.ID) is not { } cost) return;
        UpgradeCost.Words = cost.InWords(isCounted: true);
        StarUpBtn.Paint(User.MayPay(cost, "") == null, "button-blue");
    }

    void StarUpEventHandle()
    {
        if (UIMgr.Instance.IsDone(Buildings.StarUpSpecialBuild(row.ID))) UIMgr.Instance.OpenUIPage(UIDefined.SpecialBuildEffect, row.ID);
    }
}
