using System.Numerics;
using Engine;
using Engine.Render;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Tests.Game.Characters;

/// <summary>What becomes of people in the yard when something comes between.</summary>
public sealed class YardTests : IDisposable
{
    const int Hub = 1, Leaves = 9, Strolls = 12;      // AIInfo
    const int Bench = 3007, Dummy = 3008, Drum = 3004;            // BuildingsInfo

    readonly LivingSchool school = new(wanted: 0, masters: 0);

    public void Dispose() => school.Dispose();

    static RoleManager People => LivingSchool.People;
    static BuildingItem First(FunctionType function) => BuildingMgr.Instance.GetBuildingsByFuncType(function)[0];

    [Fact]
    public void Nobody_forgets_a_lesson_or_a_queue_because_of_the_drum()
    {
        var heard = DB.BuildingsInfoTable.FindByID(Drum)!.TargetAIState[1];
        school.Pass(300);
        var (busy, lessons) = (0, 0);
        for (int beat = 0; beat < 40; beat++)
        {
            school.Pass(7);
            var students = People.AllRole.Values.OfType<StudentRole>().ToArray();
            var seats = students.Where(student => student.Seat != null).ToDictionary(student => student, student => student.Seat);
            foreach (var student in students) student.ChangeAI(heard);
            foreach (var (student, seat) in seats) Assert.Equal(seat, student.Seat);
            (busy, lessons) = (busy + seats.Count, lessons + seats.Values.Count(seat => seat!.Value.Type == BuildingPointType.roomStudent));
        }
        Assert.True(busy > lessons && lessons > 20, $"{busy} {lessons}");
    }

    [Fact]
    public void Whoever_strolls_stops_for_the_drum_and_goes_on()
    {
        var student = People.CreateRole(1)!;
        student.ChangeAI(Strolls);
        school.Pass(1);
        var place = student.Position;
        student.ChangeAI(DB.BuildingsInfoTable.FindByID(Drum)!.TargetAIState[1]);
        school.Pass(1);
        Assert.Equal(place, student.Position);
        school.Pass(2);
        Assert.True(student.IsMoving);
    }

    [Fact]
    public void Nobody_who_has_decided_to_enrol_thinks_again_because_of_the_drum()
    {
        var desk = BuildingMgr.Instance.GetBuildingsByBuildingType(BuildingType.Reception)[0];
        var visitors = Enumerable.Range(0, 40).Select(_ => People.CreateRole(1)!).Where(visitor => visitor.Targets.Contains(desk)).ToArray();
        Assert.InRange(visitors.Length, 5, 39);
        foreach (var visitor in visitors) visitor.ChangeAI(DB.BuildingsInfoTable.FindByID(Drum)!.TargetAIState[1]);
        school.Pass(2.5);
        Assert.All(visitors, visitor => Assert.Equal([desk], visitor.Targets));
    }

    [Fact]
    public void What_a_class_has_earned_is_paid_though_its_hall_is_sold_at_once()
    {
        while (!People.AllRole.Values.Any(role => role.CoinData is { Coin.Sign: > 0 })) school.Pass(0.1);
        var hall = People.AllRole.Values.First(role => role.CoinData is { Coin.Sign: > 0 }).CoinData!.Value.Building;
        var owed = People.AllRole.Values.Select(role => role.CoinData).OfType<(BuildingItem Hall, BigInteger Coin, BigInteger Honour)>()
            .Where(pay => pay.Hall == hall && pay.Coin > 0).ToArray();
        var earned = new List<(Currency, BigInteger)>();
        MoneyMgr.Instance.Earned += (type, amount, _) => earned.Add((type, amount));
        hall.DeleteBuilding();
        school.Pass(5);
        foreach (var pay in owed) Assert.True(earned.Remove((Currency.Coin, pay.Coin)) && earned.Remove((Currency.Honor, pay.Honour)), $"{pay}");
    }

    [Theory]
    [InlineData(30, 0)]                               // they wait their turn
    [InlineData(70, 5)]                               // more than the yard can bear
    public void Graduates_wait_for_their_farewell(int graduates, int leastWithout)
    {
        int with = 0, without = 0;
        People.Left += role => _ = role is StudentRole { RoleInfo: { PassExam: true, IsGraduation: var isOver } } ? isOver ? with++ : without++ : 0;
        User.SceneData.UserAnnounceLv = 0;            // nobody else comes
        People.RefreshRoleBorn();
        var books = User.SceneData.ManagedataInfo[User.SceneData.ManagedataID];
        var gate = First(FunctionType.Reception).GetStayPos();
        for (int i = 0; i < graduates; i++)
        {
            var student = People.CreateRole(1)!;
            student.PutAt(gate - 6 * Vector3.UnitZ, Vector3.UnitZ);
            (student.RoleInfo.InSchool, student.RoleInfo.PassExam) = (true, true);
            student.ChangeAI(Hub);
        }
        school.Pass(600);
        Assert.InRange(without, leastWithout, Math.Max(0, graduates - 40));
        Assert.True(with > 5);
        Assert.Equal(without, books.OutNumber);
    }

