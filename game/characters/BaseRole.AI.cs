using System.Numerics;
using Game.Traits;
using Game.World;

namespace Game.Characters;

// What others ask of somebody, and how they send it on.
public abstract partial class BaseRole
{
    const int Yes = 2, No = 1, Unknown = 0;

    /// <summary>Those with whom it has to do now: mostly the building where it is, or to which it goes.</summary>
    public List<IAITarget> Targets { get; private set; } = [];

    /// <summary>Where it stands now.</summary>
    public Vector3 Position { get; set; }
    public Vector3 Forward { get; set; } = Vector3.UnitZ;
    public bool IsMoving => false;

    public int GetUid() => info.Id;
    public Vector3 GetStayPos() => Position;
    public Vector3 GetPos() => Position;
    public int GetItemType() => RoleType == RoleType.Student ? 2 : 3;
    public int GetState() => State;
    public int GetRare() => (int)info.Quality;
    public int GetConfigId() => (int)info.TableId;

    public void SetState(int state) => State = state;
    public void SetTarget(List<IAITarget> targets) => Targets = targets;
    public void SetDir(Vector3 dir) => Forward = dir;
    public void ChangeAI(int state) { }

    // ---- marks: 1 at school, 2 passed the exam, 3 graduated, 4 could become a master, 5 walled in ----

    public int GetAttribute(int flag) => (RoleType, flag) switch
    {
        (RoleType.Student, 1) => Answer(info.InSchool),
        (RoleType.Student, 2) => Answer(info.PassExam),
        (RoleType.Student, 3) => Answer(info.IsGraduation),
        (RoleType.Student, 4) => Answer(info.IsStudentToTeacher),
        (RoleType.Student, 5) => Answer(IsLockInBuild),
        (RoleType.Teacher, 1) => Answer(info.IsLevel),
        _ => Unknown,
    };

    public bool IsLockInBuild { get; private set; }

    public void SetAttribute(int type, int result)
    {
        bool isSo = result != No;
        switch (type)
        {
            case 1: info.InSchool = isSo; break;
            case 2: info.PassExam = isSo; break;
            case 3: info.IsGraduation = isSo; break;
            case 4: info.IsStudentToTeacher = isSo; break;
            case 5: IsLockInBuild = isSo; break;
        }
    }

    static int Answer(bool isSo) => isSo ? Yes : No;

    // ---- whom it has to do with ----

    public List<IAITarget> GetRelationBuilding() => Targets.FindAll(target => target is BuildingItem);
    public List<IAITarget> GetRelationStudent() => RoleType == RoleType.Student ? [this] : Inside(building => building.GetRelationStudent());
    public List<IAITarget> GetRelationTeacher() => RoleType == RoleType.Teacher ? [this] : Inside(building => building.GetRelationTeacher());

    List<IAITarget> Inside(Func<BuildingItem, List<IAITarget>> people) => [.. Targets.OfType<BuildingItem>().SelectMany(people)];
}
