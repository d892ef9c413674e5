using System.Numerics;
using Engine;
using Game.Traits;
using Game.World;

namespace Game.Characters;

// What others ask of somebody, and how they send it on.
public abstract partial class BaseRole
{
    const int Yes = 2, No = 1, Unknown = 0;

    internal readonly RoleAIOrder orderHandler;

    /// <summary>Those with whom it has to do now: mostly the building where it is, or to which it goes.</summary>
    public IReadOnlyList<IAITarget> Targets => orderHandler.Targets;

    /// <summary>The state of the AI tables in which it is.</summary>
    public int AIState => orderHandler.AIState;

    /// <summary>The buildings that it has followed once. It does so no second time.</summary>
    public HashSet<int> BePulledBuilds { get; } = [];

    /// <summary>The building that calls it, for the state in which it follows.</summary>
    public BuildingItem? PullTarget { set => orderHandler.PullTarget = value; }

    public override string ToString() => $"{RoleInfo.Name} ({RoleInfo.Id})";
    public int GetUid() => RoleInfo.Id;
    public Vector3 GetStayPos() => Position;
    public int GetItemType() => RoleType == RoleType.Student ? 2 : 3;
    public int GetState() => State;
    public int GetRare() => (int)RoleInfo.Quality;
    public int GetConfigId() => (int)RoleInfo.TableId;

    public void SetState(int state) => State = state;
    public void SetTarget(List<IAITarget> targets) => orderHandler.SetTarget(targets);
    public void GetLineUpEvent(List<int> queue) => orderHandler.GetLineUpEvent(queue);

    public void ChangeAI(int state)
    {
        if (Living) orderHandler.ChangeAIState(state);
    }

    /// <summary>It has arrived, and is what it should be there.</summary>
    internal bool IsWaitingAs(RoleState state) => !IsMoving && State == (int)state;

    // ---- ways ----

    /// <summary>Where it is when it has left its house.</summary>
    Vector3 Outside => House?.PointHandler.GetChangeAiPos(Position) ?? Position;

    internal bool CanReach(Vector3 place) => App.Space.Paths?.CanReach(Outside, place) ?? true;

    /// <summary>There is a way to the gate.</summary>
    public bool CanLevelSchool => CanReach(RoleManager.Instance.Exit);

    // ---- marks: 1 at school, 2 passed the exam, 3 graduated, 4 could become a master, 5 walled in ----

    public bool IsLockInBuild { get; private set; }

    public int GetAttribute(int flag) => (RoleType, flag) switch
    {
        (RoleType.Student, 1) => Answer(RoleInfo.InSchool),
        (RoleType.Student, 2) => Answer(RoleInfo.PassExam),
        (RoleType.Student, 3) => Answer(RoleInfo.IsGraduation),
        (RoleType.Student, 4) => Answer(RoleInfo.IsStudentToTeacher),
        (RoleType.Student, 5) => Answer(IsLockInBuild),
        (RoleType.Teacher, 1) => Answer(RoleInfo.IsLevel),
        _ => Unknown,
    };

    public void SetAttribute(int type, int result)
    {
        bool isSo = result != No;
        switch (type)
        {
            case 1: RoleInfo.InSchool = isSo; break;
            case 2: RoleInfo.PassExam = isSo; break;
            case 3: RoleInfo.IsGraduation = isSo; break;
            case 4: RoleInfo.IsStudentToTeacher = isSo; break;
            case 5: IsLockInBuild = isSo; break;
        }
    }

    static int Answer(bool isSo) => isSo ? Yes : No;

    // ---- whom it has to do with ----

    public List<IAITarget> GetRelationBuilding() => orderHandler.Targets.FindAll(target => target is BuildingItem);
    public List<IAITarget> GetRelationStudent() => RoleType == RoleType.Student ? [this] : Inside(building => building.GetRelationStudent());
    public List<IAITarget> GetRelationTeacher() => RoleType == RoleType.Teacher ? [this] : Inside(building => building.GetRelationTeacher());

    List<IAITarget> Inside(Func<BuildingItem, List<IAITarget>> people) => [.. Targets.OfType<BuildingItem>().SelectMany(people)];
}
