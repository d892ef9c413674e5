namespace Kembrel;

/// <summary>Fires at once, and then whenever another period has passed; once a call, until it has caught up.</summary>
public sealed class EveryUpdate(float timeSpanS)
{
    double timeAccumulated;                           // a float would stop growing after some days
    int round;

    public void Reset() => (timeAccumulated, round) = (0, 0);

    public bool Test(float deltaTime)
    {
        timeAccumulated += deltaTime;
        if (timeAccumulated <= (double)timeSpanS * round) return false;
        round++;
        return true;
    }
}
