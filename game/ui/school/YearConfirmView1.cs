using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>What the judges have written: the school's place, what people call it, and for the first of a league the way to the next.</summary>
public sealed class YearConfirmView1 : ViewBase<GradeInfo>
{
    [Bind] readonly DText mes = null!, SkillContent = null!, nextPlace = null!;
    [Bind] readonly DBtn Ok_Btn = null!;
    [Bind] readonly Node glory = null!, promotion = null!;
    [Bind] readonly DImage league = null!, nextLeague = null!, town = null!, ours = null!;

    protected override void OnWake() => Ok_Btn.Add(CloseView);

    public override void Init(GradeInfo place)
    {
        var here = DB.GradeLevelInfoTable.FindByID(place.Level)!;
        mes.Words = Texts.Get("Grade_Dialog_2", here.Name, $"[#e2818b]{place.Rank}[/]", $"[gold]{place.TitleText}[/]");
        (SkillContent.Words, ours.Sprite) = (place.SkillDesc, SceneMgr.Instance.Row.ICON);
        var next = Ranking.Promotion(place);
        promotion.Active = next != null;
        nextPlace.Node.Active = next != null;
        glory.Active = next == null;
        if (next != null)
        {
            league.Sprite = here.Icon;
            nextLeague.Sprite = next.Icon;
            town.Sprite = next.Resource;
            nextPlace.Words = Texts.Get("Result_Next", next.Name);
        }
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.GradleRefresh, 1);
    }
}
