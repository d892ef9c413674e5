using System.Numerics;
using Engine;
using Engine.Render;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>
/// What the school earns lies on the ground until somebody picks it up, or until its time is over. There are a hundred places for
/// each currency; what finds none is paid at once.
/// </summary>
public sealed class MoneyMgr : SchoolMgr<MoneyMgr>
{
    const int count = 100;
    const float Air = 0.7f;                           // seconds from the hand to the ground, as the effects have it
    const double Silence = 0.5;                       // seconds: a handful of coins sounds like one
    const float Near = 1.3f, Thick = 0.18f;           // cells
    const float Untidy = 0.16f;
    const int Tries = 10, Highest = 8;
    const int Piles = 4, Crowd = 25;                  // of a kind around one door; one less for so many in the school
    const double Between = 0.07, Longest = 1.2;       // seconds from one to the next, and until the last of many

    static readonly Layers pickups = "EffectPickUp", buildings = "Building";

    readonly Collider[] houses = new Collider[1];
    EffectClick?[][] profits = Nothing();
    double free, silentUntil;

    /// <summary>Somebody has picked something up: what, how much, and where it lay.</summary>
    public event Action<Currency, BigInteger, Vector3>? Taken;

    /// <summary>The player's hand takes all that lies around a place, and has done so.</summary>
    public event Action<Vector3>? SweepBegins;
    public event Action? SweepEnds;

    static MemoryDatabase DB => TableManager.Instance.DB;
    static RandomMgr Random => RandomMgr.Instance;

    public override void Init() => profits = Nothing();

    static EffectClick?[][] Nothing() => [[], new EffectClick?[count], new EffectClick?[count], new EffectClick?[count]];

    /// <summary>Throws an income to the ground around a place.</summary>
    /// <param name="isLucky">It comes down as two.</param>
    public void ComputerEffect(BigInteger number, Currency type, Vector3 pos, float offset, bool isLucky = false)
    {
        if (number <= 0) return;
        int effect = type switch { Currency.Coin => UserInfo.Instance.GetCoinEffectRes(number), Currency.Honor => 51, _ => 99 };
        int id = GetIndex(type);
        if (id < 0) Pay(type, number);
        else if (!isLucky || number < 2) SetProfit(id, number, type, effect + 1, pos, offset);
        else
        {
            var first = SetProfit(id, number / 2, type, effect + 1, pos, offset);
            if (first == null) return;
            EffectMgr.Instance.ShowEffect("lucky", first.Node.Parent!, first.pos, 3);
            Sound("lucky", Air);
            if (GetIndex(type) is >= 0 and var other) SetProfit(other, number - number / 2, type, effect + 1, first.pos, 1.6f, isTwin: true);
            else Pay(type, number - number / 2);
        }
    }

    public int GetIndex(Currency type) => type <= Currency.Medal ? Array.IndexOf(profits[(int)type], null) : -1;

    public EffectClick? SetProfit(int id, BigInteger number, Currency type, int effectId, Vector3 pos, float offset, bool isTwin = false)
    {
        var place = Find(DB.EffectInfoTable.FindByID(effectId)?.Resource ?? "", pos, offset);
        var thing = EffectMgr.Instance.ShowEffectById(effectId, Ground.Open.Node, place, () => GetProfit(type, id));
        if (thing == null)
        {
            Pay(type, number);
            return null;
        }
        (thing.Tag, thing.Layer) = ("Effect", pickups);
        if (thing.Get<Collider>() == null) thing.Add(new Collider { Size = new(1.8f), IsRound = true });
        var particles = thing.Get<Particles>()!;
        particles.Source = pos;
        free = Math.Clamp(free + Between, App.Time.Now, App.Time.Now + Longest);
        particles.Lag = isTwin ? Air : (float)(free - App.Time.Now);
        if (App.Time.Now > silentUntil) Sound("drop", particles.Lag + Air);
        return profits[(int)type][id] = (thing.Get<EffectClick>() ?? thing.Add<EffectClick>()).Init(id, place, number, type);
    }

    public void GetProfit(Currency type, int id)
    {
        if (profits[(int)type][id] is not { } profit) return;
        profits[(int)type][id] = null;
        Pay(type, profit.number);
        Taken?.Invoke(type, profit.number, profit.pos);
        profit.OnClick(false);
        Sink(profit.pos);
    }

    /// <summary>The player's hand goes over a place.</summary>
    public void Sweep(Vector3 place, ReadOnlySpan<Collider> things)
    {
        SweepBegins?.Invoke(place);
        foreach (var thing in things)
            if (thing.Node.Get<EffectClick>() is { } other) GetProfit(other.type, other.id);
        SweepEnds?.Invoke();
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

    void Sound(string name, double lag)
    {
        silentUntil = App.Time.Now + Silence;
        ClockMgr.Instance.RegisterClock((float)lag, () => AudioMgr.Instance.Play(name), 0, ClockType.updata);
    }

    static void Pay(Currency type, BigInteger number)
    {
        if (type == Currency.Coin) UserInfo.Instance.Coin += number;
        else if (type == Currency.Honor) UserInfo.Instance.Honor += number;
        else UserInfo.Instance.Medal += number;
    }

    /// <summary>
    /// Not under a roof, where nobody would find it. Of each kind there are a few piles around a door, which grow: never a carpet.
    /// </summary>
    Vector3 Find(string effect, Vector3 pos, float offset)
    {
        var place = pos with { Y = 0 };
        for (int i = 0; i < Tries; i++)
        {
            place = new(pos.X + offset * (2 * Random.NextSingle() - 1), 0, pos.Z + offset * (2 * Random.NextSingle() - 1));
            if (App.Space.FindInBall(place, 0.4f, buildings, houses) > 0)
            {
                if (i == Tries / 2 && houses[0].Node.GetAbove<BuildingItem>() is { } house) pos = house.PointHandler.GetChangeAiPos(pos);
                continue;
            }
            if (GetPile(effect, place, offset) is { } pile)
                return pile.pos + new Vector3(Untidy * (Random.NextSingle() - 0.5f), Thick, Untidy * (Random.NextSingle() - 0.5f));
            if (!AsyncGetAllProfit().Any(other => Distance(other.pos, place) < Near)) break;
        }
        return place;
    }

    /// <summary>The top of the lowest pile of a kind, once there are some.</summary>
    EffectClick? GetPile(string effect, Vector3 place, float reach)
    {
        EffectClick? lowest = null;
        int piles = 0, lying = 0;
        foreach (var other in AsyncGetAllProfit())
        {
            lying++;
            if (other.Node.Name != effect || Distance(other.pos, place) > reach + 1 || IsCovered(other)) continue;
            piles++;
            if (lowest == null || other.pos.Y < lowest.pos.Y) lowest = other;
        }
        if (lowest == null || lowest.pos.Y > Thick * (Highest - 1.5f)) return null;
        return piles >= Math.Max(1, Piles - lying / Crowd) || Distance(lowest.pos, place) < Near / 2 ? lowest : null;
    }

    bool IsCovered(EffectClick below) => AsyncGetAllProfit().Any(other => other.pos.Y > below.pos.Y && Distance(other.pos, below.pos) < Near / 2);

    /// <summary>What lay on it comes down.</summary>
    void Sink(Vector3 gone)
    {
        foreach (var other in AsyncGetAllProfit())
            if (other.pos.Y > gone.Y && Distance(other.pos, gone) < Near / 2) other.Node.Position = other.pos -= Thick * Vector3.UnitY;
    }

    static float Distance(Vector3 a, Vector3 b) => Vector2.Distance(new(a.X, a.Z), new(b.X, b.Z));
}
