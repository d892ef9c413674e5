using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>New Year: three judges hold up three scores. What comes of them is on the next page.</summary>
public sealed class YearConfirmView2 : ViewBase<GradeInfo>
{
    [Bind] readonly DText BuildScore = null!, TeachScore = null!, BaseBuildScore = null!;
    [Bind] readonly DBtn mesBtn = null!, CloseReminder = null!, OK_Btn = null!;
    [Bind] readonly Node Reminder = null!;

    GradeInfo place = null!;

    protected override void OnWake()
    {
        mesBtn.Add(() => Reminder.Active = true);
        CloseReminder.Add(() => Reminder.Active = false);
        OK_Btn.Add(OKClickHandle);
    }

    public override void Init(GradeInfo place)
    {
        this.place = place;
        Reminder.Active = false;
        var (buildings, teaching, life) = Ranking.Last;
        BuildScore.Words = $"{buildings}";
        TeachScore.Words = $"{teaching}";
        BaseBuildScore.Words = $"{life}";
    }

    /// <summary>Nobody gets past the result.</summary>
    internal override bool Leave()
    {
        if (!base.Leave()) OKClickHandle();
        return true;
    }

    void OKClickHandle()
    {
        CloseView();
        UIMgr.Instance.OpenUIPage(UIDefined.YearConfirmView1, place);
    }
}
