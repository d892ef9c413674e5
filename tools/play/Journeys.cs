using Game.Data;
using Game.Systems;

namespace Play;

/// <summary>
/// Where the player wants to be. Home is the newest school while there is another to open, since stars are cheap there, and then the one that
/// earns most. From there it looks after the others, and it is back before it leaves the game: only the school where it sleeps earns overnight.
/// </summary>
sealed class Journeys(Chronicle chronicle, double end)
{
    const int Youth = 120;                            // minutes for which a new school is home, whatever it earns
    const double Visit = 15, Round = 60;              // minutes at most in another school, and from one look at them to the next
    const double Bored = 6;                           // minutes without a purchase
    const double Bedtime = 1;                         // minutes before the end

    readonly double arrival = chronicle.Minute;

    static int Here => User.ShareData.Scene;

    int Home
    {
        get
        {
            var schools = chronicle.Incomes;
            int newest = schools.Keys.Append(Here).Max();
            bool isOnTheWay = Schools.All().Any(school => !school.IsOwned());
            return isOnTheWay || !schools.TryGetValue(newest, out var minutes) || minutes.Count < Youth ? newest
                : schools.MaxBy(school => school.Value[^1].Coins).Key;
        }
    }

    /// <param name="lastPurchase">When something was bought here.</param>
    /// <param name="isSaving">The price of a new school will soon be there.</param>
    /// <param name="isStoryInSight">Nobody turns back shortly before the next page.</param>
    public SceneInfo? Next(double lastPurchase, bool isSaving, Func<bool> isStoryInSight)
    {
        if (Goals.NewSchool is { } news && news.MayEnter() == null) return news;
        var schools = Schools.All().Where(Schools.IsOwned).ToArray();
        if (schools.Length == 1) return null;

        bool isLate = chronicle.Minute > end - Bedtime, isBored = chronicle.Minute > Math.Max(arrival, lastPurchase) + Bored;
        if (Here != Home)
            return isLate || (isBored || chronicle.Minute > arrival + Visit) && !isStoryInSight()
                ? Array.Find(schools, school => school.ID == Home) : null;
        if (isLate || isSaving || !isBored && chronicle.Minute < arrival + Round) return null;
        return schools.Where(school => school.ID != Here && LastSeen(school) < chronicle.Minute - Round / 2).MinBy(LastSeen);
    }

    double LastSeen(SceneInfo school) => chronicle.Incomes.TryGetValue(school.ID, out var minutes) ? minutes[^1].Minute : double.MaxValue;
}
