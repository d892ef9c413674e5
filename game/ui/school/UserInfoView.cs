using Engine.Ui;
using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.UI;

/// <summary>
/// The headmaster's own page: who the school is, and what comes next. The other part of this class has its figures.
/// </summary>
public sealed partial class UserInfoView : ViewBase
{
    const int Title = 0, Arts = 1;                    // the tabs; the last one has only figures

    [Bind] readonly DText userName = null!, placeName = null!, honorLv = null!, honorSliderText = null!, titleName = null!, titleDes = null!,
        titleSkillDes = null!, titleCondition = null!, titleBtnText = null!;
    [Bind] readonly DImage Icon = null!, titleIcon = null!, titleDesBg = null!;
    [Bind] readonly Bar honorSlider = null!;
    [Bind] readonly DBtn lvUpBtn = null!, lvUpInfoBtn = null!, titleBtn = null!;
    [Bind] readonly Node titleTaskItem = null!, art = null!;
    [Bind("Panel/TagContainer")] readonly TagContainer tagContainer = null!;
    [Bind("Panel/TagContainer/1_A/lock")] readonly Node artsLock = null!;
    [Bind] readonly Node[] tagList = null!;

    static bool KnowsArts => User.IsOpen(UnlockSystemEnum.Kungfu);

    protected override void OnWake()
    {
        tagContainer.OnIndexChanging = IsShut;
        tagContainer.OnIndexChanged = RefreshView;
        lvUpBtn.Add(UserInfoLvUp);
        lvUpInfoBtn.Add(OpenLvUpInfoView);
        titleBtn.Add(TitleBtnClick);
    }

    protected override void OnEnable()
    {
        BuildingMgr.Instance.OnAttributeChange += RefreshFigures;
        BuildingMgr.Instance.OnRoleMaxNumberUpdate += RefreshFigures;
        AbilityMasterMgr.Instance.MasterCountOrMaxCountChangeEvent += RefreshFigures;
        User.News.OnRoleNumberUpdate += RefreshFigures;
        User.News.OnHonorUpdate += RefreshHonour;
        TaskMgr.Instance.OnTaskEventRefresh += RefreshTitlePanel;
    }

    protected override void OnDisable()
    {
        BuildingMgr.Instance.OnAttributeChange -= RefreshFigures;
        BuildingMgr.Instance.OnRoleMaxNumberUpdate -= RefreshFigures;
        AbilityMasterMgr.Instance.MasterCountOrMaxCountChangeEvent -= RefreshFigures;
        User.News.OnRoleNumberUpdate -= RefreshFigures;
        User.News.OnHonorUpdate -= RefreshHonour;
        TaskMgr.Instance.OnTaskEventRefresh -= RefreshTitlePanel;
    }

    public override void Init()
    {
        userName.Words = User.UserName;
        placeName.Words = SceneMgr.Instance.Row.Name;
        Icon.Sprite = SceneMgr.Instance.Row.ICON;
        placeName.Node.Active = placeName.Words != userName.Words;
        artsLock.Active = !KnowsArts;
        RefreshHonour(User.Honor);
        RefreshFigures();
        tagContainer.Init(Title);
        RefreshView(Title);
    }

    /// <summary>A locked tab says why.</summary>
    static bool IsShut(int tab) => tab == Arts && !KnowsArts && !UIMgr.Instance.IsDone(User.MayUse(UnlockSystemEnum.Kungfu));

    void RefreshView(int tab)
    {
        for (int i = 0; i < tagList.Length; i++) tagList[i].Active = i == tab;
        if (tab == Title) RefreshTitlePanel();
        else if (tab == Arts) RefreshZaoYiPanel();
    }

    // ---- honour ----

    void RefreshHonour(BigInteger honour)
    {
        honorLv.Words = Texts.Get("Honour_Mine", User.HonorLv);
        var need = User.NextHonorLevel?.NeedHonor ?? 0;
        (honorSlider.Maximum, honorSlider.Value) = need > 0 ? ((float)need, (float)honour) : (1, 1);
        honorSliderText.Words = need > 0 ? $"{honour}/{need}" : "";
        lvUpBtn.Node.Active = need > 0 && honour >= need;             // elsewhere the school rises by itself
    }

    void UserInfoLvUp()
    {
        if (UIMgr.Instance.IsDone(User.RaiseHonorLv())) RefreshHonour(User.Honor);
    }

    /// <summary>The list opens with the tab of the arts.</summary>
    void OpenLvUpInfoView()
    {
        if (!IsShut(Arts)) UIMgr.Instance.OpenUIPage(UIDefined.ShowLvUpInfoView);
    }

    // ---- the next lantern ----

    void RefreshTitlePanel()
    {
        var title = DB.TitleInfoTable.FindByID(User.TitleId + 1) ?? DB.TitleInfoTable.FindByID(User.TitleId)!;    // what the goals are good for
        (titleIcon.Sprite, titleName.Words, titleDesBg.Sprite) = (title.Icon, title.Name, title.IconWord);
        (titleDes.Words, titleCondition.Words) = (title.Desc.Replace("\\n", "\n"), title.Text);
        titleSkillDes.Words = DB.BaseSkillInfoTable.FindByID(title.Skill) is { Desc: not "" } skill
            ? Texts.Get("Title_TitleSkillEffect", skill.Desc) : "";

        TaskMapData[] goals = [.. User.SceneData.MilepostTaskMap];
        int done = goals.Count(TaskMgr.IsReached);
        titleTaskItem.Fill(goals, (row, goal) => row.Get<TitleItem>()!.Init(goal));
        titleBtn.Node.Active = goals.Length > 0;      // nothing comes after the last
        bool isReady = done == goals.Length;
        titleBtn.Paint(isReady);
        titleBtnText.Words = isReady ? Texts.Get("Title_Btn_Upgrade") : Texts.Get("Title_Btn_CantUpgrade", done, goals.Length);
    }

    void TitleBtnClick()
    {
        if (!UIMgr.Instance.IsDone(TaskMgr.Instance.TitleLvUp())) return;
        RefreshTitlePanel();
        CloseView();
        UIMgr.Instance.OpenUIPage(UIDefined.LanternView);
    }

    // ---- what the school is known for ----

    void RefreshZaoYiPanel() => art.Fill(DB.CourseInfoTable.All, (row, course) =>
    {
        var (level, points) = User.GetTypeOfWuXueZaoYi(course.ID);
        int next = DB.WuGongLevelInfoTable.FindByID(level + 1) is { Exp: < int.MaxValue and var exp } ? exp : 0;      // the last is out of reach
        row.Find<Text>("zaoyitype").Words = course.WuGongDesc;
        row.Find<Text>("zaoyiDes").Words = DB.WuGongLevelInfoTable.FindByID(level)?.Desc ?? "";
        var bar = row.Find<Bar>("zaoyiData");
        (bar.Maximum, bar.Value) = next > 0 ? (next, (float)points) : (1, 1);
        bar.Node.GetBelow<Text>()!.Words = next > 0 ? $"{points}/{next}" : $"{points}";
    });
}
