using System.Numerics;
using Engine;
using Game.Data;
using Game.World;

namespace Tests.Game.World.View;

/// <summary>The player's finger on the ground of the first school.</summary>
public class ViewTests : IDisposable
{
    readonly FirstSchool school = new();

    public ViewTests()
    {
        Camera.Node.Yaw = 45;
        Camera.Node.GetBelow<Engine.Render.Camera>()!.Node.Active = true;
        Camera.Node.Position = new(30, 0, 30);
        TouchMgr.Instance.Init();
    }

    static CameraController Camera => CameraController.Instance;

    public void Dispose() => school.Dispose();

    static Vector3 GroundAt(Vector2 pixels) => App.World.Camera!.Through(pixels).AtHeight(0)!.Value;

    void Touch(Vector2 at, bool down = true, float wheel = 0, double seconds = 1 / 32.0)
    {
        App.Pointer.Report(at, down, wheel);
        school.Pass(seconds);
    }

    [Fact]
    public void The_ground_stays_under_the_finger_while_it_pans_and_zooms()
    {
        var from = App.Screen.Size * new Vector2(0.3f, 0.4f);
        var grabbed = GroundAt(from);
        Touch(from);
        for (int i = 1; i <= 8; i++)
        {
            var now = from + i * App.Screen.Size * new Vector2(0.03f, -0.02f);
            Touch(now);
            if (i > 1) Near(grabbed, GroundAt(now));
        }
        Touch(from, down: false);

        grabbed = GroundAt(from);
        Touch(from, down: false, wheel: 2);
        for (int i = 0; i < 20; i++)
        {
            Touch(from, down: false);
            Near(grabbed, GroundAt(from));
        }
        Assert.Equal(50, App.World.Camera!.Node.WorldPosition.Y, 1);

        static void Near(Vector3 expected, Vector3 actual) => Assert.InRange(Vector3.Distance(expected, actual), 0, 0.01f);
    }

    [Fact]
    public void Any_number_of_turns_of_the_wheel_back_and_forth_ends_at_the_same_height()
    {
        var at = App.Screen.Size / 2;
        for (int i = 0; i < 100; i++)
        {
            for (int k = 0; k < 3; k++) App.Pointer.Report(at, false, i % 2 == 0 ? 1 : -1);           // within one frame
            Touch(at, down: false, seconds: i % 7 / 32.0);
        }
        school.Pass(2);
        Assert.Equal(60, App.World.Camera!.Node.WorldPosition.Y, 0.02f);
    }

    [Theory]
    [InlineData(540, 960)]
    [InlineData(576, 576)]
    [InlineData(1920, 1080)]
    [InlineData(2560, 1080)]
    public void Nobody_sees_where_the_country_ends(int width, int height)
    {
        App.Screen.Size = new(width, height);
        new Node("Landscape").Add<Landscape>();
        foreach (float zoom in (float[])[-1000, 1000])
        {
            Camera.MoveOnPinch(zoom, App.Screen.Size / 2);
            school.Pass(2);
            foreach (var way in (Vector3[])[new(-500, 0, -500), new(500, 0, -500), new(-500, 0, 500), new(500, 0, 500)])
            {
                Camera.MoveTo(way);
                foreach (var corner in (Vector2[])[new(0, 0), new(1, 0), new(0, 1), new(1, 1)])
                {
                    var seen = GroundAt(corner * App.Screen.Size);
                    Assert.Equal(0, App.World.Earth!.Country.Distance(seen.X, seen.Z));
                }
            }
        }
    }

    [Fact]
    public void A_tapped_building_has_the_view_until_its_sheet_is_closed()
    {
        var room = school.Build(BuildingType.PhysicalClassRoom, 24, 8, 4);
        Camera.Node.Position = new(24, 0, 12);
        var at = App.World.Camera!.ToScreen(room.Node.WorldPosition)!.Value;
        Touch(at);
        Touch(at, down: false, seconds: 1);
        Assert.InRange(Vector2.Distance(App.Screen.Size * new Vector2(0.5f, 0.4f), App.World.Camera.ToScreen(room.Node.WorldPosition)!.Value), 0, 1);

        var before = Camera.GetPos();
        Camera.MoveTo(new(10, 0, 10));
        Assert.Equal(before, Camera.GetPos());
        for (int i = 0; i < 3; i++)                   // others, while the view is still on its way
        {
            Camera.OpenBuildLvUpView(room);
            school.Pass(0.3);
            Camera.CameraReturn();
            school.Pass(0.2);
        }
        school.Pass(1);
        Camera.MoveTo(new(20, 0, 20));
        Assert.Equal((new Vector3(20, 0, 20), 60), (Camera.GetPos(), App.World.Camera.Node.WorldPosition.Y));
    }