    [Fact]
    public void Whoever_is_walled_in_for_long_climbs_over_the_roofs()
    {
        var student = People.CreateRole(1)!;
        var cell = MapMgr.Instance.GetAreaWait()[0];
        var place = MapMgr.Instance.Map.CellToWorldPos(new(cell.X, cell.Y)) with { Y = 0 };
        student.PutAt(place, Vector3.UnitZ);
        (student.RoleInfo.InSchool, User.RoleNumber) = (true, User.RoleNumber + 1);
        foreach (var side in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            var wall = new Node("Wall") { Layer = "Obstacles", Position = place + 2 * side };
            wall.Add(new Collider { Size = Vector3.One + 4 * (Vector3.One - Vector3.Abs(side)) });
        }
        App.Space.Paths!.Update(place, new(12));
        Assert.False(student.CanLevelSchool);
        student.ChangeAI(Hub);
        school.Pass(30);
        Assert.True(student.IsLockInBuild);
        Assert.True(Vector3.Distance(place, student.Position) < 3);
        school.Pass(300);
        Assert.False(student.IsLockInBuild);
        Assert.True(Vector3.Distance(place, student.Position) > 3);
    }

    [Fact]
    public void A_late_tap_keeps_the_guest_on_the_bench_until_it_has_said_thanks()
    {
        Assert.True(LivingSchool.Put(DB.BuildingsInfoTable.FindByID(Bench)!));
        var bench = BuildingMgr.Instance.GetBuildingsByID(Bench)[0];
        var guest = People.CreateRole(1)!;
        guest.RoleInfo.InSchool = true;
        Assert.True(People.BindBuild(guest, Bench, BuildingPointType.roomStudent));
        school.Pass(1);
        Assert.Equal(bench, guest.House);
        for (int second = 0; guest.House == bench && second < 17; second++) school.Pass(1);
        Assert.True(guest.BeCheered());
        school.Pass(DB.ActInfoTable.FindByID(131)!.Lifetime / 1000f - 0.5);
        Assert.Equal(bench, guest.House);
        school.Pass(3);
        Assert.NotEqual(bench, guest.House);
    }

    [Theory]
    [InlineData("2_9", false)]
    [InlineData("4_1|2_9", true)]
    [InlineData("2_9|4_1", true)]
    public void A_tap_on_a_bubble_can_send_the_guest_home_and_thanks_come_first(string reaction, bool givesThanks)
    {
        var row = DB.ReactionInfoTable.FindByType(TouchTarget.interactive)!;
        row.Reaction = reaction;
        Bodies.Begin();
        Assert.True(LivingSchool.Put(DB.BuildingsInfoTable.FindByID(Bench)!));
        var guest = People.CreateRole(1)!;
        guest.RoleInfo.InSchool = true;
        Assert.True(People.BindBuild(guest, Bench, BuildingPointType.roomStudent));
        school.Pass(2);
        var (bench, body) = (guest.House!, ((Component)guest.Body!).Node);
        body.FindDeep("bubble")!.Components.OfType<ITouch>().Single().GetTouchOrder(row);
        school.Pass(2);
        Assert.Equal(givesThanks, guest.House == bench);
        Assert.Null(body.FindDeep("bubble"));
        school.Pass(5);
        Assert.Equal((null, Leaves), (guest.House, guest.AIState));
        Assert.True(Vector3.Distance(guest.Position, body.WorldPosition) < 1, "It is seen where it is.");
    }

