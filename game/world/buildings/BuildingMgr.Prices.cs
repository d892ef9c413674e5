using System.Numerics;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>What has become of a special building: nobody knows it yet, it could stand here, it does.</summary>
public enum SpecialBuildSate { UnLock, UnBuild, Build }

// What buildings cost, and the special ones, which the player improves for all schools at once.
public sealed partial class BuildingMgr
{
    const int Special = 3;                            // FunctionType
    const float Exact = 1 << 24;                      // up to here a float holds every whole number

    static UserInfo User => UserInfo.Instance;
    static SceneInfo School => SceneMgr.Instance.Row;

    /// <summary>The price of the next building of a kind, which climbs with those that stand, and with the school.</summary>
    public BigInteger GetBuildFixPrice(int buildId, BigInteger price)
    {
        var record = DB.BuildingsInfoTable.FindByID(buildId)!;
        int standing = User.SceneData.BuildList.Count(data => data.BuildType == (int)record.BuildingType);
        return Scale(price, GetPriceFactor(record, standing), School.MoneyIncrease);
    }

    /// <summary>
    /// The price factor of a kind when so many others of it stand. What a sale gives back goes by it too, so that nobody can earn
    /// by buying and selling.
    /// </summary>
    public float GetPriceFactor(BuildingsInfo record, int others) =>
        DB.PriceFixInfoTable.FindByID(others)?.Condition.GetValueOrDefault(record.ID, 1) ?? 1;

    /// <summary>What a special building costs in this school. It is dearer the more there are, of whatever kind.</summary>
    public (BigInteger Coin, BigInteger Medal) GetAssissBuildFixData(BigInteger price, BigInteger medal)
    {
        int standing = User.SceneData.BuildList.Count(data =>
            DB.BuildingsInfoTable.FindByBuildingType((BuildingType)data.BuildType)?.FunctionType == Special);
        int factor = (int)(DB.PriceFixInfoTable.FindByID(standing)?.AssissBuilding ?? 1);
        return GetBuildLvUpFixData(price * factor, medal * factor);
    }

    public (BigInteger Coin, BigInteger Medal) GetBuildLvUpFixData(BigInteger price, BigInteger medal) =>
        (price * (int)School.MoneyIncrease, medal * (int)School.MedalIncreas);

    /// <summary>Rounds up. Small prices are reckoned as ever; large ones keep every coin.</summary>
    static BigInteger Scale(BigInteger price, float factor, float increase)
    {
        float scaled = (float)price * factor * increase;
        if (scaled < Exact) return (BigInteger)MathF.Ceiling(scaled);
        const int parts = 10_000;
        var exact = price * (BigInteger)MathF.Round(factor * parts) * (BigInteger)MathF.Round(increase * parts);
        return (exact + parts * parts - 1) / (parts * parts);
    }

    // ---- special buildings ----

    public SpecialBuildSate GetSpecialBuildSate(int id) =>
        !User.ShareData.SpecialBuildInfo.ContainsKey(id) ? SpecialBuildSate.UnLock
        : GetBuildingsByID(id).Count > 0 ? SpecialBuildSate.Build
        : SpecialBuildSate.UnBuild;

    public int GetSpecialBuildLevel(int id) => User.ShareData.SpecialBuildInfo.TryGetValue(id, out var data) ? data.Lv : 0;

    /// <summary>The player may build it from now on, in every school.</summary>
    public void UnlockSpecialBuild(int id)
    {
        if (GetSpecialBuildSate(id) != SpecialBuildSate.UnLock) return;
        User.ShareData.SpecialBuildUnlock[id] = Engine.App.Surroundings.UtcNow.Ticks;
        User.ShareData.SpecialBuildInfo[id] = UserInfo.ParseBuildingInfoToData(DB.BuildingsInfoTable.FindByID(id)!);
        User.Save();
    }

    /// <summary>It has risen here, so it rises in all other schools.</summary>
    public void OnSpecialBuildLvUp(int id, int lv, int starLv, int investLv)
    {
        string model = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, lv)?.FurnitureLevels ?? "";
        foreach (var (scene, school) in User.UserData.SceneMap)
        {
            if (scene == User.ShareData.Scene) continue;
            foreach (var data in school.BuildList)
            {
                if (data.TableId != id) continue;
                (data.Lv, data.StarLv, data.InvestLv) = (lv, starLv, investLv);
                if (model != "") data.PrefabStr = model;
            }
        }
        User.Save();
    }
}
