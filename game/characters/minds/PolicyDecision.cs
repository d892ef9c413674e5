using Game.Traits;
using Game.World;

namespace Game.Characters;

/// <summary>Finds the list of orders that somebody or a building begins next, from how things are with it and with its targets.</summary>
static class PolicyDecision
{
    const FunctionType Classroom = FunctionType.Teaching, Exam = FunctionType.Exam;
    const int Few = 1, Some = 2, All = 3;             // answers about seats and stamina; about the queue it is the other way round
    const int Yes = 1, No = 2;                        // answers about everything else

    const int ItsFunction = 1, ItsRow = 2;            // fields of a building

    /// <summary>What a condition may measure. Of students and masters some of it is asked in a sense of their own.</summary>
    enum Situation
    {
        State = 1,
        Readiness,                                    // room in the queue; for the exam; how rested
        Seats,                                        // of students; how many classrooms there are
        Masters,                                      // enough for a class; how many special houses there are
        Halls,                                        // both together
        Crowd,                                        // more students than places
        StudentsReady, MastersReady,
        FreeMaster,                                   // who has the strength for a class
        MastersSeats,
        Queue,                                        // in which somebody stands already
    }

    static BuildingMgr Buildings => BuildingMgr.Instance;

    /// <summary>A list of orders (AIOrderInfo); 0 if nothing is to begin.</summary>
    public static int Caculate(List<PolicyData> nodes, IPolicyItem self, List<IAITarget> targets)
    {
        var node = nodes.Find(node => node.Uid == 0);
        for (int i = 0; i < nodes.Count && node != null; i++)
        {
            if (Array.TrueForAll(node.PolicyList, row => CheckSingalResult(row, self, targets))) return node.TruePassOrder;
            if (node.FalsePassOrder != 0) return node.FalsePassOrder;
            if (node.GoPassOrder == 0)
            {
                DebugMgr.Instance.LogError("错误AI逻辑");
                return 0;
            }
            int next = node.GoPassOrder;
            node = nodes.Find(node => node.Uid == next);
        }
        DebugMgr.Instance.LogError("错误决策");
        return 0;
    }

    /// <summary>
    /// Holds for everybody whom it is about, and if it is about nobody. Whether they are ready for the exam only the first student is asked.
    /// </summary>
    public static bool CheckSingalResult(AIPolicyInfo row, IPolicyItem self, List<IAITarget> targets)
    {
        var about = row.JudgmentTarget switch
        {
            "0" or ['2', ..] => null,
            "0|1" => self.GetRelationBuilding(),
            "0|2" => self.GetRelationStudent(),
            ['0', ..] => self.GetRelationTeacher(),
            _ => targets,
        };
        if (about == null) return Holds(row, self);
        foreach (var target in about)
        {
            if (target.IsPolicyItem() is not { } item) continue;
            bool holds = Holds(row, item);
            if (!holds || row is { PolicyType: PolicyType.Situation, TargetParms: (int)Situation.Readiness } && item is StudentRole) return holds;
        }
        return true;
    }

    static bool Holds(AIPolicyInfo row, IPolicyItem item) => row.PolicyType switch
    {
        PolicyType.Situation => IsSo(row, item),
        PolicyType.Flag => item.GetAttribute((Mark)row.TargetParms) is var answer &&
            (answer == Answer.Unknown && item is BaseRole || Compare(row, (int)answer)),
        PolicyType.Field when item is BuildingItem { Record: var record } => row.TargetParms switch
        {
            ItsFunction => Compare(row, (int)record.FunctionType),
            ItsRow => Compare(row, record.ID),
            _ => true,
        },
        _ => true,
    };

    /// <summary>Some situations are a plain yes or no. What makes no sense for somebody or a building stops nobody.</summary>
    static bool IsSo(AIPolicyInfo row, IPolicyItem item) => ((Situation)row.TargetParms, item) switch
    {
        (Situation.Readiness, StudentRole student) => student.Settle(CountType.GetToAssessmentPrecent) > 0,
        (Situation.Halls, BuildingItem) => row.TypeParms is not [2, ..],
        (Situation.StudentsReady, StudentRole role) => role.IsReady,
        (Situation.MastersReady, AbilityMaster master) => master.IsReady,
        _ => Measure((Situation)row.TargetParms, item) is not { } answer || Compare(row, answer),
    };

