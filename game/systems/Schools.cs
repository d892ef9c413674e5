namespace Game.Systems;

/// <summary>The player's schools: how one gets to the next, and what the others have earned meanwhile.</summary>
public static class Schools
{
    public static bool IsOwned(this SceneInfo school) => User.UserData.SceneMap.ContainsKey(school.ID);

    /// <summary>The one after those that the player has.</summary>
    public static SceneInfo? Next => DB.SceneInfoTable.FindByID(User.UserData.SceneMap.Keys.Max() + 1);

    /// <summary>Those that the player has, and the next one.</summary>
    public static IReadOnlyList<SceneInfo> All() => [.. DB.SceneInfoTable.All.Where(school => school.IsOwned() || school == Next)];

    /// <summary>Why a school is still out of reach. To one that the player has the way is always open.</summary>
    public static Refusal? MaySee(this SceneInfo school) =>
        school.IsOwned() || school.LevelUnlock == 0 || TaskMgr.Instance.CheckTaskState(school.LevelUnlock) ? null
        : new("Popup_Warning_TotalStarsUnlock", DB.MissionInfoTable.FindByID(school.LevelUnlock)!.Params, school.Name);

    /// <summary>The same, with a look into the purse. The coins go along, the medals only have to be there.</summary>
    public static Refusal? MayEnter(this SceneInfo school) =>
        school.MaySee() ?? (school.IsOwned() || User.Coin >= school.FirstRunMoney && User.Medal >= school.FirstRunMedal ? null
            : new("Scene_Enter_Resource"));

    /// <summary>The next school, if the way there is open now, and would be shut with so many stars fewer.</summary>
    public static SceneInfo? ShutWithout(int stars) =>
        Next is { } next && DB.MissionInfoTable.FindByID(next.LevelUnlock) is { CounterType: TaskCounter.Stars } task &&
            User.Stars >= task.Params && User.Stars - stars < task.Params ? next : null;

    public static Refusal? Enter(SceneInfo school)
    {
        if (school.ID == User.ShareData.Scene) return new("Popup_YouAreHere");
        if (school.MayEnter() is { } refusal) return refusal;
        if (school.IsOwned()) CollectMedals(User.UserData.SceneMap[school.ID]);      // or they would be forgotten
        else RvReporter.EnterNewScene(school.ID);
        User.OnSceneChage(school.ID);
        return null;
    }

    // ---- what waits in a school ----

    public static int LettersWaiting(SceneData school) => school.MessageInfos.Count(letter => !UserMessageMgr.IsRead(letter));

    /// <summary>Of the day. Those of another day have made room for new ones when the player comes.</summary>
    public static int TasksWaiting(SceneData school) =>
        school.DailyTaskMap.FirstOrDefault() is { } first && !Today.IsLaterThan(first.Since)
            ? school.DailyTaskMap.Count(task => !task.IsGetReward) : GlobalSetting.DailyNumber;

    /// <summary>What graduates have brought since the player left, or last had it sent.</summary>
    public static BigInteger MedalsWaiting(SceneData school) => school.Id == User.ShareData.Scene ? 0
        : Absence.From(school, Math.Max(school.LastGetLoginOutRewardTicks, school.LastLoginOutTicks))?.Medal ?? 0;

    public static Refusal? CollectMedals(SceneData school)
    {
        var medals = MedalsWaiting(school);
        if (medals.IsZero) return new("Popup_ReceiveMedalSuccessCooling");
        (school.OtherSceneGetMedal, school.LastGetLoginOutRewardTicks) = (0, User.SchoolTime);
        User.Medal += medals;
        return null;
    }
}
