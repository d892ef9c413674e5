using Game.Economy;
using Game.Framework;

namespace Game.Systems;

/// <summary>
/// The school among the others. On New Year's Day the judges give it a place in its league, and the first of a league moves on to the next.
/// In the middle of the year they only say where it would stand.
/// </summary>
public sealed class Ranking : SchoolMgr<Ranking>
{
    const int NewYear = 1, MidYear = 7;

    GradeInfo? result;                                // a review that waits until the player can look at it
    HalfYear? preview;

    static ShareData Player => User.ShareData;

    /// <summary>How the judges would count today.</summary>
    public static Scores ScoresNow =>
        new(GameDataMgr.GetBuildConstruction(), GameDataMgr.GetTeachingPower(), GameDataMgr.GetLifeConstruction());

    /// <summary>How they counted when they were here last.</summary>
    public static Scores Last =>
        new(Player.BuildConstruction.ToBigInteger(), Player.TeachingPower.ToBigInteger(), Player.LifeConstruction.ToBigInteger());

    public override void Init() => Calendar.Instance.DayBegins += AwaitJudges;

    /// <summary>
    /// They come as soon as the ranking is open. Whoever is busy for a year finds only the last review on the screen: the others are in the
    /// letterbox.
    /// </summary>
    void AwaitJudges(DateTime today)
    {
        if (today is not { Day: 1, Month: NewYear or MidYear }) return;
        if (!User.IsOpen(UnlockSystemEnum.TitleSys)) return;
        var (buildings, teaching, life) = ScoresNow;
        Player.BuildConstruction = buildings.ToByteString();
        Player.TeachingPower = teaching.ToByteString();
        Player.LifeConstruction = life.ToByteString();
        if (today.Month == MidYear)
        {
            preview = Preview();
            Tell(MessageCause.MidYear, $"{buildings}|{life}|{teaching}|{preview.Place}|{preview.Rank}");
        }
        else
        {
            Player.CurrentYear = today.Year;
            result = GradeUpdate();
            Tell(MessageCause.YearEnd, $"{result.Level}|{result.Rank}");
        }
    }

    /// <summary>They wait at the gate while the player is busy, or reads something that is not from them.</summary>
    public override void Update()
    {
        if (result == null && preview == null || GuideMgr.Instance.IsPlayerBusy) return;
        if (UIMgr.Topmost()?.Node.Name is not (null or nameof(UIDefined.MidleConfirmView) or nameof(UIDefined.YearConfirmView2))) return;
        var (place, seen) = (result, preview);
        result = null;
        preview = null;
        if (place != null)
        {
            UIMgr.Instance.CloseUIPage(UIDefined.MidleConfirmView);
            UIMgr.Instance.OpenUIPage(UIDefined.YearConfirmView2, place);
            Dispatcher.Instance.Dispatch(GameEventDefind.GuideByActionEvent, GuideEventEnum.GradeSys);
        }
        else if (!UIMgr.Instance.IsOpen(UIDefined.YearConfirmView2)) UIMgr.Instance.OpenUIPage(UIDefined.MidleConfirmView, seen!);
    }

    static void Tell(MessageCause review, string words) => Dispatcher.Instance.Dispatch(GameEventDefind.ScoreUserMshEvent, ((int)review, words));

    /// <summary>Shows a review again, as the letter about it tells it.</summary>
    public static void Recall(MessageCause review, string words)
    {
        string[] parts = words.Split('|');
        if (review == MessageCause.YearEnd && parts is [var league, var rank])
            UIMgr.Instance.OpenUIPage(UIDefined.YearConfirmView1, Place(int.Parse(league), int.Parse(rank)));
        else if (review == MessageCause.MidYear && parts is [var buildings, var life, var teaching, var place, var rankThen])
            UIMgr.Instance.OpenUIPage(UIDefined.MidleConfirmView,
                new(new(BigInteger.Parse(buildings), BigInteger.Parse(teaching), BigInteger.Parse(life)), place, int.Parse(rankThen)));
        else DebugMgr.Instance.LogError($"No review is told like this: {review} {words}");
    }

    // ---- the place of the school ----

    /// <summary>The school gets the place that it has earned.</summary>
    public static GradeInfo GradeUpdate()
    {
        var place = PlaceFor(Last);
        Player.GradleLevel = place.Level;
        Player.GradleIndex = place.Rank;
        Player.GradeHonor = place.TitleText;
        (Player.GradeContent, Player.GradeBuf) = (place.ContinueText, DB.LanguageTable.FindByID(place.GradeSkill)?.Value ?? "");
        string league = DB.GradeLevelInfoTable.FindByID(place.Level)!.Name;
        Player.GradeData.Add(new GradeData { Year = Player.CurrentYear, Place = league, Rank = place.Rank });
        if (Promotion(place) is { } next) (Player.GradleLevel, Player.GradleIndex) = (next.ID, 0);      // it has no place there yet
        return place;
    }

    /// <summary>The league to which the first of a league moves on.</summary>
    public static GradeLevelInfo? Promotion(GradeInfo place) => place.Rank == 1 ? DB.GradeLevelInfoTable.FindByID(place.Level + 1) : null;

    /// <summary>The next better place; after the first one it lies in the next league. The best school of all keeps its own.</summary>
    public static GradeInfo GetNextGrade(int league, int rank)
    {
        league = Math.Max(league, 1);
        if (rank == 1 && league < DB.GradeLevelInfoTable.Count) (league, rank) = (league + 1, 0);
        return Place(league, Math.Max(1, Place(league, rank).Rank - 1));
    }

    /// <summary>What a place asks for.</summary>
    public static Scores Needed(GradeInfo place) => new(place.GradeScore[0], place.GradeScore[1], place.GradeScore[2]);

    static HalfYear Preview()
    {
        var place = PlaceFor(Last);
        return new(Last, DB.GradeLevelInfoTable.FindByID(place.Level)!.Name, place.Rank);
    }

    /// <summary>The best place in the school's league for which the points are enough. Who has too few stays where they were.</summary>
    static GradeInfo PlaceFor(Scores scores)
    {
        int league = Math.Max(Player.GradleLevel, 1);
        return DB.GradeInfoTable.All.LastOrDefault(place => place.Level == league && Needed(place).Total <= scores.Total) ??
            Place(league, Player.GradleIndex);
    }

    /// <summary>The last one of the league for a school that has none there yet.</summary>
    static GradeInfo Place(int league, int rank) => DB.GradeInfoTable.FindByLevelAndRank(league, rank) ??
        DB.GradeInfoTable.All.FirstOrDefault(place => place.Level == league) ?? DB.GradeInfoTable.All[0];
}
