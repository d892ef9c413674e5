using System.Numerics;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>What the school asks of a kind of building before one can stand.</summary>
public static class BuildingsInfoExtension
{
    static UserInfo User => UserInfo.Instance;
    static MemoryDatabase DB => TableManager.Instance.DB;

    /// <summary>The price of the next one in this school. Special buildings come with their first level paid.</summary>
    public static Price BuildCost(this BuildingsInfo info)
    {
        var (first, prices) = (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(info.ID, 1)!, BuildingMgr.Instance);
        if (info.TypeFlag != (int)TypeFlag.Special) return new(prices.GetBuildFixPrice(info.ID, first.Price), first.MedalUse);
        var (coin, medal) = prices.GetAssissBuildFixData(first.Price, first.MedalUse);
        return new(coin, medal);
    }

    /// <summary>Why the player cannot have one now, before any look into the purse.</summary>
    public static Refusal? MayBuild(this BuildingsInfo info)
    {
        if (info.SceneUnlock > 0 && !User.UserData.SceneMap.ContainsKey(info.SceneUnlock))
            return new("Building_Unlock_SceneRequire", DB.SceneInfoTable.FindByID(info.SceneUnlock)!.Name);
        if (info.TypeFlag == (int)TypeFlag.Special)
            return BuildingMgr.Instance.GetSpecialBuildSate(info.ID) switch
            {
                SpecialBuildSate.UnLock => new("Building_Special_4"),
                SpecialBuildSate.Build => new("Building_Special_5"),
                _ => null,
            };
        if (User.TitleId < info.TitleUnlock) return new("Title_level");
        if (User.Honor < info.NeedMainLevel) return new("Popup_Warning_UILock", info.NeedMainLevel);
        return BuildingMgr.Instance.GetBuildingCount(info.BuildingType) < info.GetMost() ? null : new("Popup_Warning_BuildingNumberMax");
    }

    /// <summary>How many may stand, by the player's title and honour.</summary>
    public static int GetMost(this BuildingsInfo info) => Math.Min(
        info.TitleUnlockNumber.Where(entry => entry.Key <= User.TitleId).Select(entry => entry.Value).DefaultIfEmpty().Max(),
        info.GetAvailableNum().Where(entry => entry.Key <= User.Honor).Select(entry => entry.Value).DefaultIfEmpty().Max());

    /// <summary>How many may stand, by the honour that it takes.</summary>
    public static Dictionary<BigInteger, int> GetAvailableNum(this BuildingsInfo info) => info.AvailableNum.Split(';')
        .Select(entry => entry.Split(',')).ToDictionary(words => BigInteger.Parse(words[0]), words => int.Parse(words[1]));
}
