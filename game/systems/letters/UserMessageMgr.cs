using Game.Economy;
using Game.Framework;
using Game.World;

namespace Game.Systems;

/// <summary>
/// The letterbox: who writes to the headmaster, and when. Each letter is a row of HappenInfo, which says what brings it, how likely, and what
/// is enclosed. None is ever thrown away. The other part of this class is about reading them.
/// </summary>
public sealed partial class UserMessageMgr : SchoolMgr<UserMessageMgr>
{
    const int Books = 99999;                          // the HappenInfo row of all business reports
    static readonly int[] first = [90028, 90029];     // those that lie on top until the player has seen them

    /// <summary>Those who write when so many more students have graduated.</summary>
    readonly List<(HappenInfo Letter, int Graduates)> waiting = [];

    static RandomMgr Luck => RandomMgr.Instance;

    /// <summary>There is a letterbox. Titles, land and what opens find their way without one.</summary>
    static bool HasBox => User.IsOpen(UnlockSystemEnum.UserMsg);

    public override void Init()
    {
        foreach (var letter in Letters(MessageCause.Graduates)) waiting.Add((letter, letter.Params));
        User.News.OnUserInfoLevelUpdate += OnHonorLvUp;
        User.News.OnTitleUpdate += OnTitleUpdate;
        ManagementDataMgr.Instance.ReportIsReady += report => AddManagementAction(report);
        var news = Dispatcher.Instance;
        news.AddEventListener(GameEventDefind.ScoreUserMshEvent, OnScoreUpdate);
        news.AddEventListener(GameEventDefind.OnUserMesAciton, OnTimeUpdate);
        news.AddEventListener(GameEventDefind.OnSysUnLock, OnSysUnLock);
        news.AddEventListener(GameEventDefind.OnLandUnlock, OnLandUnlockHandle);
        news.AddEventListener(GameEventDefind.OnSystemOpen, _ => OnRoleFinish());
        GameEventMgr.Instance.Register(GameEventEnum.Graduation, (_, _, _) => OnRoleFinish());
    }

    // ---- what brings a letter ----

    void OnSysUnLock(int id)
    {
        if (DB.HappenInfoTable.FindByID(id) is not { } letter || !Writes(letter)) return;
        var message = Add(letter);
        if (first.Contains(id)) UnlockEventId = message.InstanceID;
        MessageRefresh();
    }

    void OnLandUnlockHandle(int plot)
    {
        if (GetHappenInfo(User.ShareData.Scene, plot) is not { } letter) return;
        Add(letter);
        MessageRefresh();
    }

    /// <summary>What somebody has found on a plot of a school.</summary>
    public static HappenInfo? GetHappenInfo(int school, int plot) =>
        Letters(MessageCause.Land).FirstOrDefault(letter => letter.Params == school && letter.RelatedID.Contains(plot));

    void OnTitleUpdate() => AddAll(MessageCause.Title, letter => letter.Params == User.TitleId);

    /// <summary>
    /// Stories go by honour levels, and each school climbs them anew: what was told once is not told again. Some write only to one school.
    /// </summary>
    void OnHonorLvUp(int level)
    {
        if (!HasBox) return;
        int written = AddAll(MessageCause.HonorLevel, letter => letter.Params == level && (letter.Repeat == 1 || !HasCome(letter)) &&
            (letter.RelatedID.Length == 0 || letter.RelatedID.Contains(User.ShareData.Scene)));
        for (int i = 0; i < written; i++) GameEventMgr.Instance.CallGameEvent(GameEventEnum.CallEvents, 1);
    }

    /// <summary>Somebody has waited for the player to come to this school, perhaps from another one.</summary>
    public void AfterLoading() => AddAll(MessageCause.Arrival, letter =>
        letter.Params == User.ShareData.Scene && Array.TrueForAll(letter.RelatedID, User.UserData.SceneMap.ContainsKey) && !HasCome(letter));

