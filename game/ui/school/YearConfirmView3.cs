using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>The school among the others: its league and those around it, what it is called, and its last years.</summary>
public sealed class YearConfirmView3 : ViewBase
{
    const int Years = 3, Leagues = 3;                 // remembered, and shown at least
    const float Pitch = 316, Snap = 0.2f;             // units from one league to the next; seconds

    [Bind] readonly DBtn Mark_Btn = null!;
    [Bind] readonly DText GloryText = null!, GloryContentText = null!, UpText = null!, OldMesText = null!;
    [Bind] readonly DImage MainPicture = null!;
    [Bind] readonly Node SelectItem = null!, flag = null!;
    [Bind] readonly Scroll scrollRect = null!;
    [Bind("DownText/up/left")] readonly DText place = null!;
    [Bind("DownText/up/right")] readonly DText schools = null!;
    [Bind("DownText/down/right")] readonly DText standing = null!;

    readonly List<GradleLevelBtn> strip = [];

    static ShareData Player => User.ShareData;

    protected override void OnWake()
    {
        Mark_Btn.Add(MarkBtnEventHandle);
        scrollRect.DragEnded += OnEndDrag;
    }

    protected override void OnEnable() => GameEventMgr.Instance.Register(GameEventEnum.GradleRefresh, OnResult);
    protected override void OnDisable() => GameEventMgr.Instance.RemoveRegister(GameEventEnum.GradleRefresh, OnResult);

    /// <summary>The judges came while somebody was reading about last year.</summary>
    void OnResult(BigInteger change, GameEventEnum happening, int about) => Init();

    public override void Init()
    {
        int league = Math.Max(Player.GradleLevel, 1);
        strip.Clear();
        SelectItem.Fill([.. DB.GradeLevelInfoTable.All.Take(Math.Max(Leagues, league + 1))], (row, info) =>
        {
            strip.Add(row.Get<GradleLevelBtn>()!);
            strip[^1].Init(info, this, info.ID == league);
        });
        scrollRect.BringIntoView(strip[league - 1].Node);

        var first = DB.GradeInfoTable.All[0];         // what people say before any judge has
        bool isKnown = Player.GradeHonor != "";
        GloryText.Words = isKnown ? Player.GradeHonor : first.TitleText;
        GloryContentText.Words = isKnown ? Player.GradeBuf : DB.LanguageTable.FindByID(first.GradeSkill)?.Value ?? "";
        UpText.Words = isKnown ? Player.GradeContent : Texts.Get("Rank_Before");
        var years = Player.GradeData.TakeLast(Years).Select(year => Texts.Get("Grade_Dialog_7", year.Year, year.Place, Pale(year.Rank)));
        OldMesText.Words = Player.GradeData.Count > 0 ? string.Join('\n', years) : Texts.Get("Grade_Dialog_20");
        MidleMesShow(league);
    }

    /// <summary>Another league has been chosen.</summary>
    public void ClickScrollBtn(int id)
    {
        foreach (var button in strip) button.Select(button.League == id);
        MidleMesShow(id);
    }

    void MidleMesShow(int league)
    {
        var row = DB.GradeLevelInfoTable.FindByID(league)!;
        MainPicture.Sprite = row.Resource;
        place.Words = Texts.Get("Grade_Dialog_9", row.Name);
        schools.Words = Texts.Get("Grade_Dialog_11", Pale(row.SchoolNum));
        standing.Words = league < Player.GradleLevel ? Texts.Get("Grade_Dialog_10", 1)
            : league > Player.GradleLevel || Player.GradleIndex == 0 ? Texts.Get("Grade_Dialog_19")
            : Texts.Get("Grade_Dialog_10", Pale(Player.GradleIndex));
        flag.Active = league == Math.Max(Player.GradleLevel, 1);
    }

    static string Pale(int number) => $"[#fce8c3]{number}[/]";

    /// <summary>The strip comes to rest with a league at its left edge.</summary>
    void OnEndDrag()
    {
        if (scrollRect.Position is < 0 or > 1) return;                // it comes back by itself
        scrollRect.Stop();
        float stop = MathF.Min(MathF.Ceiling(scrollRect.Offset / Pitch - 0.5f) * Pitch, scrollRect.Reach);
        App.Tweens.Value(scrollRect.Node, () => scrollRect.Offset, offset => scrollRect.Offset = offset, stop, Snap);
    }

    static void MarkBtnEventHandle() =>
        UIMgr.Instance.OpenUIPage(UIDefined.YearConfirmView_Mark, Ranking.GetNextGrade(Player.GradleLevel, Player.GradleIndex));
}
