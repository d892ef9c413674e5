using Engine.Ui;
using Game.Characters;
using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.UI;

/// <summary>Recruitment: how many hear of the school, who comes, and who is here.</summary>
public sealed class AnnounceViewController : ViewBase
{
    [Bind("TagContainer")] readonly TagContainer container = null!;
    [Bind] readonly Node root1 = null!, root2 = null!, nobody = null!, top = null!;
    [Bind] readonly DText des = null!, SceneDes = null!, AnnounceLevel = null!, speed = null!, addSpeed = null!, studentSpeed = null!,
        studentNumber = null!, UpgradeCost = null!;
    [Bind] readonly DBtn lvUpBtn = null!;
    [Bind] readonly LongList root = null!;
    [Bind("root")] readonly Scroll scrollRect = null!;
    [Bind] readonly Burst cheer = null!;

    static Recruitment Call => Recruitment.Instance;
    static UIMgr Screens => UIMgr.Instance;

    protected override void OnWake()
    {
        container.OnIndexChanged = OnTagChanged;
        lvUpBtn.Add(LvUpBtnClick);
    }

    protected override void OnEnable() => User.News.CoinUpdate += OnCoins;
    protected override void OnDisable() => User.News.CoinUpdate -= OnCoins;

    /// <summary>Money comes in and students go home while one reads.</summary>
    void OnCoins(BigInteger now, BigInteger change, bool isOnTheWay) => RefreshSpeedInfoView();

    public override void Init()
    {
        var school = SceneMgr.Instance.Row;
        (des.Words, SceneDes.Words) = (school.LevelProperties, DB.LanguageTable.FindByID(int.Parse(school.CampusDetail))?.Value ?? "");
        Node.Get<StudentKinds>()!.Show(school);
        container.Init(0);
        RefreshSpeedInfoView();
    }

    void OnTagChanged(int tab)
    {
        (root1.Active, root2.Active) = (tab == 0, tab == 1);
        if (tab == 0) RefreshSpeedInfoView();
        else RefreshRoleInfoView();
    }

    void RefreshSpeedInfoView()
    {
        AnnounceLevel.Words = $"{User.SceneData.UserAnnounceLv}";
        speed.Words = $"{Call.RoleBornSecond:0.0}";
        addSpeed.Words = Call.Next is { } next ? $"+{Recruitment.Arrivals(next):0.0}" : "";
        float taught = (float)Call.StudentEfficiency / 60;
        studentSpeed.Words = taught < User.GetStudentSpeed ? $"[red]{taught:0.0}[/]" : $"{taught:0.0}";         // the queues will grow
        studentNumber.Words = $"{User.RoleNumber}/{BuildingMgr.Instance.StudentLimit}";
        ShowPrice();
    }

    void ShowPrice()
    {
        (lvUpBtn.Node.Active, top.Active) = (Call.Next != null, Call.Next == null);
        if (Call.Next is not { } next) return;
        var (price, shut) = (new Price(next.Price, next.Medal), Call.MayLevelUp());
        UpgradeCost.Words = shut == null ? price.InWords() : "[@lock]\u00a0" + shut.Words;
        lvUpBtn.Paint(MayCall);
    }

    /// <summary>Those who still learn: who has passed the exam is about to leave.</summary>
    void RefreshRoleInfoView()
    {
        var people = RoleManager.Instance.AllRole.Values;
        var students = people.OfType<StudentRole>().Where(student => student.RoleInfo is { InSchool: true, PassExam: false }).ToArray();
        nobody.Active = students.Length == 0;
        root.Show(students, (row, student) => row.Get<AnnounceViewItem>()!.Init(student));
        scrollRect.Position = 1;                      // others have come since
    }

    static bool MayCall => Call.MayLevelUp() == null && User.MayPay(new(Call.Next!.Price, Call.Next.Medal), "") == null;

    /// <summary>Whoever can call more students than the school takes is asked first, but not in a lesson, which wants just that.</summary>
    void LvUpBtnClick()
    {
        if (MayCall && Call.Warning is { } warning && !GuideMgr.Instance.IsGuiding())
            Screens.ShowConfirmView(new(Texts.Get("Call_Louder"), Texts.Get(warning), OnAnnounceLvUp));
        else OnAnnounceLvUp();
    }

    void OnAnnounceLvUp()
    {
        if (!Screens.IsDone(Call.LevelUp())) return;
        Screens.ShowText("Popup_Student_Success");
        cheer.Play();
        AudioMgr.Instance.Play("gong");
        RefreshSpeedInfoView();
    }
}
