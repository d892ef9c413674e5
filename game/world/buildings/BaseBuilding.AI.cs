using System.Numerics;
using Engine;
using Game.Core;
using Game.Traits;

namespace Game.World;

/// <summary>Decides for a building. Whoever knows about minds gives it one when it stands.</summary>
public interface IMind
{
    /// <summary>A state of the AI tables.</summary>
    int AIState { get; set; }

    /// <summary>Seconds that the class there still has to go; 0 if there is none.</summary>
    float LessonLeft { get; }

    void ChangeAIState(int state);
    void SetTarget(List<IAITarget> targets);
}

// What the building answers to the AI, which drives it, sends people to it and decides by it.
public abstract partial class BaseBuilding : IAITarget, IPolicyItem
{
    public IMind? Mind { get; set; }

    public void ChangeAI(int state) => Mind?.ChangeAIState(state);

    // ---- as a target ----

    public int GetUid() => Uid;
    public Vector3 GetStayPos() => new(Center, 0);
    public void SetTarget(List<IAITarget> targets) => Mind?.SetTarget(targets);

    public void SetState(int state)
    {
        if (Mind != null) Mind.AIState = state;
    }

    public Vector3 GetMovePoint(int moveState, IAITarget unit, out Vector3 dir)
    {
        dir = default;
        switch (moveState)
        {
            case 1: return PointHandler.GetChangeAiPos(unit.GetStayPos());
            case 2 or 3:
                if (PointHandler.OccupyPoint(moveState == 2 ? BuildingPointType.roomStudent : BuildingPointType.roomMaster, unit) is not { } seat)
                    return default;
                dir = seat.Forward;
                return seat.WorldPosition;
            default:
                DebugMgr.Instance.LogTips($"There is no way to move {moveState}.");
                return default;
        }
    }

    public bool RegisterRoleLineUp(IAITarget unit) => PointHandler.OccupyPoint(BuildingPointType.lineUp, unit) != null;
    public Node? GetPointByIndex(BuildingPointType type, int index) => PointHandler.GetPosByIndex(type, index);
    public void ClearTargetOccupyPoint(BuildingPointType type, IAITarget unit) => PointHandler.RemoveUnit(type, unit);

    // ---- in decisions ----

    public int GetItemType() => 1;
    public int GetState() => Mind?.AIState ?? 0;
    public Vector3 GetPos() => GetStayPos();
    public int GetRare() => 0;
    public int GetConfigId() => Record.ID;
    public List<IAITarget> GetRelationBuilding() => [this];
    public List<IAITarget> GetRelationStudent() => PointHandler.GetAllRoleData(BuildingPointType.roomStudent);
    public List<IAITarget> GetRelationTeacher() => PointHandler.GetAllRoleData(BuildingPointType.roomMaster);
    public int GetAttribute(int flag) => 0;
}
