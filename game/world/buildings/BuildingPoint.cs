using Game.Traits;

namespace Game.World;

/// <summary>
/// The seats and the queue of a building. Its model says where they are, its level how many of them are in use.
/// </summary>
public sealed class BuildingPoint
{
    static readonly string[] groups = ["LineUp", "Master", "Student"];            // by BuildingPointType

    readonly Node parent;
    readonly BaseBuilding item;
    readonly WaitingPosHandler[] points = [new(BuildingPointType.lineUp), new(BuildingPointType.roomMaster), new(BuildingPointType.roomStudent)];

    /// <summary>Somebody came to the queue or left it. Tells how many wait, and how many could.</summary>
    public event Action<int, int>? OnQueueRoleNumberChange;

    public BuildingPoint(Node pointParent, BaseBuilding building)
    {
        (parent, item) = (pointParent, building);
        RefreshPointList();
    }

    /// <summary>Adds the places that a new level brings. Nobody has to get up.</summary>
    public void RefreshPointList()
    {
        Fill(BuildingPointType.lineUp, item.GetQueueNum());
        Fill(BuildingPointType.roomMaster, item.GetRoomMasterNum());
        Fill(BuildingPointType.roomStudent, item.GetRoomStudentNum());
    }

    public bool CanGetPoint(BuildingPointType type, IAITarget unit) => points[(int)type].CanGetBlankPoint(unit);

    /// <summary>
    /// Gives the unit a place, if there is one and it has none yet. Who is there when the school opens comes quietly: the others
    /// need not look.
    /// </summary>
    public Node? OccupyPoint(BuildingPointType type, IAITarget unit, bool isOutLine = false)
    {
        var place = points[(int)type].AddWaitRole(unit, isOutLine);
        TellNumber(type);
        return place;
    }

    /// <summary>Takes up to so many from the head of the queue, or from the first seats.</summary>
    public List<IAITarget> GetUnitsFromQueue(BuildingPointType type, int count)
    {
        var units = points[(int)type].GetRoles(count);
        TellNumber(type);
        return units;
    }

    public void RemoveUnit(BuildingPointType type, IAITarget unit)
    {
        points[(int)type].RemoveWaitRole(unit);
        TellNumber(type);
    }

    public (int Taken, int All) GetCount(BuildingPointType type) => (points[(int)type].WaitIndex, points[(int)type].MaxWaitCount);
    public Node? GetPosByIndex(BuildingPointType type, int index) => points[(int)type].GetWaitPosByIndex(index);
    public Node? GetPosByITarget(BuildingPointType type, IAITarget unit) => points[(int)type].GetWaitPosByTarget(unit);
    public List<IAITarget> GetAllRoleData(BuildingPointType type) => points[(int)type].ShowRoles();

    /// <summary>From 1 on; 0 if the unit has no such place.</summary>
    public int GetIndexOfPoint(BuildingPointType type, IAITarget unit) => points[(int)type].GetIndexInPoint(unit);

    /// <summary>Where people stand when the building sends them on; else they stay.</summary>
    public Vector3 GetChangeAiPos(Vector3 pos) => parent.Find("Judgement")?.WorldPosition ?? pos;

    void Fill(BuildingPointType type, int wanted)
    {
        if (parent.Find(groups[(int)type]) is not { Children.Count: > 0 } group) return;
        for (int i = points[(int)type].MaxWaitCount; i < wanted; i++)
        {
            if (i >= group.Children.Count) DebugMgr.Instance.LogTips($"{item.BuildingName} has no place {i + 1} for {group.Name}.");
            points[(int)type].AddPoint(group.Children[i < group.Children.Count ? i : 0]);
        }
    }

    void TellNumber(BuildingPointType type)
    {
        var (taken, all) = GetCount(type);
        if (type == BuildingPointType.lineUp) OnQueueRoleNumberChange.Tell(taken, all);
    }
}
