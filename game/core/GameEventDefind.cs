namespace Game.Core;

/// <summary>Why a lesson may begin: a part of the game has opened, or something has happened.</summary>
public enum GuideCause { Opened = 1, Happened }

/// <summary>The news that the <see cref="Dispatcher"/> carries.</summary>
public static class GameEventDefind
{
    /// <summary>A new day has begun, by the player's own calendar.</summary>
    public static readonly News OnDayRefreshAction = new(nameof(OnDayRefreshAction));

    /// <summary>The progress is about to be written. Whoever has something to add does it now.</summary>
    public static readonly News OnSave = new(nameof(OnSave));

    /// <summary>The month of the game's calendar, told every game day.</summary>
    public static readonly News<int> OnSeasonChange = new(nameof(OnSeasonChange));

    /// <summary>Honour, title or medals have changed: something may have become free.</summary>
    public static readonly News AcitonUnLockEvent = new(nameof(AcitonUnLockEvent));

    /// <summary>Something for the guide, and which UnlockSystemEnum or GuideEventEnum it is.</summary>
    public static readonly News<(GuideCause Kind, int Event)> ActionGuideEvent = new(nameof(ActionGuideEvent));
    public static readonly News<GuideEventEnum> GuideByActionEvent = new(nameof(GuideByActionEvent));

    /// <summary>While it is true the guide looks away: no lesson begins while a house shows its new star.</summary>
    public static readonly News<bool> OnGuidePass = new(nameof(OnGuidePass));

    /// <summary>A part of the game has opened; then the letter that comes with it.</summary>
    public static readonly News<UnlockSystemEnum> OnSystemOpen = new(nameof(OnSystemOpen));
    public static readonly News<int> OnSysUnLock = new(nameof(OnSysUnLock));

    /// <summary>The row of a building and its new star.</summary>
    public static readonly News<(int Building, int Star)> OnBuildStarLvUp = new(nameof(OnBuildStarLvUp));

    /// <summary>The land level of a plot that was bought.</summary>
    public static readonly News<int> OnLandUnlock = new(nameof(OnLandUnlock));

    /// <summary>There may be new buildings in the catalogue; then the row of one that is marked there.</summary>
    public static readonly News NewBuildAction = new(nameof(NewBuildAction));
    public static readonly News<int> NoticeShowNewBuildFlag = new(nameof(NoticeShowNewBuildFlag));

    /// <summary>The player has watched for a helper, who comes for a while or stays longer.</summary>
    public static readonly News<int> OnTimeBuffRefresh = new(nameof(OnTimeBuffRefresh));

    /// <summary>A day on which a letter may come; then that the inbox has changed.</summary>
    public static readonly News OnUserMesAciton = new(nameof(OnUserMesAciton));
    public static readonly News OnUserMessageRefresh = new(nameof(OnUserMessageRefresh));

    /// <summary>The judges have something to say: which review, and its words.</summary>
    public static readonly News<(int Review, string Words)> ScoreUserMshEvent = new(nameof(ScoreUserMshEvent));
}
