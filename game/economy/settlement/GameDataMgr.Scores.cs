namespace Game.Economy;

// How the judges see all schools of the player together, twice a year. The league says how much each side of school life counts there.
public sealed partial class GameDataMgr
{
    const int Standing = (int)AttributeEnum.Evaluation;           // by which a building's level tells its worth

    static int[] Weights => DB.GradeLevelInfoTable.FindByID(Math.Max(1, User.ShareData.GradleLevel))!.SelectionFactor;

    /// <summary>The masters' house and the rooms where one learns.</summary>
    public static BigInteger GetBuildConstruction() => Worth(IsForLessons) * Weights[0] / Share;

    /// <summary>The masters' rarities.</summary>
    public static BigInteger GetTeachingPower()
    {
        BigInteger power = 0;
        foreach (var school in User.UserData.SceneMap.Values)
            foreach (var master in school.RoleLocalList)
                if (master.State >= UnitState.Wait) power += master.Quality;
        return power * Weights[1] / Share;
    }

    /// <summary>Everything else that makes life good.</summary>
    public static BigInteger GetLifeConstruction() => Worth(use => !IsForLessons(use)) * Weights[2] / Share;

    static bool IsForLessons(FunctionType use) => use is FunctionType.Teaching or FunctionType.Masters;

    static BigInteger Worth(Func<FunctionType, bool> counts)
    {
        BigInteger worth = 0;
        foreach (var school in User.UserData.SceneMap.Values)
            foreach (var building in school.BuildList)
            {
                if (DB.BuildingsInfoTable.FindByBuildingType((BuildingType)building.BuildType) is { } row && counts(row.FunctionType))
                    worth += DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, building.Lv)?.Gains.GetValueOrDefault(Standing) ?? 0;
            }
        return worth;
    }
}
