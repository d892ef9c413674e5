namespace Game.Systems;

/// <summary>
/// What waits for those who come back: a gift a day after the last one, a week of gifts, and thanks for watching the travelling players.
/// Days of gifts go by UTC, so no journey brings a second one.
/// </summary>
public sealed class ActivityMgr : SchoolMgr<ActivityMgr>
{
    const string NotYet = "Popup_Warning_Receive";

    bool isToldOf;

    /// <summary>Whether there is a gift for coming back at all, and whether it may be taken.</summary>
    public event Action<bool, bool>? ShowLoginRewardBtn;

    /// <summary>Every second until then: hours, minutes and seconds.</summary>
    public event Action<string>? UpdateCountDown;

    static long Now => App.Surroundings.UtcNow.Ticks;

    public override void Init()
    {
        MistrustTheClock();
        if (User.ActivityWeeks != weeks) User.ActivityWeeks = weeks;
        RefreshCountDown();
        ClockMgr.Instance.Every(1, SetCountDownTime, ClockType.fixdUpdate);
    }

    /// <summary>Nobody waits for a clock that was far ahead. One that was set back a little brings nothing a second time.</summary>
    static void MistrustTheClock()
    {
        if (User.LoginRewardTicks > Now + TimeSpan.TicksPerDay) User.LoginRewardTicks = Now;
        if (User.LastSignTicks > Now + TimeSpan.TicksPerDay) User.LastSignTicks = App.Surroundings.UtcNow.Date.Ticks;
        if (User.ShareData.FirstLoginTicks > Now + TimeSpan.TicksPerDay) User.ShareData.FirstLoginTicks = Now;        // no week lies before the first
    }

    // ---- for coming back ----

    /// <summary>The gift for the next day; nothing after the last.</summary>
    public static TomorrowInfo? NextLoginReward => DB.TomorrowInfoTable.FindByID(User.LoginRewardId + 1);

    public static bool HasReword => NextLoginReward != null;

    /// <summary>How long the player still has to wait for it.</summary>
    public static TimeSpan countDownTime => new(Math.Max(0, User.LoginRewardTicks + TimeSpan.TicksPerDay - Now));

    /// <summary>The same in hours, minutes and seconds: "5.30.00".</summary>
    public static string countDownTxt
    {
        get
        {
            var left = countDownTime;
            return $"{(int)left.TotalHours}.{left.Minutes:00}.{left.Seconds:00}";
        }
    }

    public void RefreshCountDown()
    {
        isToldOf = countDownTime == TimeSpan.Zero;
        ShowLoginRewardBtn.Tell(HasReword, HasReword && isToldOf);
    }

    void SetCountDownTime()
    {
        MistrustTheClock();
        if (!HasReword || isToldOf) return;
        if (countDownTime == TimeSpan.Zero) RefreshCountDown();
        else UpdateCountDown.Tell(countDownTxt);
    }

    public Refusal? GetLoginReward()
    {
        if (NextLoginReward is not { } day || countDownTime > TimeSpan.Zero) return new(NotYet);
        if (Gifts.Give(day.Reward(), () => (User.LoginRewardId, User.LoginRewardTicks) = (day.ID, Now)) is { } refusal) return refusal;
        RefreshCountDown();
        RvReporter.GetLoignReward(day.ID);
        return null;
    }

    // ---- the week ----

    static int day => (int)((Now - User.ShareData.FirstLoginTicks) / TimeSpan.TicksPerDay);

    /// <summary>Whole weeks since the player began.</summary>
    public static int weeks => day / 7;

    /// <summary>The first and the last day of this week.</summary>
    public static long startTick => User.ShareData.FirstLoginTicks + weeks * 7 * TimeSpan.TicksPerDay;
    public static long endTick => startTick + 6 * TimeSpan.TicksPerDay;

    /// <summary>The week of gifts in which the next one lies: whoever missed some days finds them waiting. The last week stays.</summary>
    public static RowView<SignInfo> Signs
    {
        get
        {
            var all = DB.SignInfoTable.All;
            return DB.SignInfoTable.FindByGroupID(Math.Min(weeks + 1, all[Math.Min(User.SigninTimes, all.Count - 1)].GroupID));
        }
    }

    public static bool IsTaken(SignInfo day) => User.SigninTimes >= day.SignIn;

    /// <summary>It is this gift's turn. The very first has no day before it.</summary>
    public static bool IsReady(SignInfo day) =>
        day.SignIn == User.SigninTimes + 1 && (day.SignIn == 1 || Now - User.LastSignTicks >= TimeSpan.TicksPerDay);

    public Refusal? GetSignReward(SignInfo day)
    {
        if (!IsReady(day)) return new(NotYet);
        long today = App.Surroundings.UtcNow.Date.Ticks;
        if (Gifts.Give(day.Reward(), () => (User.SigninTimes, User.LastSignTicks) = (day.SignIn, today)) is { } refusal) return refusal;
        RvReporter.GetSignReward(day.SignIn);
        return null;
    }

    // ---- for watching ----

    /// <summary>The next thanks for watching; nothing after the last.</summary>
    public static ADInfo? NextAdReward => DB.ADInfoTable.FindByID(User.AdReward + 1);

    static bool IsReady(ADInfo step) => User.AdCount >= step.ADQuantity;

    public Refusal? GetAdReward() => NextAdReward is not { } step || !IsReady(step) ? new("Quest_2")
        : Gifts.Give(step.Reward(), () => User.AdReward = step.ID);

    /// <summary>One of these gifts can be taken now.</summary>
    public static bool HasGift
    {
        get
        {
            foreach (var day in Signs)
                if (IsReady(day)) return true;
            return NextAdReward is { } step && IsReady(step);
        }
    }
}
