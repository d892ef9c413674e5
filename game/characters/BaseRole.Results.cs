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
        MoneyMgr.Instance.ComputerEffect(coin * (int)BuffData[BuffType.MoneyFix], Currency.Coin, Position, Scatter, earner);
        if (coin > 0) MoneyMgr.Instance.ComputerEffect(honor, Currency.Honor, Position, Scatter, earner);
    }
}
