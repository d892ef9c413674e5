using System.Numerics;
using Engine;
using Game.Characters;
using Game.World;

namespace Tests.Game.Characters;

public class WayTests
{
    [Fact]
    public void People_go_round_houses_and_through_their_doors_without_a_jump()
    {
        const float glance = 0.25f, fastest = 4.2f;   // seconds; cells a second
        using var school = new LivingSchool(wanted: 20);
        var before = new Dictionary<Role, Vector3>();
        var walls = new Collider[1];
        int walked = 0;
        for (int i = 0; i < 2000; i++)
        {
            school.Pass(glance);
            foreach (var role in LivingSchool.People.AllRole.Values)
            {
                var place = role.Position;
                if (before.TryGetValue(role, out var last) && last != place)
                {
                    walked++;
                    Assert.True(Vector3.Distance(last, place) < glance * fastest, $"{role.RoleInfo.Name} jumps from {last} to {place}");
                    Assert.True(role.House != null || App.Space.FindInBall(place with { Y = 0.5f }, 0, MapMgr.Obstacles, walls) == 0,
                        $"{role.RoleInfo.Name} walks through a wall at {place}");
                }
                before[role] = place;
            }
        }
        Assert.True(walked > 10_000);
    }

    [Fact]
    public void A_queue_closes_up_and_looks_ahead()
    {
        using var school = new LivingSchool(wanted: 0, masters: 0);
        var desk = LivingSchool.Buildings.First(building => building.Record.BuildingType == global::Game.Data.BuildingType.Reception);
        User.RoleNumber = 999;                        // nobody is called
        var people = Enumerable.Range(0, 3).Select(_ => LivingSchool.People.CreateRole(1)!).ToArray();
        foreach (var person in people)
        {
            person.SetTarget([desk]);
            person.ChangeAI(16);
        }
        school.Pass(20);
        var places = people.Select(person => person.Position).ToArray();
        people[0].ChangeAI(9);
        school.Pass(5);
        Assert.Equal(places[..2], people[1..].Select(person => person.Position));
        Assert.All(people[1..], person => Assert.Equal(desk.PointHandler.GetPosByIndex(0, 0)!.Forward, person.Forward));
    }
}
