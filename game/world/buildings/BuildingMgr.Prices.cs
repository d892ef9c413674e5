namespace Game.World;

// How prices climb with what stands, and with the school.
public sealed partial class BuildingMgr
{
    const float Exact = 1 << 24;                      // up to here a float holds every whole number

    static SceneInfo Scene => SceneMgr.Instance.Row;

    /// <summary>The price of the next building of a kind, which climbs with those that stand, and with the school.</summary>
    public BigInteger GetBuildFixPrice(int buildId, BigInteger price)
    {
        var record = DB.BuildingsInfoTable.FindByID(buildId)!;
        int standing = User.SceneData.BuildList.Count(data => data.BuildType == (int)record.BuildingType);
        return Scale(price, GetPriceFactor(record, standing), Scene.MoneyIncrease);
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
            DB.BuildingsInfoTable.FindByBuildingType((BuildingType)data.BuildType)?.FunctionType == FunctionType.Special);
        int factor = (int)(DB.PriceFixInfoTable.FindByID(standing)?.AssissBuilding ?? 1);
        return GetBuildLvUpFixData(price * factor, medal * factor);
    }

    public (BigInteger Coin, BigInteger Medal) GetBuildLvUpFixData(BigInteger price, BigInteger medal) =>
        (price * (int)Scene.MoneyIncrease, medal * (int)Scene.MedalIncreas);

    /// <summary>Rounds up. Small prices are reckoned as ever; large ones keep every coin.</summary>
    static BigInteger Scale(BigInteger price, float factor, float increase)
    {
        float scaled = (float)price * factor * increase;
        if (scaled < Exact) return (BigInteger)MathF.Ceiling(scaled);
        var exact = price * (BigInteger)MathF.Round(factor * Share) * (BigInteger)MathF.Round(increase * Share);
        return (exact + Share * Share - 1) / (Share * Share);
    }
}
