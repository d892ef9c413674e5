using System.Numerics;
using Game.Core;
using Game.Data;

namespace Game.Characters;

/// <summary>Knows everybody in the school.</summary>
public sealed class RoleManager : SchoolMgr<RoleManager>
{
    const int RandomName = 99999;
    const int LastStudentId = 1073741822;             // masters' ids begin behind it

    readonly Dictionary<int, Role> all = [];
    int roleId;

    /// <summary>Who reckons what everybody's steps bring. The economy enters itself here when a school opens.</summary>
    public ISettlement Settlement { get; set; } = new FreeSchool();

    /// <summary>Everybody by their ids, in the order in which they came.</summary>
    public IReadOnlyDictionary<int, Role> AllRole => all;

    /// <summary>Somebody has come, or has left for good.</summary>
    public event Action<Role>? Came, Left;

    static MemoryDatabase DB => TableManager.Instance.DB;
    static RandomMgr Random => RandomMgr.Instance;

    public Role? GetRole(int uid) => all.GetValueOrDefault(uid);

    /// <summary>A student of a kind (StudentInfo) comes to the gate.</summary>
    public StudentRole? CreateRole(int kind)
    {
        if (DB.StudentInfoTable.FindByID(kind) is not { } row) return null;
        roleId = roleId % LastStudentId + 1;
        var role = new StudentRole(new()
        {
            Id = roleId, TableId = (uint)kind, Name = GetRoleName(row.FirstName, row.LastName),
            Curriculum = (ClassType)row.Profession, CurriculumSub = row.SubProfession,
        });
        Enter(role);
        return role;
    }

    /// <summary>A master comes whose record is in the save file. Who has just been hired walks in; the others sit where they rest.</summary>
    public AbilityMaster? CreateRole(RoleLocalData master, bool isHire = false)
    {
        var role = new AbilityMaster(master);
        Enter(role);
        return role;
    }

    /// <summary>Two texts make a name; 99999 draws it.</summary>
    public string GetRoleName(int id1, int id2) =>
        id1 == RandomName ? Draw(8001) + Draw(8501) : DB.LanguageTable.FindByID(id1)?.Value + DB.LanguageTable.FindByID(id2)?.Value;

    static string Draw(int first)
    {
        var known = Enumerable.Range(first, 29).Select(DB.LanguageTable.FindByID).OfType<Language>().ToArray();
        return known.Length > 0 ? known[Random.Next(known.Length)].Value : "";
    }

    void Enter(Role role)
    {
        all[role.GetUid()] = role;
        Came?.Invoke(role);
    }

    public void Remove(Role role)
    {
        role.Living = false;
        if (all.Remove(role.GetUid())) Left?.Invoke(role);
    }
}
