using Game.World;

namespace Game.Systems;

/// <summary>What may be too full: the school, its front desk, its exam yards.</summary>
public enum Crowd { Students = 1, FrontDesk, Exams }

/// <summary>Says in time where people will find no place.</summary>
public static class UIDataMgr
{
    /// <summary>The state of a queue in which nobody else can stand, and that of a school in which somebody finds no place.</summary>
    public const int QueueIsFull = 3, SchoolIsFull = 4;

    static BuildingMgr Buildings => BuildingMgr.Instance;

    /// <summary>The state rises from 1, where there is room; with it come how many are there, and how many should be at most.</summary>
    public static (int State, int Value, int Threshold) GetDataState(Crowd where)
    {
        if (where == Crowd.Students) return Students();
        var (waiting, places) = Buildings.GetFuncBuildingLineUpNum(where == Crowd.Exams ? FunctionType.Exam : FunctionType.Reception);
        return (waiting < 2 ? 1 : waiting < places - 1 ? 2 : QueueIsFull, waiting, places);
    }

    /// <summary>First the seats fill, then the queues at the halls, and at last those at the exam yards.</summary>
    static (int, int, int) Students()
    {
        var halls = Buildings.GetBuildingsByFuncType(FunctionType.Teaching).Concat(Buildings.GetBuildingsByFuncType(FunctionType.Special));
        int students = User.RoleNumber, seats = halls.Sum(hall => hall.GetRoomStudentNum());
        int most = seats + halls.Sum(hall => hall.GetQueueNum());
        int atExams = Buildings.GetBuildingsByFuncType(FunctionType.Exam).Sum(yard => yard.GetQueueNum());
        int state = students < seats ? 1 : students < (seats + most) / 2f ? 2 : students <= most ? 3 : students <= most + atExams ? SchoolIsFull : 5;
        return (state, students, most);
    }
}
