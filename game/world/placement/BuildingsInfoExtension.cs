using System.Numerics;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>What the player asks of a kind of building before it stands.</summary>
public static class BuildingsInfoExtension
{
    /// <summary>The price of the next one in this school. Nothing if it has no first level.</summary>
    public static (BigInteger Coin, BigInteger Medal)? BuildCost(this BuildingsInfo info)
    {
        if (TableManager.Instance.DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(info.ID, 1) is not { } first) return null;
        var prices = BuildingMgr.Instance;
        return info.TypeFlag == 2 ? prices.GetAssissBuildFixData(first.Price, first.MedalUse)
            : (prices.GetBuildFixPrice(info.ID, first.Price), first.MedalUse);
    }

    /// <summary>How many may stand, by the honour that it takes.</summary>
    public static Dictionary<BigInteger, int> GetAvailableNum(this BuildingsInfo info) => info.AvailableNum.Split(';')
        .Select(entry => entry.Split(',')).ToDictionary(words => BigInteger.Parse(words[0]), words => int.Parse(words[1]));
}