    static bool Compare(AIPolicyInfo row, int answer) => row.JudgmentMethod switch
    {
        JudgmentMethod.Greater => answer > row.TypeParms[0],
        JudgmentMethod.Equal => answer == row.TypeParms[0],
        JudgmentMethod.Less => answer < row.TypeParms[0],
        JudgmentMethod.GreaterOrEqual => answer >= row.TypeParms[0],
        JudgmentMethod.LessOrEqual => answer <= row.TypeParms[0],
        JudgmentMethod.OneOf => row.TypeParms.Length > 1 && Array.IndexOf(row.TypeParms, answer) >= 0,
        JudgmentMethod.Not => answer != row.TypeParms[0],
        _ => true,
    };

    /// <summary>How somebody or a building is, in the numbers of the table.</summary>
    static int? Measure(Situation situation, IPolicyItem item) => (situation, item) switch
    {
        (Situation.State, _) => item.GetState(),

        (Situation.Readiness, BuildingItem building) => 4 - Fill(building, BuildingPointType.lineUp),
        (Situation.Readiness, AbilityMaster { Info.HPWarning: [var tired, var rested, ..] } master) =>
            master.HP <= tired ? Few : master.HP < rested ? Some : All,

        (Situation.Seats, BuildingItem building) => Fill(building, BuildingPointType.roomStudent),
        (Situation.Seats, StudentRole) => Buildings.GetBuildingsByTypeFlag(TypeFlag.Classroom).Count,
        (Situation.Masters, BuildingItem building) =>
            building.PointHandler.GetCount(BuildingPointType.roomMaster).Taken < building.GetClassMasterNum() ? 1 : 2,
        (Situation.Masters, StudentRole) => Buildings.GetBuildingsByTypeFlag(TypeFlag.Special).Count,
        (Situation.Halls, StudentRole) =>
            Buildings.GetBuildingsByTypeFlag(TypeFlag.Classroom).Count + Buildings.GetBuildingsByTypeFlag(TypeFlag.Special).Count,

        (Situation.Crowd, BuildingItem) => Buildings.GetBuildingsByFuncType(Classroom).Count > 0 && Places(Classroom).All > FreeStudents ? No : Yes,
        (Situation.Crowd, StudentRole) => Places(Classroom).All < User.RoleNumber ? Yes : No,

        (Situation.StudentsReady, BuildingItem building) => AreAllReady(building, BuildingPointType.roomStudent) ? Yes : No,
        (Situation.MastersReady, BuildingItem building) => AreAllReady(building, BuildingPointType.roomMaster) ? Yes : No,
        (Situation.FreeMaster, _) => RoleManager.Instance.CanSomebodyTeach(item as BuildingItem) ? Yes : No,
        (Situation.MastersSeats, BuildingItem building) => 4 - Fill(building, BuildingPointType.roomMaster),
        (Situation.Queue, BuildingItem building) => SomebodyStands(building) ? Yes : No,
        _ => null,
    };

    /// <summary>Students who are not busy with exams.</summary>
    static int FreeStudents => User.RoleNumber - Places(Exam).Taken;

    static (int Taken, int All) Places(FunctionType function)
    {
        var (queue, room) = (Buildings.GetFuncBuildingLineUpNum(function), Buildings.GetFuncBuildingWorkNum(function));
        return (queue.Taken + room.Taken, queue.All + room.All);
    }

    /// <summary>There is no room in a building that the player holds in the hand.</summary>
    static int Fill(BuildingItem building, BuildingPointType type)
    {
        if (!building.Landed) return All;
        var (taken, all) = building.PointHandler.GetCount(type);
        return taken == 0 ? Few : taken >= all ? All : Some;
    }

    static bool AreAllReady(BuildingItem building, BuildingPointType type)
    {
        var people = building.PointHandler.GetAllRoleData(type);
        return people.Count > 0 && people.TrueForAll(person => person is BaseRole role && role.IsReady);
    }

    static bool SomebodyStands(BuildingItem building) =>
        building.PointHandler.GetAllRoleData(BuildingPointType.lineUp).Exists(person => person is BaseRole { IsMoving: false });
}
