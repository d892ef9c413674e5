namespace Game.Core;

/// <summary>What moves a clock: the frames or the fixed steps.</summary>
public enum ClockType { updata, fixdUpdate }

/// <summary>
/// Everything that happens after a while or at a steady beat. Clocks count the time that the game runs. Those set to a date
/// look at the calendar, so that they are right also after the player was away.
/// </summary>
public sealed class ClockMgr : SchoolMgr<ClockMgr>, IDispose
{
    public delegate void OnClockFinish();

    readonly ClockList frames = new(), steps = new();
    readonly Dictionary<long, ClockEventData> known = [];
    readonly Stack<ClockEventData> retired = [];      // used again, as the people's short waits come and go all the time
    long clockUID = long.MinValue;                    // never reaches 0, which owners keep to say that they have no clock
    bool isOver;

    public ClockMgr() => AwaitMidnight();

    /// <summary>Calls once, after so many seconds.</summary>
    public long After(float seconds, OnClockFinish? act, ClockType type = ClockType.updata) => RegisterClock(seconds, act, 0, type);

    /// <summary>Calls at a steady beat, until it is removed.</summary>
    public long Every(float seconds, OnClockFinish? act, ClockType type = ClockType.updata) => RegisterClock(seconds, act, -1, type);

    /// <summary>
    /// Calls after so many seconds, and again as often as <paramref name="repeatTimes"/> says: 0 is once in all, -1 for ever.
    /// The clock joins the others at the end of their next pass.
    /// </summary>
    public long RegisterClock(float time, OnClockFinish? onClockFinish, int repeatTimes, ClockType type) =>
        Register(time, null, onClockFinish, repeatTimes, type);

    /// <summary>
    /// Calls once, as soon as the local calendar has reached the date, or is set back by more than a day: then whoever waits looks again for how
    /// long.
    /// </summary>
    public long RegisterTimeClock(DateTime targetTime, OnClockFinish? onClockFinish, ClockType type = ClockType.fixdUpdate) =>
        Register(0, targetTime, onClockFinish, 0, type);

    /// <summary>From now on the clock never calls, whatever is just going on.</summary>
    public void RemoveClock(long removeUID, ClockType type)
    {
        if (known.TryGetValue(removeUID, out var clock) && clock.Type == type) clock.IsOver = true;
    }

    /// <summary>Whether the clock ticks: not one that has yet to join the others, nor one that is over and taken out.</summary>
    public bool CheckClock(long uid, ClockType type) =>
        known.TryGetValue(uid, out var clock) && clock.Type == type && clock.HasJoined;

    public override void Update() => Pass(frames, App.Time.Delta);
    public override void FixedUpdate() => Pass(steps, GameTime.Step);

    /// <summary>The player leaves the school, perhaps by what a clock has called: none calls any more.</summary>
    public void Dispose() => isOver = true;

    void AwaitMidnight() => RegisterTimeClock(App.Surroundings.LocalNow.Date.AddDays(1), OneDayRefreshAction);

    void OneDayRefreshAction()
    {
        AwaitMidnight();
        Dispatcher.Instance.Dispatch(GameEventDefind.OnDayRefreshAction);
    }

    long Register(double time, DateTime? date, OnClockFinish? callback, int repeatTimes, ClockType type)
    {
        if (!retired.TryPop(out var clock)) clock = new();
        clock.Uid = clockUID++;
        clock.Left = clock.Period = time;
        clock.Date = date;
        if (date != null) clock.Since = App.Surroundings.LocalNow;
        clock.Callback = callback;
        clock.Repeats = repeatTimes;
        clock.Type = type;
        clock.HasJoined = clock.IsOver = false;
        known.Add(clock.Uid, clock);
        (type == ClockType.updata ? frames : steps).Waiting.Add(clock);
        return clock.Uid;
    }

    void Pass(ClockList clocks, double seconds)
    {
        var ticking = clocks.Ticking;
        for (int i = 0; i < ticking.Count && !isOver; i++)
        {
            var clock = ticking[i];
            if (clock.IsOver || !clock.IsDue(seconds)) continue;
            clock.Callback.TellEach(0, static (call, _) => call());
            bool once = clock.Repeats == 0;
            if (clock.Repeats > 0) clock.Repeats--;
            clock.Left = clock.Period;
            clock.IsOver |= once || clock.Repeats == 0 && clock.Period <= 0;
        }

        int stay = 0;
        for (int i = 0; i < ticking.Count; i++)
            if (!Retire(ticking[i])) ticking[stay++] = ticking[i];
        ticking.RemoveRange(stay, ticking.Count - stay);

        foreach (var clock in clocks.Waiting)
        {
            if (Retire(clock)) continue;
            clock.HasJoined = true;
            ticking.Add(clock);
        }
        clocks.Waiting.Clear();
    }

    bool Retire(ClockEventData clock)
    {
        if (!clock.IsOver) return false;
        known.Remove(clock.Uid);
        clock.Callback = null;
        retired.Push(clock);
        return true;
    }

    sealed class ClockList
    {
        public readonly List<ClockEventData> Ticking = [], Waiting = [];
    }

    sealed class ClockEventData
    {
        public long Uid;
        public double Left, Period;                   // seconds; as floats a clock of some hours would go wrong by many minutes
        public DateTime? Date;
        public DateTime Since;
        public OnClockFinish? Callback;
        public int Repeats;
        public ClockType Type;
        public bool HasJoined, IsOver;

        public bool IsDue(double seconds)
        {
            if (Date is not { } date) return (Left -= seconds) <= 0;
            var now = App.Surroundings.LocalNow;
            return now >= date || now < Since.AddDays(-1);
        }
    }
}
