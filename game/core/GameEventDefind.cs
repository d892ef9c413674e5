namespace Game.Core;

/// <summary>The news that the <see cref="Dispatcher"/> carries, with what comes along.</summary>
public static class GameEventDefind
{
    /// <summary>Two integers.</summary>
    public const string BuildViewShowInfoAction = nameof(BuildViewShowInfoAction);

    /// <summary>An integer.</summary>
    public const string ChooseAnnoItemAction = nameof(ChooseAnnoItemAction);

    /// <summary>A new day has begun, by the player's own calendar.</summary>
    public const string OnDayRefreshAction = nameof(OnDayRefreshAction);

    /// <summary>Honour, title or medals have changed: something may have become free.</summary>
    public const string AcitonUnLockEvent = nameof(AcitonUnLockEvent);

    /// <summary>An integer, and a guide event or system.</summary>
    public const string ActionGuideEvent = nameof(ActionGuideEvent);

    /// <summary>A guide event.</summary>
    public const string GuideByActionEvent = nameof(GuideByActionEvent);

    /// <summary>An integer and a text.</summary>
    public const string ScoreUserMshEvent = nameof(ScoreUserMshEvent);

    /// <summary>Two integers.</summary>
    public const string OnBuildStarLvUp = nameof(OnBuildStarLvUp);

    /// <summary>An integer.</summary>
    public const string OnChooseMaster = nameof(OnChooseMaster);

    public const string NewBuildAction = nameof(NewBuildAction);

    /// <summary>An integer.</summary>
    public const string NoticeShowNewBuildFlag = nameof(NoticeShowNewBuildFlag);

    public const string OnUserMesAciton = nameof(OnUserMesAciton);

    /// <summary>A boolean.</summary>
    public const string OnGuidePass = nameof(OnGuidePass);

    /// <summary>The month of the game's calendar, told every game day.</summary>
    public const string OnSeasonChange = nameof(OnSeasonChange);

    /// <summary>The land level of a plot that was bought.</summary>
    public const string OnLandUnlock = nameof(OnLandUnlock);

    public const string OnMainTaskRefresh = nameof(OnMainTaskRefresh);
    public const string OnUserMessageRefresh = nameof(OnUserMessageRefresh);
}
