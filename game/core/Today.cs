namespace Game.Core;

/// <summary>The player's day: it has tasks, packs and prices of its own. It begins at the same time on every wall clock.</summary>
public static class Today
{
    public static DateTime Begun
    {
        get
        {
            var now = App.Surroundings.LocalNow;
            var begun = now.Date + TimeSpan.Parse(GlobalSetting.RefreshTime);
            return begun > now ? begun.AddDays(-1) : begun;
        }
    }

    public static DateTime Ends => Begun.AddDays(1);

    /// <summary>
    /// Whether something that came at a moment belongs to a day that is over. Nobody gets it twice by setting the clock back, and nobody waits
    /// for a clock that was far ahead.
    /// </summary>
    public static bool IsLaterThan(DateTime moment) => moment < Begun || moment > App.Surroundings.LocalNow.AddDays(1);
}
