using System.Diagnostics;
using Engine;
using Game.Characters;
using Game.Core;
using Game.Traits;
using Game.World;

namespace Tests.Game.Characters;

public class Speed
{
    static void Say(string s) => File.AppendAllText("/tmp/speed.txt", s + "\n");

    [Fact(Explicit = true)]
    public void Minds()
    {
        using var school = new LivingSchool();
        for (int i = 0; i < 10; i++) LivingSchool.Hire(101 + i % 3);
        var stood = new Dictionary<Role, (System.Numerics.Vector3, int)>();
        int graduates = 0;
        LivingSchool.People.Left += r => { if (r.RoleInfo.IsGraduation) graduates++; };
        for (int i = 0; i < 180; i++)
        {
            var watch = Stopwatch.StartNew();
            school.Pass(20);
            if (i % 15 == 14) Say($"{watch.Elapsed.TotalSeconds * 180:0.0} s an hour; {LivingSchool.People.AllRole.Count} people, {UserInfo.Instance.RoleNumber} students, {graduates} graduates; states {string.Join(" ", LivingSchool.People.AllRole.Values.GroupBy(r => (r.GetItemType(), r.AIState)).OrderBy(g => g.Key).Select(g => $"{g.Key}:{g.Count()}"))}");
            foreach (var r in LivingSchool.People.AllRole.Values)
            {
                var (p, n) = stood.GetValueOrDefault(r);
                n = p == r.Position ? n + 1 : 0;
                stood[r] = (r.Position, n);
                if (n == 7) Say($"{r.RoleInfo.Name} {r.GetUid()} stands at {r.Position} state {r.State} ai {r.AIState} moving {r.IsMoving} building {(r.Targets.FirstOrDefault() as BuildingItem)?.BuildingName} hp {r.HP}");
            }
        }
    }
}
