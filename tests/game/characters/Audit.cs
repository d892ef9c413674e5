using System.Numerics;
using Game.Characters;
using Game.Data;
using Game.Economy;
using Game.Traits;
using Game.World;

namespace Tests.Game.Characters;

/// <summary>
/// Goes round the school every minute, and sees to it that seats, queues, counts and the register agree and that nobody is forgotten.
/// </summary>
sealed class Audit
{
    const int Patience = 120;                         // seconds that somebody may stand about
    const int InQueue = 20;                           // and in a queue longer than they have meant to wait when they came
    const int InClass = 1800;                         // and together in a room: two masters may have sixteen halls to go round

    readonly Dictionary<Role, (Vector3 Place, int State, double Since, double Most)> known = [];

    readonly Dictionary<BuildingItem, (string People, double Since)> classes = [];

    static RoleManager People => RoleManager.Instance;

    public List<string> Slips { get; } = [];

    public void GoRound()
    {
        Seats();
        Counts();
        Classes();
    }

    void Seats()
    {
        var holders = new Dictionary<IAITarget, string>();
        foreach (var building in BuildingMgr.Instance.All)
            foreach (var type in Enum.GetValues<BuildingPointType>())
            {
                var people = building.PointHandler.GetAllRoleData(type);
                if (people.Count != building.PointHandler.GetCount(type).Taken) Slip($"{building.BuildingName} counts its {type} wrong");
                foreach (var person in people)
                {
                    string seat = $"{type} of {building.BuildingName} {building.Uid}";
                    if (person is not Role role || People.GetRole(role.GetUid()) != role) Slip($"{Name(person)} has left, but keeps {seat}");
                    else if (role.Seat != (building, type)) Slip($"{Name(role)} keeps {seat} and knows of {role.Seat}");
                    if (!holders.TryAdd(person, seat)) Slip($"{Name(person)} keeps {seat} and {holders[person]}");
                }
            }
        foreach (var role in People.AllRole.Values)
            if (role.Seat != null && !holders.ContainsKey(role)) Slip($"{Name(role)} believes to have {role.Seat}");
    }

    void Counts()
    {
        int students = People.AllRole.Values.Count(role => role is StudentRole { RoleInfo: { InSchool: true, PassExam: false } });
        if (students != User.RoleNumber) Slip($"{students} students are there, and {User.RoleNumber} counted");
        if (People.AllRole.Any(entry => entry.Key != entry.Value.GetUid() || !entry.Value.Living)) Slip("the register is wrong");
    }

    void Classes()
    {
        double now = Engine.App.Time.Now;
        foreach (var hall in BuildingMgr.Instance.All)
        {
            string people = string.Join(", ", hall.PointHandler.GetAllRoleData(BuildingPointType.roomStudent).Select(Name));
            var (known, since) = classes.GetValueOrDefault(hall, ("", now));
            if (people == "" || people != known) classes[hall] = (people, now);
            else if (now - since > InClass) Slip($"{people} are kept in {hall.BuildingName} {hall.Uid} since {now - since:0} s");
        }
    }

    /// <summary>
    /// Whoever is in a house or walled in has a reason to be there. Look often: who goes round the corner and comes back has moved.
    /// </summary>
    public void LookAtIdlers()
    {
        double now = Engine.App.Time.Now;
        foreach (var role in People.AllRole.Values)
        {
            var (place, state, since, most) = known.GetValueOrDefault(role, (default, -1, now, 0));
            bool hasReason = role.House != null || role.IsLockInBuild;
            if (hasReason || place != role.Position || state != role.State) known[role] = (role.Position, role.State, now, WaitOf(role));
            else if (now - since > (role.Seat == null ? Patience : most + InQueue))
                Slip($"{Name(role)} stands about since {now - since:0} s at {place}, {(RoleState)state}, AI {role.AIState}, {role.Seat}");
        }
        foreach (var gone in known.Keys.Where(role => !role.Living).ToArray()) known.Remove(gone);
    }

    /// <summary>Fish in a pond make it longer.</summary>
    static double WaitOf(Role role) => (double)GameDataMgr.Instance.Computer(CountType.Line, null, [role], null);

    static string Name(IAITarget person) => person is BaseRole role ? $"{role.RoleInfo.Name} {role.GetUid()}" : $"{person}";

    void Slip(string what) => Slips.Add($"{Engine.App.Time.Now / 60:0}: {what}");
}
