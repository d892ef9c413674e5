using System.Numerics;
using Engine;
using Game.Data;
using Game.World;

namespace Game.Economy;

/// <summary>What the bookkeeper says about the school as it is now: rows of the Language table.</summary>
public static class Advice
{
    static BuildingMgr Buildings => BuildingMgr.Instance;

    public static int Now
    {
        get
        {
            int arrivals = (int)User.GetStudentSpeed;
            var taught = Recruitment.Instance.StudentEfficiency / 60;
            if (arrivals < taught) return GlobalSetting.Suggestion1;
            if (arrivals > taught) return GlobalSetting.Suggestion2;
            if (AbilityMasterMgr.Instance.AmList.Count < GetMasterTargetNumber()) return GlobalSetting.Suggestion4;
            int[] praise = GlobalSetting.Suggestion5;
            return praise[App.Surroundings.Random.Next(praise.Length)];
        }
    }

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
