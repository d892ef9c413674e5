using System.Numerics;
using Engine;

namespace Game.Traits;

/// <summary>What a place in a building is for.</summary>
public enum BuildingPointType { lineUp, roomMaster, roomStudent }

/// <summary>
/// Somebody or something that the AI drives, or to whom it sends others: people and buildings. What only one of the two can do
/// has an answer here for the other.
/// </summary>
public interface IAITarget
{
    int GetUid();

    /// <summary>Where a unit shall go to: 1 where the building sends it on, 2 a student's seat, 3 a master's; it takes the seat.</summary>
    Vector3 GetMovePoint(int moveState, IAITarget unit, out Vector3 dir) { dir = default; return default; }

    Vector3 GetStayPos();
    void Move(Vector3 pos) { }

    /// <summary>Takes a place in the queue for the unit, if there is one.</summary>
    bool RegisterRoleLineUp(IAITarget unit) => false;

    /// <summary>The queue in which it stands has changed; these are the ids of all who wait, from the door on.</summary>
    void GetLineUpEvent(List<int> queue) { }

    Node? GetPointByIndex(BuildingPointType type, int index) => null;
    IPolicyItem? IsPolicyItem() => this as IPolicyItem;
    void SetState(int state) { }

    /// <summary>Leaves every queue.</summary>
    void Clear() { }

    void ChangeAI(int state);
    void SetTarget(List<IAITarget> targets) { }

    /// <summary>Sets a flag to no with 1, to yes with anything else.</summary>
    void SetAttribute(int type, int result) { }

    void ClearTargetOccupyPoint(BuildingPointType type, IAITarget unit) { }

    /// <summary>Faces a direction once it has arrived.</summary>
    void SetDir(Vector3 dir) { }
}
