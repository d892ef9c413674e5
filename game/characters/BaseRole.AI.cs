using Game.Traits;
using Game.World;

namespace Game.Characters;

// What others ask of somebody, and how they send it on.
public abstract partial class BaseRole
{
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
    public AIGroup GetItemType() => RoleType == RoleType.Student ? AIGroup.Students : AIGroup.Masters;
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

    /// <summary>It has arrived at its place in a class, and waits for the others.</summary>
    internal bool IsReady => !IsMoving && State == (RoleType == RoleType.Student ? (int)RoleState.isReady : (int)MasterState.ready);

    // ---- ways ----

    /// <summary>Where it is when it has left its house.</summary>
    Vector3 Outside => House?.PointHandler.GetChangeAiPos(Position) ?? Position;

    internal bool CanReach(Vector3 place) => App.Space.Paths?.CanReach(Outside, place) ?? true;

    internal bool CanReach(BuildingItem building) => CanReach(building.PointHandler.GetChangeAiPos(building.GetStayPos()));

    /// <summary>The school cannot do without such a hall, and there is a way to none of them: so one climbs over the roofs.</summary>
    internal bool MustClimbTo(BuildingItem hall) => hall.Record.FunctionType is var use and not (FunctionType.Special or FunctionType.Playful) &&
        !BuildingMgr.Instance.GetBuildingsByFuncType(use).Exists(CanReach);

    /// <summary>There is a way to the gate.</summary>
    public bool CanLevelSchool => CanReach(RoleManager.Instance.Exit);

    // ---- marks ----

    public bool IsLockInBuild { get; private set; }

    public Answer GetAttribute(Mark mark) => (RoleType, mark) switch
    {
        (RoleType.Student, Mark.InSchool) => Say(RoleInfo.InSchool),
        (RoleType.Student, Mark.PassedExam) => Say(RoleInfo.PassExam),
        (RoleType.Student, Mark.Graduated) => Say(RoleInfo.IsGraduation),
        (RoleType.Student, Mark.MayTeach) => Say(RoleInfo.IsStudentToTeacher),
        (RoleType.Student, Mark.WalledIn) => Say(IsLockInBuild),
        (RoleType.Teacher, Mark.InSchool) => Say(RoleInfo.IsLevel),
        _ => Answer.Unknown,
    };

    public void SetAttribute(Mark mark, bool isSo)
    {
        switch (mark)
        {
            case Mark.InSchool: RoleInfo.InSchool = isSo; break;
            case Mark.PassedExam: RoleInfo.PassExam = isSo; break;
            case Mark.Graduated: RoleInfo.IsGraduation = isSo; break;
            case Mark.MayTeach: RoleInfo.IsStudentToTeacher = isSo; break;
            case Mark.WalledIn: IsLockInBuild = isSo; break;
        }
    }

    static Answer Say(bool isSo) => isSo ? Answer.Yes : Answer.No;

    // ---- whom it has to do with ----

    public List<IAITarget> GetRelationBuilding() => orderHandler.Targets.FindAll(target => target is BuildingItem);
    public List<IAITarget> GetRelationStudent() => RoleType == RoleType.Student ? [this] : Inside(building => building.GetRelationStudent());
    public List<IAITarget> GetRelationTeacher() => RoleType == RoleType.Teacher ? [this] : Inside(building => building.GetRelationTeacher());

    List<IAITarget> Inside(Func<BuildingItem, List<IAITarget>> people) => [.. Targets.OfType<BuildingItem>().SelectMany(people)];
}
