using Game.World;

namespace Game.Systems;

/// <summary>What may be too full.</summary>
public enum CrowdedPlace { School = 1, FrontDesk, ExamYards }

/// <summary>How full it is. Nobody else can stand in a queue that is full; in a school that is overfull somebody finds no place.</summary>
public enum Fullness { Roomy = 1, Filling, Full, Overfull, Bursting }

/// <summary>Says in time where people will find no place.</summary>
public static class UIDataMgr
{
    static BuildingMgr Buildings => BuildingMgr.Instance;

    /// <summary>With it come how many are there, and how many should be at most.</summary>
    public static (Fullness State, int Value, int Threshold) GetDataState(CrowdedPlace where)
    {
        if (where == CrowdedPlace.School) return Students();
        var (waiting, places) = Buildings.GetFuncBuildingLineUpNum(where == CrowdedPlace.ExamYards ? FunctionType.Exam : FunctionType.Reception);
        return (waiting < 2 ? Fullness.Roomy : waiting < places - 1 ? Fullness.Filling : Fullness.Full, waiting, places);
    }

    /// <summary>First the seats fill, then the queues at the halls, and at last those at the exam yards.</summary>
    static (Fullness, int, int) Students()
    {
        var halls = Buildings.GetBuildingsByFuncType(FunctionType.Teaching).Concat(Buildings.GetBuildingsByFuncType(FunctionType.Special));
        int students = User.RoleNumber, seats = halls.Sum(hall => hall.GetRoomStudentNum());
        int most = seats + halls.Sum(hall => hall.GetQueueNum());
        int atExams = Buildings.GetBuildingsByFuncType(FunctionType.Exam).Sum(yard => yard.GetQueueNum());
        var state = students < seats ? Fullness.Roomy
            : students < (seats + most) / 2f ? Fullness.Filling
            : students <= most ? Fullness.Full
            : students <= most + atExams ? Fullness.Overfull : Fullness.Bursting;
        return (state, students, most);
    }
}