    [Fact]
    public void Each_of_two_on_a_bench_has_a_bubble_that_can_be_seen()
    {
        Bodies.Begin();
        Assert.True(LivingSchool.Put(DB.BuildingsInfoTable.FindByID(Bench)!));
        for (int i = 0; i < 2; i++)
        {
            var guest = People.CreateRole(1)!;
            guest.RoleInfo.InSchool = true;
            Assert.True(People.BindBuild(guest, Bench, BuildingPointType.roomStudent));
        }
        school.Pass(2);
        var bubbles = new List<Vector3>();
        foreach (var root in App.Scenes.Roots)
            root.ForAll(node =>
            {
                if (node is { IsLive: true, Name: "bubble" }) bubbles.Add(node.WorldPosition);
            });
        Assert.Equal(2, bubbles.Count);
        Assert.True(Vector3.Distance(bubbles[0], bubbles[1]) > 1.5f, $"They hang at {bubbles[0]} and {bubbles[1]}.");
    }

    [Fact]
    public void A_scene_among_somebodys_movements_ends_with_what_it_belongs_to()
    {
        Bodies.Begin();
        foreach (var movement in DB.ActGroupInfoTable.FindByGroupID(23)) movement.ActID = 132;
        DB.ActInfoTable.FindByID(132)!.Lifetime = -1;
        Assert.True(LivingSchool.Put(DB.BuildingsInfoTable.FindByID(Dummy)!));
        var guest = People.CreateRole(1)!;
        guest.RoleInfo.InSchool = true;
        Assert.True(People.BindBuild(guest, Dummy, BuildingPointType.roomStudent));
        var body = ((Component)guest.Body!).Node;
        while (body.Get<Director>() == null) school.Pass(1 / 32f);
        Assert.Equal("MRZ1", body.Get<Person>()!.Clip);               // the first of the scene
        school.Pass(10);
        var director = body.Get<Director>()!;
        Assert.True(director.IsPlaying);
        while (guest.House != null) school.Pass(1);
        Assert.False(director.IsPlaying);
    }

    [Fact]
    public void A_lesson_that_was_lifted_and_put_back_goes_on_to_be_seen()
    {
        var room = First(FunctionType.Teaching);
        while (room.Mind!.LessonLeft == 0) school.Pass(1);
        Bodies.Begin();
        Assert.True(room.Node.Get<Director>()!.IsPlaying);
        Assert.Null(GameManager.Instance.Move(room));
        float left = room.Mind.LessonLeft;
        school.Pass(60);
        Assert.False(room.Node.Get<Director>()!.IsPlaying);
        GameManager.Instance.PutBack();
        Assert.Equal(left, room.Mind.LessonLeft, 0.1);
        Assert.True(room.Node.Get<Director>()!.IsPlaying);
    }

    [Fact]
    public void A_scene_that_is_repeated_keeps_its_pace_until_the_lesson_ends()
    {
        foreach (var scene in DB.TimelineInfoTable.All) (scene.IsLoop, scene.ActID) = (1, 132);       // much shorter than any lesson
        Bodies.Begin();
        var room = First(FunctionType.Teaching);
        while (room.Mind!.LessonLeft == 0) school.Pass(1 / 8f);
        var director = room.Node.Get<Director>()!;
        var student = (BaseRole)room.PointHandler.GetAllRoleData(BuildingPointType.roomStudent)[0];
        var person = ((Component)student.Body!).Node.Get<Person>()!;
        float quarter = director.Timeline!.Duration / 4;
        for (int round = 0; round < 3; round++)
            foreach (string clip in (string[])["MRZ1", "MRZ2"])
            {
                school.Pass(quarter);
                Assert.Equal(clip, person.Clip);
                school.Pass(quarter);
            }
        Assert.True(director.IsPlaying);
        while (room.Mind.LessonLeft > 0) school.Pass(1 / 8f);
        Assert.False(director.IsPlaying);
    }

    [Fact]
    public void Masters_rest_as_fast_as_their_house_says()
    {
        school.Pass(1);
        var master = People.Masters[0];
        master.HP = 1;
        master.ChangeAI(Hub);
        int each = (int)People.Settlement.Computer(CountType.Rest, master.House, null, null);
        school.Pass(25.5);
        Assert.Equal(1 + 25 * each, master.HP);
    }

    [Theory]
    [InlineData(90, 50)]
    [InlineData(50, 90)]
    public void The_fresher_master_is_called(int first, int second)
    {
        var (one, other) = (People.Masters[0], People.Masters[1]);
        one.RoleInfo.Curriculum = other.RoleInfo.Curriculum = ClassType.Weapon;       // none knows the course of the first hall better
        var hall = First(FunctionType.Teaching);
        while (!one.Targets.Contains(hall) && !other.Targets.Contains(hall))
        {
            (one.HP, other.HP) = (first, second);
            school.Pass(1 / 8f);
        }
        Assert.Equal(first > second, one.Targets.Contains(hall));
    }
}
