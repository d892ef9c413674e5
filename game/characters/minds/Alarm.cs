namespace Game.Characters;

/// <summary>A clock that somebody keeps for the same purpose again and again. It rings once, unless it is stopped or set anew before.</summary>
sealed class Alarm
{
    readonly ClockMgr clocks = ClockMgr.Instance;
    readonly ClockMgr.OnClockFinish ring;
    readonly Action purpose;
    long id;
    double end;
    float left;                                       // while it stands still

    public Alarm(Action purpose) => (this.purpose, ring) = (purpose, Ring);

    public bool IsSet => id != 0;
    public bool IsPaused => left > 0;

    /// <summary>Seconds until it rings.</summary>
    public float Left => IsSet ? MathF.Max(0, (float)(end - App.Time.Now)) : left;

    public void Set(float seconds)
    {
        Stop();
        end = App.Time.Now + seconds;
        id = clocks.After(seconds, ring);
    }

    public void Stop()
    {
        if (id != 0) clocks.RemoveClock(id, ClockType.updata);
        id = 0;
        left = 0;
    }

    /// <summary>Stands still, or goes on with the seconds that were left.</summary>
    public void Pause(bool stands)
    {
        float rest = MathF.Max(Left, float.Epsilon);
        if (stands && IsSet)
        {
            Stop();
            left = rest;
        }
        else if (!stands && IsPaused) Set(rest);
    }

    void Ring()
    {
        id = 0;
        purpose();
    }
}
