namespace Game.Core;

// How much time has passed for the schools, whatever the computer's clock says. With an empty battery it begins years back until the network
// sets it, it leaps when somebody corrects it, and anybody may set it. The schools' own time only goes forward, by what has really passed.
public sealed partial class UserInfo
{
    const long Slip = TimeSpan.TicksPerMinute, Day = TimeSpan.TicksPerDay, Year = 365 * Day;

    TimeSpan? looked;                                 // at the computer's uptime
    bool wasAwayLonger;

    /// <summary>In ticks, by UTC as long as the computer's clock is right. Whoever is paid for time goes by it.</summary>
    public long SchoolTime
    {
        get
        {
            var (calendar, uptime) = (UtcTicks, App.Surroundings.Uptime);
            bool isPutRight = ShareData.Calendar < ShareData.SchoolTime - Slip && calendar > ShareData.SchoolTime;
            wasAwayLonger |= isPutRight && looked != null;
            long passed = looked is { } last ? (uptime - last).Ticks : 0;
            if (looked == null || isPutRight) passed = Math.Max(passed, SinceLastGame(calendar));
            ShareData.SchoolTime += Math.Max(0, passed);
            ShareData.Calendar = calendar;
            looked = uptime;
            return ShareData.SchoolTime;
        }
    }

    /// <summary>Between two games there is only the calendar. What it shows twice, because it was set back, has passed once.</summary>
    long SinceLastGame(long calendar)
    {
        long ahead = calendar - ShareData.SchoolTime;
        if (ahead is > -Day and < Year) return ahead;
        long passed = calendar - ShareData.Calendar;  // one of them is far from the truth, but both go on
        if (passed < Year) return passed;

        // Nobody knows whether it was so long or the clock has leapt, so it counts as the longest absence that is paid. What has been counted too
        // much already is a part of it: a clock that leaps there and back, however often, is paid for a few hours too early, and no more. One
        // that leaps further each time is paid for each leap: better so than that an honest player loses a night.
        return ShareData.Calendar + TimeSpan.FromMinutes(GlobalSetting.OfflineMaxTime).Ticks - ShareData.SchoolTime;
    }

    /// <summary>
    /// Whoever pays the player for time away. It may turn out in the middle of the game that there was more of it: the clock was behind and has
    /// been put right.
    /// </summary>
    public Action? Returned { get; set; }

    /// <summary>
    /// Notes each second that the player is here. Not before the school stands: until then everybody may still ask when the
    /// player was last seen.
    /// </summary>
    void RefreshTime()
    {
        if (Pasused) return;
        RefreshDay();
        long now = SchoolTime;
        if (wasAwayLonger) Returned?.Invoke();
        wasAwayLonger = false;
        SceneData.LastLoginOutTicks = ShareData.LastLoginOutTicks = now;
    }
}
