using Game.Core;
using Game.Systems;
using Game.World;

namespace Play;

/// <summary>
/// A sensible player. It picks up what lies there, claims what is reached, and buys what pays for itself soonest, by the same acts as
/// the buttons. For a goal that is near it saves up.
/// </summary>
sealed class Headmaster(Chronicle chronicle)
{
    const double Horizon = 90, Quick = 30;            // minutes after which a thing should have paid for itself; sooner if a goal waits
    const double Patience = 1.5;                      // minutes for which it saves up for the best that there is
    const int Trifle = 20;                            // meanwhile it still buys what costs a twentieth of its money
    const double Stay = 60;                           // minutes in one school, before it looks after another
    const double Round = 5;                           // minutes after which it shakes the tree and beats the drum again

    readonly Wishes wishes = new();
    readonly HashSet<string> refused = [];            // in this look
    readonly double arrival = chronicle.Minute;
    double nextRound;

    /// <summary>The same for a goal. Whoever has played for hours looks further ahead.</summary>
    double Zeal => Math.Max(8, chronicle.Minute / 20);

    static UserInfo User => UserInfo.Instance;

    public void Look()
    {
        MoneyMgr.Instance.GetAllProfit();
        if (chronicle.Minute > nextRound)
        {
            nextRound = chronicle.Minute + Round;
            foreach (var building in BuildingMgr.Instance.All) building.Node.Get<Toy>()?.Use();
        }
        while (GuideMgr.Instance.IsGuiding()) GuideMgr.Instance.EndGuide();       // it knows
        Goals.Claim(chronicle);
        wishes.Look();
        refused.Clear();
        while (Choose() is { } wish)
        {
            if (wish.Act() is not { } refusal) chronicle.Note(wish.Name);
            else if (refused.Add(wish.Name)) chronicle.Miss(wish.Name, refusal.Key);
        }
    }

    /// <summary>Off to a new school as soon as there is one, and from time to time to those that it has.</summary>
    public bool Leaves()
    {
        if (Goals.NewSchool is { } news && Schools.Enter(news) == null) return true;
        if (chronicle.Minute < arrival + Stay) return false;
        var mine = Schools.All().Where(school => school.IsOwned()).ToArray();
        return Schools.Enter(mine.FirstOrDefault(school => school.ID > User.ShareData.Scene) ?? mine[0]) == null;
    }

    Wish? Choose()
    {
        double income = Math.Max(1, chronicle.Income);
        var school = Goals.NewSchool is { } next && (double)(next.FirstRunMoney - User.Coin) / income < Stay ? next : null;
        double Minutes(Wish wish) => (double)(wish.Price.Coin - User.Coin) / income;            // until it can be had
        double Payback(Wish wish) => (double)wish.Price.Coin / Math.Max(wish.Brings, 1e-9);
        bool IsTrifle(Wish wish) => wish.Brings > 0 && wish.Price.Coin * Trifle < User.Coin;
        bool IsNear(Wish wish) => wish.IsGoal && Minutes(wish) < Zeal;

        var all = wishes.All(Goals.Open.ToArray(), income)
            .Where(wish => User.Medal - (school?.FirstRunMedal ?? 0) >= wish.Price.Medal && !refused.Contains(wish.Name)).ToArray();
        double horizon = all.Where(wish => wish.IsGoal && !IsNear(wish)).Select(Minutes).Append(Horizon).Min();
        horizon = Math.Max(horizon, Quick);
        var possible = all.Where(wish => IsNear(wish) || Payback(wish) < horizon || IsTrifle(wish))
            .OrderByDescending(IsNear).ThenBy(wish => IsNear(wish) ? (double)wish.Price.Coin : Payback(wish)).ToArray();
        if (possible.Length == 0) chronicle.NothingToDo();
        var purse = school != null ? User.Coin / Trifle : User.Coin;
        foreach (var wish in possible)
        {
            if (purse >= wish.Price.Coin) return wish;
            if (Minutes(wish) < (wish.IsGoal ? Zeal : Patience)) purse /= Trifle;
        }
        return null;
    }
}
