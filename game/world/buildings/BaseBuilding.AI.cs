using Game.Traits;

namespace Game.World;

/// <summary>Decides for a building. Whoever knows about minds gives it one when it stands.</summary>
public interface IMind
{
    /// <summary>A state of the AI tables.</summary>
    int AIState { get; set; }

    /// <summary>Seconds that the class there still has to go; 0 if there is none.</summary>
    float LessonLeft { get; }

    /// <summary>How long the class takes, or the last one took.</summary>
    float LessonTime { get; }

    void ChangeAIState(int state);
    void SetTarget(List<IAITarget> targets);

    /// <summary>The player holds the building in the hand. Everything there waits, and then goes on.</summary>
    void Pause(bool isLifted);

    /// <summary>The class that the player's farewell interrupted goes on for so many seconds.</summary>
    void GoOn(float seconds);

    /// <summary>Lets go of everything that was begun.</summary>
    void Clear();
}

// What the building answers to the AI, which drives it, sends people to it and decides by it.
public abstract partial class BaseBuilding : IAITarget, IPolicyItem
{
    public IMind? Mind { get; set; }

    public void ChangeAI(int state) => Mind?.ChangeAIState(state);

    // ---- as a target ----

    public override string ToString() => $"{BuildingName} ({Uid})";
    public int GetUid() => Uid;
    public Vector3 GetStayPos() => new(Center.X, 0, Center.Y);
    public void SetTarget(List<IAITarget> targets) => Mind?.SetTarget(targets);
    public void SetState(int state) => Mind?.AIState = state;

    // ---- in decisions ----

    public AIGroup GetItemType() => AIGroup.Buildings;
    public int GetState() => Mind?.AIState ?? 0;
    public int GetRare() => 0;
    public int GetConfigId() => Record.ID;
    public List<IAITarget> GetRelationBuilding() => [this];
    public List<IAITarget> GetRelationStudent() => PointHandler.GetAllRoleData(BuildingPointType.roomStudent);
    public List<IAITarget> GetRelationTeacher() => PointHandler.GetAllRoleData(BuildingPointType.roomMaster);
    public Answer GetAttribute(Mark mark) => Answer.Unknown;
}
