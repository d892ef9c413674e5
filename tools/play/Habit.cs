namespace Play;

/// <summary>When somebody plays: at which hours of which days, and how long each time.</summary>
sealed record Habit(string Name, double Minutes, params double[] Starts)
{
    const int Weeks = 8;

    static readonly Habit[] all =
    [
        new("always", 30 * 60, 0),                                                                       // never leaves the window
        new("visits", 15, [.. Days(0, 1, 2, 3, 4, 5, 6).SelectMany(day => new[] { day, day + 5, day + 12 })]),
        new("weekends", 120, [.. Days(0, 1)]),                                                           // the first day is a Saturday
    ];

    public static IReadOnlyList<Habit> All => all;

    /// <summary>The same player, who stops after some weeks.</summary>
    public Habit For(int weeks) => this with { Starts = [.. Starts.TakeWhile(start => start < 7 * 24 * weeks)] };

    public static Habit Find(string name) => all.FirstOrDefault(habit => habit.Name == name)
        ?? throw new ArgumentException($"There is no player '{name}', only {string.Join(", ", all.Select(habit => habit.Name))}.");

    /// <summary>The first hours of some days of each week.</summary>
    static IEnumerable<double> Days(params int[] days) =>
        from week in Enumerable.Range(0, Weeks) from day in days select 24.0 * (7 * week + day);
}
