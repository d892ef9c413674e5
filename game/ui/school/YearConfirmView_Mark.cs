using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>The school as it is today beside the place that it may reach next.</summary>
public sealed class YearConfirmView_Mark : ViewBase<GradeInfo>
{
    [Bind] readonly DText Left1 = null!, Left2 = null!, Left3 = null!, BottomLeft = null!, Right1 = null!, Right2 = null!, Right3 = null!,
        BottomRight = null!, says = null!;
    [Bind] readonly Node lighter = null!, heavier = null!;

    [Bind] readonly DBtn OK_Btn = null!;

    protected override void OnWake() => OK_Btn.Add(CloseView);

    public override void Init(GradeInfo next)
    {
        var (ours, theirs) = (Ranking.ScoresNow, Ranking.Needed(next));
        Write(ours, Left1, Left2, Left3, BottomLeft);
        Write(theirs, Right1, Right2, Right3, BottomRight);
        heavier.Active = ours.Total >= theirs.Total;
        lighter.Active = !heavier.Active;
        says.Words = Texts.Get(heavier.Active ? "Mark_Heavier" : "Mark_Say");
    }

    static void Write(Scores scores, DText buildings, DText teaching, DText life, DText total)
    {
        buildings.Words = Say("Grade_Dialog_16", scores.Buildings);
        teaching.Words = Say("Grade_Dialog_17", scores.Teaching);
        life.Words = Say("Grade_Dialog_18", scores.Life);
        total.Words = Say("Grade_Dialog_15", scores.Total);
    }

    static string Say(string key, BigInteger points) => Texts.Get(key, $"[#ffa500]{points}[/]");
}
