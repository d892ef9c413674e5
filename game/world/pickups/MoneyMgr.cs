using Engine.Render;

namespace Game.World;

/// <summary>
/// What the school earns lies on the ground until somebody picks it up, or until its time is over. There are a hundred places for
/// each currency; what finds none is paid at once. The profile knows how much lies there, so it outlives the game.
/// </summary>
public sealed class MoneyMgr : SchoolMgr<MoneyMgr>
{
    const int count = 100;
    const float Air = 0.7f;                           // seconds from the hand to the ground, as the effects have it
    const double Silence = 0.5;                       // seconds, up to six times as many: a handful of coins sounds like one
    const double Between = 0.07, Longest = 1.2;       // seconds from one to the next, and until the last of many

    static readonly Layers pickups = "EffectPickUp";

    readonly EffectClick?[][] profits = [[], new EffectClick?[count], new EffectClick?[count], new EffectClick?[count]];
    readonly Piles piles = new();
    readonly Collider[] around = new Collider[15];    // so many are taken with one tap
    double free, silentUntil;

    /// <summary>It lies there, but is not to be seen. When it is again, it drops to its place.</summary>
    public bool IsOutOfSight
    {
        get;
        set
        {
            field = value;
            foreach (var profit in AsyncGetAllProfit())
            {
                profit.Node.Get<Particles>()!.Source = null;
                profit.Node.Active = !value;
            }
        }
    }

    /// <summary>Somebody has picked something up: what, how much, and where it lay.</summary>
    public event Action<Currency, BigInteger, Vector3>? Taken;

    /// <summary>The school has earned something: what, how much, and in which building, if it was one.</summary>
    public event Action<Currency, BigInteger, BuildingItem?>? Earned;

    /// <summary>The player's hand takes all that lies around a place, and has done so.</summary>
    public event Action<Vector3>? SweepBegins;
    public event Action? SweepEnds;

    /// <summary>
    /// Pays what lay there when the game ended. What people have dropped since they came back is picked up first, or it would lie there unpaid.
    /// </summary>
    public override void Init()
    {
        GetAllProfit();
        User.PickUpAll();
    }

    /// <summary>Throws an income to the ground around a place.</summary>
    /// <param name="heaps">On which much at once is spread.</param>
    public void ComputerEffect(BigInteger number, Currency type, Vector3 pos, float offset, BuildingItem? earner = null, int heaps = 1)
    {
        if (number <= 0) return;
        Earned.Tell(type, number, earner);
        int effect = type switch { Currency.Coin => User.GetCoinEffectRes(number), Currency.Honor => 51, _ => 99 };
        int id = GetIndex(type);
        if (id < 0) User.Give(type, number);
        else SetProfit(id, number, type, effect + 1, pos, offset, heaps);
    }

    public int GetIndex(Currency type) => type <= Currency.Medal ? Array.IndexOf(profits[(int)type], null) : -1;

    public void SetProfit(int id, BigInteger number, Currency type, int effectId, Vector3 pos, float offset, int heaps = 1)
    {
        string kind = DB.EffectInfoTable.FindByID(effectId)?.Resource ?? "";
        var place = piles.Find(kind, pos, offset, heaps);
        float? lifetime = User.AutoState ? GlobalSetting.AutoPickupTime : null;      // somebody gathers it soon
        var thing = EffectMgr.Instance.ShowEffectById(effectId, Ground.Open.Node, place, lifetime, () => GetProfit(type, id));
        if (thing == null)
        {
            User.Give(type, number);
            return;
        }
        thing.Tag = "Effect";
        thing.Layer = pickups;
        if (thing.Get<Collider>() == null) thing.Add(new Collider { Size = new(2.6f), IsRound = true });
        Throw(thing, pos, place);

        var profit = profits[(int)type][id] = thing.GetOrAdd<EffectClick>().Init(id, place, number, type);
        piles.Add(kind, profit);
        thing.Active = !IsOutOfSight;
        User.Lay(type, number);
    }

    /// <summary>It flies from where it was earned; of many, each a moment after the one before.</summary>
    void Throw(Node thing, Vector3 from, Vector3 to)
    {
        var particles = thing.Get<Particles>()!;
        free = Math.Clamp(free + Between, App.Time.Now, App.Time.Now + Longest);
        particles.Source = from;
        particles.Lag = (float)(free - App.Time.Now);
        if (App.Time.Now > silentUntil) SoundDrop(to, particles.Lag + Air);
    }

    public void GetProfit(Currency type, int id)
    {
        if (profits[(int)type][id] is not { } profit) return;
        profits[(int)type][id] = null;
        piles.Remove(profit);
        User.PickUp(type, profit.number);
        Taken.Tell(type, profit.number, profit.pos);
        EffectMgr.Instance.Recycle(profit.Node);
    }

    /// <summary>The player's hand goes over a place.</summary>
    public void Sweep(Vector3 place) => Sweep(place, GlobalSetting.Collect_Radius);

    public void Sweep(Vector3 place, float reach)
    {
        SweepBegins.Tell(place);
        int found = App.Space.FindInBall(place, reach, pickups, around);
        foreach (var thing in around.AsSpan(0, found))
            if (thing.Node.Get<EffectClick>() is { } other) GetProfit(other.type, other.id);
        SweepEnds.Tell();
    }

    public void GetAllProfit()
    {
        foreach (var profit in AsyncGetAllProfit()) GetProfit(profit.type, profit.id);
    }

    /// <summary>What lies there when its turn comes.</summary>
    public IEnumerable<EffectClick> AsyncGetAllProfit()
    {
        foreach (var slots in profits)
            for (int i = 0; i < slots.Length; i++)
                if (slots[i] is { } profit) yield return profit;
    }

    void SoundDrop(Vector3 place, double lag)
    {
        var luck = App.Surroundings.Random;
        silentUntil = App.Time.Now + Silence * (1 + 5 * luck.NextDouble());
        float pitch = 0.88f + 0.24f * luck.NextSingle();                   // the same sound each time would tire
        ClockMgr.Instance.After((float)lag, () => App.Speaker.PlayAt(place, "drop", 1, pitch));
    }
}
