using Game.Characters;
using Game.World;

namespace Game.Systems;

/// <summary>
/// Watches what the player has achieved, and says what it opens: parts of the game, lessons, letters, buildings, and the next coin.
/// <see cref="GuideMgr"/> notes what is open.
/// </summary>
public sealed class NoticeMgr : SchoolMgr<NoticeMgr>
{
    List<UnlockInfo> shut = [];                       // parts of the game
    List<BuildingsInfo> unknown = [];                 // buildings of which this school has not heard

    static Dispatcher News => Dispatcher.Instance;

    public override void Init()
    {
        shut = [.. DB.UnlockInfoTable.All.Where(row => Enum.IsDefined((UnlockSystemEnum)row.UnlockSystem) && !IsOpen(row))];
        var known = User.SceneData.BuildUnlockId;
        if (known.Count == 0)                         // a new school has what the player knows, and makes a fuss only about what it brings
        {
            bool isFirst = User.UserData.SceneMap.Count == 1;
            foreach (var row in DB.BuildingsInfoTable.All)
                if (row.MayKnow() == null && (isFirst || row.SceneUnlock != SceneMgr.Instance.SceneId)) known[row.ID] = false;
        }
        unknown = [.. DB.BuildingsInfoTable.All.Where(row => row.Order != 0 && !known.ContainsKey(row.ID))];
        News.AddEventListener(GameEventDefind.AcitonUnLockEvent, RefreshNoticeData);
        News.AddEventListener(GameEventDefind.GuideByActionEvent, RefreshGuideByAction);
        News.AddEventListener(GameEventDefind.OnBuildStarLvUp, _ => OnStarLvUp());
        News.AddEventListener(GameEventDefind.NewBuildAction, OnNewBuildUnLock);
    }

    /// <summary>
    /// Honour, medals, title or stars have changed. Before the opening lesson is over nothing opens: whoever lets it wait would find a full
    /// letterbox and have done nothing for it.
    /// </summary>
    void RefreshNoticeData()
    {
        if (!GuideMgr.Instance.IsGroupFinish(GuideMgr.Opening)) return;
        for (int i = 0; i < shut.Count; i++)
        {
            var row = shut[i];
            if (!IsDue(row)) continue;
            News.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Opened, row.UnlockSystem));
            // While the guide looks away it stays shut, and the letter waits with it.
            if (IsOpen(row) && row.Event > 0) News.Dispatch(GameEventDefind.OnSysUnLock, row.Event);
        }
        shut.RemoveAll(IsOpen);

        if (Due(GuideEventEnum.MapUnLock) != null) Tell(GuideEventEnum.MapUnLock);
        if (Due(GuideEventEnum.OnMapChange) != null && User.UserData.SceneMap.Count == 1 && Schools.Next?.MayEnter() == null)
            Tell(GuideEventEnum.OnMapChange);         // the way to the first of the others
        OnNewBuildUnLock();
    }

    /// <summary>Something has happened that the guide has a word for.</summary>
    void RefreshGuideByAction(GuideEventEnum happened)
    {
        if (User.ShareData.GuideEventSysMap.GetValueOrDefault((int)happened)) return;
        switch (happened)
        {
            case GuideEventEnum.MapUnLock or GuideEventEnum.OnMapChange: return;          // by themselves, see above
            case GuideEventEnum.EnterNewMap or GuideEventEnum.AssissBuild:
                if (DB.UnlockInfoTable.FindByUnlockSystem((int)happened)?.Scene != SceneMgr.Instance.SceneId) return;
                break;
            // Without a master no honour comes either: then there is nothing to wait for.
            case GuideEventEnum.ExpressionSys when Due(happened) == null && RoleManager.Instance.Masters.Count > 0: return;
            case GuideEventEnum.OnMasterUnLock:
                if (Due(happened) == null) return;
                User.ShareData.UnLockSystemStateMap[(int)UnlockSystemEnum.MasterSys] = true;
                break;
        }
        Tell(happened);
    }

    /// <summary>Each building is told of once.</summary>
    void OnNewBuildUnLock()
    {
        for (int i = 0; i < unknown.Count; i++)
        {
            if (unknown[i].MayKnow() != null) continue;
            User.SceneData.BuildUnlockId.TryAdd(unknown[i].ID, true);
            News.Dispatch(GameEventDefind.NoticeShowNewBuildFlag, unknown[i].ID);
        }
        unknown.RemoveAll(row => row.MayKnow() == null);
    }

    /// <summary>A building with enough stars brings the next kind of coin, and perhaps the one after it.</summary>
    void OnStarLvUp()
    {
        int level = User.SceneData.CoinLv;
        for (int next = level; next < DB.CoinInfoTable.Count; next++)
        {
            if (DB.CoinInfoTable.FindByID(next) is not { UnlockBuild.Count: > 0 } row) continue;
            if (!row.UnlockBuild.Any(need => HasStars(need.Key, need.Value))) break;
            level = next + 1;
        }
        if (level == User.SceneData.CoinLv) return;
        User.SceneData.UntoldCoins += level - User.SceneData.CoinLv;
        User.UpdateCoinLevel(level);
    }

    static bool HasStars(int kind, int stars) => BuildingMgr.Instance.GetBuildingsByID(kind).Exists(building => building.StarLv >= stars);

    static void Tell(GuideEventEnum happened) => News.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Happened, (int)happened));

    static bool IsOpen(UnlockInfo row) => User.IsOpen((UnlockSystemEnum)row.UnlockSystem);

    /// <summary>The row of a lesson whose time has come, and that was not given.</summary>
    static UnlockInfo? Due(GuideEventEnum lesson) =>
        !User.ShareData.GuideEventSysMap.GetValueOrDefault((int)lesson) && DB.UnlockInfoTable.FindByUnlockSystem((int)lesson) is { } row &&
            IsDue(row) ? row : null;

    /// <summary>The player has what it asks for, and is where it may come.</summary>
    internal static bool IsDue(UnlockInfo row) => User.Honor >= row.Honor && User.TitleId >= row.Title &&
        (row.Scene == -1 || row.Scene == SceneMgr.Instance.SceneId) && (row.TotalStar < 1 || User.Stars >= row.TotalStar);
}
