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
    Vector3 GetStayPos();

    /// <summary>The queue in which it stands has changed; these are the ids of all who wait, from the door on.</summary>
    void GetLineUpEvent(List<int> queue) { }

    IPolicyItem? IsPolicyItem() => this as IPolicyItem;
    void SetState(int state) { }
    void ChangeAI(int state);
    void SetTarget(List<IAITarget> targets) { }

    void SetAttribute(Mark mark, bool isSo) { }
}
