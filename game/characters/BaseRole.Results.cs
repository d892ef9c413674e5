using Game.Traits;
using Game.World;

namespace Game.Characters;

// What a class or a visit to a shop has brought is seen when its guest has come out again.
public abstract partial class BaseRole
{
    const float Scatter = 2.5f;                       // cells

    readonly Alarm results, income;
    bool hasResults;

    /// <summary>Earned in the house that it has just left; to be thrown to the ground when it is outside.</summary>
    public (BuildingItem Building, BigInteger Coin, BigInteger Honor)? CoinData
    {
        get;
        set
        {
            if (value != null) ShowCoinChange();      // called back in before it was outside
            field = value;
        }
    }

    /// <summary>Something that it has learnt, and how much it has just added to it; to be shown over its head when it is outside.</summary>
    public (BigInteger Value, BigInteger Gain)? ComputerData { get; set; }

    /// <summary>Throws something that the school has earned by it to the ground around it, where it lies until somebody picks it up.</summary>
    /// <param name="earner">The building where that was, if it was in one.</param>
    public void Drop(Currency type, BigInteger amount, BuildingItem? earner = null) =>
        MoneyMgr.Instance.ComputerEffect(amount, type, Position, Scatter, earner);

    internal void ShowResults()
    {
        hasResults = true;
        AwaitOutside();
    }

    /// <summary>Whoever sits inside will get up, and comes here again then.</summary>
    void AwaitOutside()
    {
        if (!hasResults) return;
        if (Pace > 0) results.Set(walk.UntilOutside);
        else if (House == null) ShowExpChange();
    }

    void ShowExpChange()
    {
        if (House != null) return;
        hasResults = false;
        if (ComputerData is var (value, gain)) Body?.ShowExp(value, gain);
        ComputerData = null;
        int[] time = GlobalSetting.ClassOverEffectTime;
        income.Set(float.Lerp(time[0], time[1], RandomMgr.Instance.NextSingle()) / 1000);
    }

    void ShowCoinChange()
    {
        income.Stop();
        if (CoinData is not var (building, coin, honor)) return;
        CoinData = null;
        var earner = building.Node.Exists ? building : null;          // sold meanwhile, but the work was done
        Drop(Currency.Coin, coin * (int)BuffData[BuffType.MoneyFix], earner);
        if (coin > 0) Drop(Currency.Honor, honor, earner);
    }
}
