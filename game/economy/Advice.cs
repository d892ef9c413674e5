using Game.World;

namespace Game.Economy;

/// <summary>What the bookkeeper says about the school as it is now. He follows the students' way backwards, and stops where they wait.</summary>
public static class Advice
{
    static BuildingMgr Buildings => BuildingMgr.Instance;

    public static string Now
    {
        get
        {
            int masters = AbilityMasterMgr.Instance.AmList.Count, needed = GetMasterTargetNumber();
            float staff = masters < needed ? (float)masters / needed : 1;
            var (arrivals, taught) = (User.GetStudentSpeed, (float)Recruitment.Instance.StudentEfficiency / 60 * staff);
            float ready = MathF.Min(arrivals, taught);
            if (ready > InMinute(FunctionType.Graduation)) return Texts.Get("Advice_Farewells");
            if (ready > InMinute(FunctionType.Exam)) return Texts.Get("Advice_Exams");
            if (Buildings.IsNearlyFull) return Texts.Get("Advice_Full");
            int[] praise = GlobalSetting.Suggestion5;
            return DB.LanguageTable.FindByID(
                (int)arrivals < (int)taught ? GlobalSetting.Suggestion1
                : staff < 1 ? GlobalSetting.Suggestion4
                : (int)arrivals > (int)taught ? GlobalSetting.Suggestion2
                : praise[App.Surroundings.Random.Next(praise.Length)])!.Value;
        }
    }

    /// <summary>Students whom the buildings of a kind can send on.</summary>
    static float InMinute(FunctionType use) => (float)Buildings.GetStudentEfficiency(use) / Share;

    /// <summary>
    /// Masters who could keep all classrooms busy: so many must stand there, and others rest meanwhile. Without a bed nobody ever rests enough.
    /// </summary>
    static int GetMasterTargetNumber()
    {
        BigInteger effort = 0;                        // stamina that lessons take in a minute
        foreach (var room in Buildings.GetBuildingsByFuncType(FunctionType.Teaching))
            if (room.Base(AttributeEnum.WorkTime) is { Sign: > 0 } time) effort += room.Base(AttributeEnum.MasterPhysical) * 60 / time;
        int standing = 0;
        foreach (var use in (FunctionType[])[FunctionType.Teaching, FunctionType.Exam, FunctionType.Graduation])
            standing += Buildings.GetBuildingsByFuncType(use).Sum(building => building.Record.MasterRequired);
        var houses = Buildings.GetBuildingsByBuildingType(BuildingType.Lounge);
        if (effort.IsZero) return standing;
        if (houses.Count == 0) return int.MaxValue;

        float stamina = GlobalSetting.StandardMasterHP, rest = (float)houses.Average(house => (double)house.Base(AttributeEnum.MasterPhysical));
        float way = GlobalSetting.TimeOrderParam * (1.5f + 0.25f * User.GroundLv);
        float each = stamina / (stamina / rest + way) * 60;           // what one master can give in a minute
        return (int)MathF.Ceiling((float)effort / each + standing);
    }
}
