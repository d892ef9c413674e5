using System.Numerics;
using Engine;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Tests.Game.Characters;

public class WayTests
{
    [Fact]
    public void People_go_round_houses_and_through_their_doors_without_a_jump()
    {
        const float glance = 0.25f;                   // seconds
        using var school = new LivingSchool(wanted: 20);
        float fastest = 3.36f * (1 + DB.BaseSkillInfoTable.FindByID(503)!.EffectArgs[0] / Share);    // cells a second, behind the bathhouse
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
        var desk = LivingSchool.Buildings.First(building => building.Record.BuildingType == BuildingType.Reception);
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

    [Fact]
    public void A_class_that_is_walled_in_gets_its_lesson_and_out_again()
    {
        using var school = new LivingSchool(wanted: 0, masters: 2);
        var hall = BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Teaching)[0];
        Assert.True(LivingSchool.Put(hall.Record));
        WallIn(hall);
        var students = hall.PointHandler.GetAllRoleData(BuildingPointType.roomStudent).OfType<StudentRole>().ToArray();
        Assert.NotEmpty(students);
        school.Pass(600);
        Assert.Equal((0, 0), (hall.PointHandler.GetCount(BuildingPointType.roomStudent).Taken, hall.PointHandler.GetCount(BuildingPointType.roomMaster).Taken));
        Assert.All(students, student => Assert.True(!student.Living || student.CanLevelSchool));
    }

    [Fact]
    public void Masters_sleep_where_they_can_get_to()
    {
        using var school = new LivingSchool(wanted: 0, masters: 0);
        LivingSchool.Put(DB.BuildingsInfoTable.FindByBuildingType(BuildingType.Lounge)!);
        var lounges = BuildingMgr.Instance.GetBuildingsByBuildingType(BuildingType.Lounge);
        GameManager.Instance.Move(lounges[1]);
        lounges[1].Footing.Cell = new(40, 32);
        Assert.Null(GameManager.Instance.PutDown());
        WallIn(lounges[0]);
        var master = LivingSchool.People.Masters[0];
        master.PutAt(new(18, 0, 2), Vector3.UnitZ);
        master.ChangeAI(5);                           // steps aside, and then looks for a bed
        for (int second = 0; second < 100 && master.House != lounges[1]; second++) school.Pass(1);
        Assert.Equal(lounges[1], master.House);
    }

    [Theory]
    [InlineData(FunctionType.Reception)]
    [InlineData(FunctionType.Masters)]
    [InlineData(FunctionType.Teaching)]
    [InlineData(FunctionType.Exam)]
    [InlineData(FunctionType.Graduation)]
    public void A_school_goes_on_though_all_halls_of_a_kind_are_walled_in(FunctionType kind)
    {
        using var school = new LivingSchool(wanted: 0, masters: 4);
        foreach (var hall in BuildingMgr.Instance.GetBuildingsByFuncType(kind)) WallIn(hall);
        int done = 0;
        LivingSchool.People.Left += role => done += role.RoleInfo.IsGraduation ? 1 : 0;
        school.Pass(600);                             // those who were further on are through
        done = 0;
        school.Pass(1800);
        Assert.True(done > 40, $"{done}");
    }

    [Fact]
    public void Whoever_climbs_over_the_roofs_arrives_though_the_player_goes_on_building()
    {
        using var school = new LivingSchool(wanted: 0, masters: 1);
        var hall = BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Teaching)[0];
        var desk = BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Reception)[0];
        WallIn(hall);
        var master = LivingSchool.People.Masters[0];
        for (int second = 0; second < 300 && master.House != hall; second++)
        {
            school.Pass(1);
            if (second % 5 == 0) Dispatcher.Instance.Dispatch(BuildingNews.Landed, desk);
        }
        Assert.Equal(hall, master.House);
    }

    /// <summary>Puts a fence around a building and the ground before its door.</summary>
    static void WallIn(BuildingItem building)
    {
        var (min, max) = (building.BuildingPos, building.BuildingPos + building.Footing.Size);
        foreach (var apron in building.Footing.Aprons())
            (min, max) = (Vector2.Min(min, new(apron.X, apron.Z)), Vector2.Max(max, new(apron.Right, apron.Far)));
        var (middle, size) = ((min + max) / 2, max - min);
        foreach (float x in new[] { min.X, max.X }) Fence(x, middle.Y, 1, size.Y);
        foreach (float z in new[] { min.Y, max.Y }) Fence(middle.X, z, size.X, 1);
        App.Space.Paths!.UpdateAll();

        static void Fence(float x, float z, float width, float depth) =>
            new Node("Fence") { Layer = MapMgr.Obstacles, Position = new(x, 0, z) }.Add(new Collider { Size = new(width, 1, depth) });
    }
}
