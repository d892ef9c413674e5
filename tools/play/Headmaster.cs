using System.Numerics;
using Game.Data;
using Game.Systems;
using Game.World;

namespace Play;

/// <summary>
/// A sensible player. It picks up what lies there, claims what is reached, and buys what pays for itself soonest, by the same acts as
/// the buttons. For a goal that is near it saves up.
/// </summary>
sealed class Headmaster(Chronicle chronicle, Taste taste, double end)
{
    const double Horizon = 90, Quick = 30;            // minutes after which a thing should have paid for itself; sooner if a goal waits
    const double Patience = 1.5;                      // minutes for which it saves up for the best that there is
    const int Sights = 6;                             // things that it tells when it looks back
    const int Trifle = 20;                            // meanwhile it still buys what costs a twentieth of its money
    const double Idle = 4;                            // minutes without a purchase after which it treats itself to whatever helps a little
    const double InSight = 60;                        // minutes from which on it saves up for a new school
    const int Hands = 2000;                           // things done at a glance: whoever does more goes round in circles
    const double Round = 5;                           // minutes after which it shakes the tree and beats the drum again

    readonly Wishes wishes = new();
    readonly HashSet<string> refused = [];            // since the last round
    readonly Journeys journeys = new(chronicle, end);
    double nextRound, lastPurchase = chronicle.Minute;

    /// <summary>The same for a goal. Whoever has played for hours looks further ahead.</summary>
    double Zeal => Math.Max(8, chronicle.Minute / 20);

    public void Look()
    {
        MoneyMgr.Instance.GetAllProfit();
        if (chronicle.Minute > nextRound)
        {
            nextRound = chronicle.Minute + Round;
            refused.Clear();
            foreach (var building in BuildingMgr.Instance.All) building.Node.Get<Toy>()?.Use();
            Goals.Collect(chronicle);
        }
        while (GuideMgr.Instance.IsGuiding()) GuideMgr.Instance.EndGuide();       // it knows
        Goals.Claim(chronicle);
        wishes.Look();
        for (int acts = 0; !IsWayOpen && Choose() is { } wish; acts++)
        {
            if (acts == Hands) throw new InvalidOperationException($"The player never has enough of '{wish.Name}'.");
            if (wish.Act() is { } refusal)
            {
                refused.Add(wish.Name);
                chronicle.Miss(wish.Name, refusal.Key);
                continue;
            }
            bool isDear = (double)wish.Price.Coin * Trifle > chronicle.Income;
            if (wish.Name == Wishes.Asking && isDear) refused.Add(wish.Name);
            chronicle.Note(wish.Name, wish.Price);
            lastPurchase = chronicle.Minute;
        }
        if (IsWayOpen) chronicle.First($"way {Goals.NewSchool!.ID % 1000}: to {Goals.NewSchool.Name}");
    }

    /// <summary>Off to another school.</summary>
    public bool Leaves()
    {
        bool isSaving = Goals.NewSchool is { } dream && IsInSight(dream);
        if (journeys.Next(lastPurchase, isSaving, IsStoryInSight) is not { } school) return false;
        LookBack();
        return Schools.Enter(school) == null;
    }

    /// <summary>Tells what is still to do here, and what could be bought soonest.</summary>
    public void LookBack()
    {
        double income = Math.Max(1, chronicle.Income);
        var next = wishes.All([.. Goals.Open], income).OrderBy(wish => wish.Price.Coin).Take(Sights)
            .Select(wish => $"{wish.Name} ({Chronicle.Short((double)wish.Price.Coin)}, {wish.Price.Medal} medals)");
        chronicle.LookBack(string.Join(", ", next));
    }

    /// <summary>Whoever can go to a new school goes, before a star that opened it makes room for something else.</summary>
    static bool IsWayOpen => Goals.NewSchool is { } news && news.MayEnter() == null;

    bool IsInSight(SceneInfo school) => Minutes(school.FirstRunMoney) < InSight;

    /// <summary>The next thing that the story of this school asks for can soon be paid for.</summary>
    bool IsStoryInSight() => wishes.All([.. Goals.Story], Math.Max(1, chronicle.Income)).Any(wish =>
        wish.IsGoal && Minutes(wish.Price.Coin) < Zeal && wish.Price.Medal <= User.Medal && !refused.Contains(wish.Name));

    /// <summary>Until so many coins are there.</summary>
    double Minutes(BigInteger coins) => (double)(coins - User.Coin) / Math.Max(1, chronicle.Income);

    Wish? Choose()
    {
        double income = Math.Max(1, chronicle.Income);
        var school = Goals.NewSchool;
        double Payback(Wish wish) => (double)wish.Price.Coin / Math.Max(wish.Brings, 1e-9);
        bool isIdle = chronicle.Minute > lastPurchase + Idle;
        bool IsTrifle(Wish wish) => wish.Brings > 0 && wish.Price.Coin * (isIdle ? 1 : Trifle) < User.Coin;
        bool IsNear(Wish wish) => wish.IsGoal && Minutes(wish.Price.Coin) < Zeal;

        var all = wishes.All([.. taste.FollowsStory ? Goals.Open : Goals.Ladder], income)
            .Where(wish => User.Medal - (school?.FirstRunMedal ?? 0) >= wish.Price.Medal && !refused.Contains(wish.Name))
            .Where(wish => wish.IsGoal || taste.Thinks(wish) != null)
            .Select(wish => wish with { Brings = wish.Brings + income * taste.Thinks(wish).GetValueOrDefault() }).ToArray();
        double horizon = all.Where(wish => wish.IsGoal && !IsNear(wish)).Select(wish => Minutes(wish.Price.Coin)).Append(Horizon).Min();
        horizon = Math.Max(horizon, Quick);
        var possible = all.Where(wish => IsNear(wish) || Payback(wish) < horizon || IsTrifle(wish))
            .OrderByDescending(IsNear).ThenBy(wish => IsNear(wish) ? (double)wish.Price.Coin : Payback(wish)).ToArray();
        var purse = school != null && IsInSight(school) ? BigInteger.Max(User.Coin - school.FirstRunMoney, User.Coin / Trifle) : User.Coin;
        var coins = purse;
        double saving = 0;                            // minutes until what it saves up for: until then others may have paid for themselves
        foreach (var wish in possible)
        {
            if (purse >= wish.Price.Coin || coins >= wish.Price.Coin && Payback(wish) < saving) return wish;
            double minutes = Minutes(wish.Price.Coin);
            if (minutes < (wish.IsGoal ? Zeal : Patience)) (purse, saving) = (purse / Trifle, Math.Max(saving, minutes));
        }
        if (chronicle.Income == 0) return null;       // it has only just come
        var next = possible.Concat(all.OrderBy(wish => wish.Price.Coin)).FirstOrDefault(wish => wish.Price.Coin > User.Coin);
        chronicle.Hope = next.Name != null ? (next.Name, Minutes(next.Price.Coin)) : ("something for medals", 0);
        return null;
    }
}
