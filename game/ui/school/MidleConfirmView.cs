using Game.Framework;

namespace Game.UI;

/// <summary>In the middle of the year the judges say how they would count now.</summary>
public sealed class MidleConfirmView : ViewBase<HalfYear>
{
    [Bind] readonly DText BuildValue = null!, TeachValue = null!, BaseBuildValue = null!, content = null!;
    [Bind] readonly DBtn OK_Btn = null!, mesBtn = null!, CloseReminder = null!;
    [Bind] readonly Node Reminder = null!;

    protected override void OnWake()
    {
        OK_Btn.Add(CloseView);
        mesBtn.Add(() => Reminder.Active = true);
        CloseReminder.Add(() => Reminder.Active = false);
    }

    public override void Init(HalfYear seen)
    {
        Reminder.Active = false;
        var (buildings, teaching, life) = seen.Scores;
        BuildValue.Words = $"{buildings}";
        TeachValue.Words = $"{teaching}";
        BaseBuildValue.Words = $"{life}";
        content.Words = Texts.Get("Grade_Dialog_4", seen.Place, seen.Rank);
    }
}