    [Fact]
    public void Whoever_taps_a_house_before_the_view_has_come_down_is_as_near_as_others_afterwards()
    {
        var room = school.Build(BuildingType.PhysicalClassRoom, 24, 8, 4);
        Camera.ComeDown(3);
        school.Pass(1);
        Camera.ComeDown(0);
        school.Pass(0.1);
        Camera.OpenBuildLvUpView(room);
        school.Pass(1);
        Camera.CameraReturn();
        school.Pass(1);
        Assert.Equal(60, App.World.Camera!.Node.WorldPosition.Y);
    }

    [Fact]
    public void A_finger_that_drags_the_ground_ends_the_flight_over_it()
    {
        var from = App.Screen.Size / 2;
        Camera.FlyTo(new(12, 0, 12), 0.8f);
        Touch(from, down: false, seconds: 0.2);
        Touch(from);
        Touch(from + new Vector2(40, 0));
        var grabbed = GroundAt(from + new Vector2(40, 0));
        for (int i = 2; i <= 8; i++)
        {
            var now = from + new Vector2(40 * i, 0);
            Touch(now);
            Assert.InRange(Vector3.Distance(grabbed, GroundAt(now)), 0, 1);
        }
        Touch(from, down: false);
    }

    /// <summary>A house counts as a solid box, but one sees far into it and over its low walls.</summary>
    [Fact]
    public void A_coin_behind_a_house_is_picked_up_and_the_house_stays_shut()
    {
        _ = new Node("[PoolRoot]");
        var room = school.Build(BuildingType.PhysicalClassRoom, 24, 8, 4);
        Camera.Node.Position = new(24, 0, 12);
        var (house, eye) = (room.Node.WorldPosition, App.World.Camera!.Node.WorldPosition);
        var behind = house + 6.6f * Vector3.Normalize((house - eye) with { Y = 0 });
        MoneyMgr.Instance.ComputerEffect(100, Currency.Coin, behind, 0);
        var coins = User.Coin;
        var at = App.World.Camera.ToScreen(MoneyMgr.Instance.AsyncGetAllProfit().Single().pos)!.Value;
        Touch(at);
        Touch(at, down: false, seconds: 1);
        Assert.Equal(coins + 100, User.Coin);
    }

    /// <summary>Also by the ground under it, and when it hangs over another one, whose walls are nearer.</summary>
    [Fact]
    public void What_is_in_the_hand_can_be_taken_by_every_part_of_its_ground()
    {
        Vector2 other = school.Build(BuildingType.PhysicalClassRoom, 24, 12, 4).BuildingPos, way = new(4, -4);
        Camera.Node.Position = new(28, 0, 16);
        var room = FirstSchool.Take(BuildingType.ClassRoom_Quan, 0, 0);
        foreach (var part in (Vector3[])[new(-3.5f, 0, -3.5f), new(3.5f, 0, 3.5f), new(-3.5f, 0, 3.5f), new(0, 2, 0)])
        {
            room.InHand!.SetCell(other);
            school.Pass(1);
            var at = room.Node.WorldPosition + part;
            Vector2 from = App.World.Camera!.ToScreen(at)!.Value, to = App.World.Camera.ToScreen(at + new Vector3(way.X - 1, 0, way.Y - 1))!.Value;
            Touch(from);
            for (int i = 1; i <= 8; i++) Touch(Vector2.Lerp(from, to, i / 8f));
            Touch(to, down: false);
            Assert.Equal(other + way, room.BuildingPos);
        }
    }

    [Fact]
    public void The_garden_makes_room_for_a_building_and_grows_back()
    {
        App.World.Camera!.Node.Active = false;           // so the building stays where it is put
        var garden = new Node("Landscape");
        garden.Add<Landscape>();
        school.Pass(1);
        int Standing() => garden.Children.Count(piece => piece.Scale != default && piece.Position is { X: > 0 and < 8, Z: > 0 and < 8 });
        int all = Standing();
        Assert.InRange(all, 5, 100);

        var room = school.Build(BuildingType.PhysicalClassRoom, 0, 0);
        school.Pass(1);
        Assert.Equal(0, Standing());
        GameManager.Instance.Sell(room);
        school.Pass(1);
        Assert.Equal(all, Standing());
    }

    [Fact]
    public void An_effect_ends_when_its_time_is_over_but_not_for_the_next_one_that_shows_it()
    {
        _ = new Node("[PoolRoot]");
        var effects = EffectMgr.Instance;
        var ground = Ground.Open.Node;
        int ended = 0;
        var first = effects.ShowEffect("dust", ground, default, 1, () => ended++);
        school.Pass(0.5);
        effects.Recycle(first);
        var second = effects.ShowEffect("dust", ground, default, 1, () => ended++);
        Assert.Same(first, second);
        school.Pass(0.8);
        Assert.Equal((true, 0), (second.IsLive, ended));
        school.Pass(0.4);
        Assert.Equal((false, 1), (second.IsLive, ended));
    }
}
