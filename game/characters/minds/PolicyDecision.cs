using Game.Core;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Game.Characters;

/// <summary>Finds the list of orders that somebody or a building begins next, from how things are with it and with its targets.</summary>
static class PolicyDecision
{
    const FunctionType Classroom = FunctionType.Teaching, Exam = FunctionType.Exam;
    const int Few = 1, Some = 2, All = 3;             // answers about seats and stamina; about the queue it is the other way round
    const int Yes = 1, No = 2;                        // answers about everything else
    const int Unknown = 0;                            // the answer about a flag that somebody does not have
    const int ReadyForExam = 2;                       // the situation about which the first student speaks for all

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

    /// <summary>Holds for everybody whom it is about, and if it is about nobody.</summary>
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
            if (!holds || row is { PolicyType: PolicyType.Situation, TargetParms: ReadyForExam } && item is StudentRole) return holds;
        }
        return true;
    }

    static bool Holds(AIPolicyInfo row, IPolicyItem item) => row.PolicyType switch
    {
        PolicyType.Situation => IsSo(row, item),
        PolicyType.Flag => item.GetAttribute(row.TargetParms) is var flag && (flag == Unknown && item is BaseRole || Compare(row, flag)),
        PolicyType.Field when item is BuildingItem { Record: var record } && row.TargetParms is 1 or 2 =>
            Compare(row, row.TargetParms == 1 ? (int)record.FunctionType : record.ID),
        _ => true,
    };

    /// <summary>Some situations are a plain yes or no. What makes no sense for somebody or a building stops nobody.</summary>
    static bool IsSo(AIPolicyInfo row, IPolicyItem item) => (row.TargetParms, item) switch
    {
        (ReadyForExam, StudentRole student) => student.Settle(CountType.GetToAssessmentPrecent) > 0,
        (5, BuildingItem) => row.TypeParms is not [2, ..],
        (7, StudentRole role) => role.IsWaitingAs(RoleState.isReady),
        (8, AbilityMaster master) => master.IsWaitingAs(RoleState.buildingRemove),
        _ => Measure(row.TargetParms, item) is not { } answer || Compare(row, answer),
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
    static int? Measure(int situation, IPolicyItem item) => (situation, item) switch
    {
        (1, _) => item.GetState(),

        (2, BuildingItem building) => 4 - Fill(building, BuildingPointType.lineUp),
        (2, AbilityMaster { Info.HPWarning: [var tired, var rested, ..] } master) =>
            master.HP <= tired ? Few : master.HP < rested ? Some : All,

        (3, BuildingItem building) => Fill(building, BuildingPointType.roomStudent),
        (3, StudentRole) => Buildings.GetBuildingsByTypeFlag(TypeFlag.Classroom).Count,
        (4, BuildingItem building) => building.PointHandler.GetCount(BuildingPointType.roomMaster).Taken < building.GetClassMasterNum() ? 1 : 2,
        (4, StudentRole) => Buildings.GetBuildingsByTypeFlag(TypeFlag.Special).Count,
        (5, StudentRole) => Buildings.GetBuildingsByTypeFlag(TypeFlag.Classroom).Count + Buildings.GetBuildingsByTypeFlag(TypeFlag.Special).Count,

        (6, BuildingItem) => Buildings.GetBuildingsByFuncType(Classroom).Count > 0 && Places(Classroom).All > FreeStudents ? No : Yes,
        (6, StudentRole) => Places(Classroom).All < User.RoleNumber ? Yes : No,

        (7, BuildingItem building) => AreAll(building, BuildingPointType.roomStudent, RoleState.isReady) ? Yes : No,
        (8, BuildingItem building) => AreAll(building, BuildingPointType.roomMaster, RoleState.buildingRemove) ? Yes : No,
        (9, _) => RoleManager.Instance.CanSomebodyTeach(item as BuildingItem) ? Yes : No,
        (10, BuildingItem building) => 4 - Fill(building, BuildingPointType.roomMaster),
        (11, BuildingItem building) => SomebodyStands(building) ? Yes : No,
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

    static bool AreAll(BuildingItem building, BuildingPointType type, RoleState state)
    {
        var people = building.PointHandler.GetAllRoleData(type);
        return people.Count > 0 && people.TrueForAll(person => person is BaseRole role && role.IsWaitingAs(state));
    }

    static bool SomebodyStands(BuildingItem building) =>
        building.PointHandler.GetAllRoleData(BuildingPointType.lineUp).Exists(person => person is BaseRole { IsMoving: false });
}
