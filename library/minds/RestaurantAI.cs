using Engine;

namespace Kembrel;

/// <summary>Tables of an inn. Whoever sits down eats and lingers for a while, and then the table is free again.</summary>
public sealed class RestaurantAI : Component, IFrame
{
    const int Tables = 3;
    const int Free = 1, Taken = 2;

    readonly int[] states = new int[Tables];
    readonly float[] times = new float[Tables];       // until it is free

    protected override void OnWake() => Array.Fill(states, Free);

    /// <summary>False if all tables are taken.</summary>
    public bool Sit()
    {
        int table = Array.IndexOf(states, Free);
        if (table < 0) return false;
        var luck = App.Surroundings.Random;
        (states[table], times[table]) = (Taken, luck.Next(5, 10) + luck.Next(15, 25));
        return true;
    }

    public void Frame()
    {
        for (int i = 0; i < Tables; i++)
            if (states[i] == Taken && (times[i] -= App.Time.Delta) <= 0) states[i] = Free;
    }
}
