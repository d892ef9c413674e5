namespace Game.World;

/// <summary>What the school can do without, and what it gets for it.</summary>
public static class BuildingItemExtension
{
    const int FirstClassroom = 1001;                  // BuildingsInfo

    static BuildingMgr Buildings => BuildingMgr.Instance;

    /// <summary>The gate, the largest halls and all decorations stay where they were put.</summary>
    public static bool StaysWhereItIs(this BuildingsInfo row) =>
        row.TypeFlag == TypeFlag.Decoration || row.BuildingType is BuildingType.Reception or BuildingType.Arena or BuildingType.Hallbig;

    public static Refusal? MayMove(this BuildingItem building) =>
        IsBegun(building) ?? (!building.Record.StaysWhereItIs() ? null
            : new(building.Record.TypeFlag == TypeFlag.Decoration ? "Upgrade_Rooted" : "Upgrade_Forbid"));

    /// <summary>It is still under construction.</summary>
    static Refusal? IsBegun(BuildingItem building) => building is { State: BuildingState.create, InHand: null } ? new("Build_NotYet") : null;

    /// <summary>
    /// The school needs its gate, its exams and farewells and its first classroom, and landmarks stay. All else can go, so nobody runs out of room.
    /// </summary>
    public static bool IsForSale(this BuildingItem building)
    {
        var row = building.Record;
        bool isLastClassroom = SceneMgr.Instance.SceneId == UserInfo.FirstScene && row.ID == FirstClassroom &&
            Buildings.GetBuildingsByID(FirstClassroom).Count <= 1;
        return !isLastClassroom && row.BuildingType != BuildingType.Reception &&
            row.FunctionType is not (FunctionType.Exam or FunctionType.Graduation or FunctionType.Landmark);
    }

    /// <summary>Masters need their beds.</summary>
    public static Refusal? MaySell(this BuildingItem building)
    {
        if (IsBegun(building) is { } refusal) return refusal;
        if (building.Record.BuildingType == BuildingType.Lounge)
        {
            int beds = Buildings.GetBuildingsByBuildingType(BuildingType.Lounge).Sum(lounge => lounge.GetRoomMasterNum());
            int masters = User.SceneData.RoleLocalList.Count(master => master.State != UnitState.Free);
            if (masters > beds - building.GetRoomMasterNum()) return new("Master_Dismissal");
        }
        return building.IsForSale() ? null : new("Popup_Warning_NotForSale");
    }

    /// <summary>
    /// A share of everything that was paid for it. The first level was dearer if others of its kind stood already, so the last
    /// one to come gives back the most. The honour that it brought goes with it.
    /// </summary>
    public static (BigInteger Coin, BigInteger Medal, BigInteger Honour) GetBuildSaleMoney(this BuildingItem building)
    {
        var row = building.Record;
        if (row.TypeFlag == TypeFlag.Special) return default;
        var first = (BigInteger)(Buildings.GetPriceFactor(row, Buildings.GetBuildingsByID(row.ID).Count - 1) * Share);
        var school = SceneMgr.Instance.Row;
        BigInteger coins = 0, medals = 0;
        for (int level = 1; level <= building.BuildingLv; level++)
        {
            if (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, level) is not { } paid) continue;
            coins += paid.Price * (level == 1 ? first : Share);
            medals += paid.MedalUse * (level == 1 ? 1 : (int)school.MedalIncreas);   // the first level costs the same everywhere
        }
        var coin = coins * (int)(school.MoneyIncrease * GlobalSetting.BuildSell) / Share / Share;
        var medal = medals * (int)GlobalSetting.MedalRecycle / Share;
        return (row.FunctionType == FunctionType.Playful ? 0 : coin, medal, building.Standing);
    }
}