    /// <summary>The judges write at New Year and in the middle of the year.</summary>
    void OnScoreUpdate((int Review, string Words) news)
    {
        if (HasBox) AddAll((MessageCause)news.Review, _ => true, news.Words);
    }

    /// <summary>
    /// One of those who have something to say on a day like this. Some only miss a building, and don't ask again while their letter lies unread.
    /// </summary>
    void OnTimeUpdate()
    {
        if (!HasBox) return;
        int month = User.GetGameTime().Month;
        HappenInfo[] tips = [.. Letters(MessageCause.Tip).Where(tip => Writes(tip) && tip.Params == User.ShareData.Scene &&
            (tip.ParamsType == 0 || tip.ParamsType == month) && Array.TrueForAll(tip.RelatedID, IsMissing) &&
            (tip.RelatedID.Length == 0 || !User.SceneData.MessageInfos.Any(message => message.Id == tip.ID && !IsRead(message))))];
        if (tips.Length == 0) return;
        Add(tips[Luck.Next(tips.Length)]);
        MessageRefresh();

        static bool IsMissing(int building) =>
            BuildingMgr.Instance.GetBuildingsByID(building).Count == 0 && DB.BuildingsInfoTable.FindByID(building)?.MayKnow() == null;
    }

    /// <summary>
    /// Somebody graduated, or a part of the game opened: there is something to write about. Who has written, or thought better of it, is silent
    /// for the rest of the visit, unless the letter may repeat.
    /// </summary>
    void OnRoleFinish()
    {
        if (!HasBox) return;
        for (int i = 0; i < waiting.Count; i++)
        {
            var (letter, graduates) = waiting[i];
            waiting[i] = (letter, graduates - 1);
            if (graduates > 1) continue;
            if (letter.Repeat == 1) waiting[i] = (letter, letter.Params);
            else waiting.RemoveAt(i--);
            if (!Writes(letter)) continue;
            Add(letter);
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.CallEvents, 1);
        }
        MessageRefresh();
    }

    /// <summary>The books of the last quarter of an hour are closed. Whoever is not busy can look into them at once.</summary>
    public void AddManagementAction(int report)
    {
        Add(DB.HappenInfoTable.FindByID(Books)!, isDated: true).ManagementId = report;
        MessageRefresh();
        if (!GuideMgr.Instance.IsPlayerBusy && UIMgr.Topmost() == null) UIMgr.Instance.OpenUIPage(UIDefined.ManagementConfirm, report);
    }

    // ---- writing ----

    static RowView<HappenInfo> Letters(MessageCause cause) => DB.HappenInfoTable.FindByCounterType(cause);
    static bool Writes(HappenInfo letter) => Luck.RandomInt(letter.EventHappen);

    static bool HasCome(HappenInfo letter) =>
        User.UserData.SceneMap.Values.Any(school => school.MessageInfos.Any(message => message.Id == letter.ID));

    /// <summary>Everybody of a kind who has reason to, and feels like it.</summary>
    int AddAll(MessageCause cause, Func<HappenInfo, bool> hasReason, string words = "")
    {
        int written = 0;
        foreach (var letter in Letters(cause))
        {
            if (!hasReason(letter) || !Writes(letter)) continue;
            Add(letter, isDated: true).MsgInfo = words;
            written++;
        }
        MessageRefresh();
        return written;
    }

    static MessageInfo Add(HappenInfo letter, bool isDated = false)
    {
        var message = new MessageInfo { Id = letter.ID, InstanceID = ++User.SceneData.MessageInstaceID };
        if (isDated)
        {
            var now = App.Surroundings.LocalNow;
            message.Time = $"{now.Year}/{now.Month}/{now.Day}  {now.Hour}:{now.Minute}";
            message.MsgTick = App.Surroundings.UtcNow.Ticks;
        }
        User.SceneData.MessageInfos.Add(message);
        return message;
    }
}
