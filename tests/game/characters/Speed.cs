using System.Diagnostics;
using Engine;
using Game.Characters;
using Game.Core;

namespace Tests.Game.Characters;

public class Speed
{
    [Fact(Explicit = true)]
    public void Minds()
    {
        using var school = new LivingSchool();
        void Say(string s) => File.AppendAllText("/tmp/speed.txt", s + "\n");
        Say($"{LivingSchool.Buildings.Count} buildings: {string.Join(", ", LivingSchool.Buildings.Select(b => b.Record.ID))}");
        for (int i = 0; i < 12; i++)
        {
            var watch = Stopwatch.StartNew();
            school.Pass(300);
            Say($"{watch.Elapsed.TotalSeconds * 12:0.0} s an hour; {LivingSchool.People.AllRole.Count} people, {UserInfo.Instance.RoleNumber} students; states {string.Join(" ", LivingSchool.People.AllRole.Values.GroupBy(r => (r.GetItemType(), r.AIState)).OrderBy(g => g.Key).Select(g => $"{g.Key}:{g.Count()}"))}");
        }
    }
}
