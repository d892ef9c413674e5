using System.Numerics;
using Engine;
using Engine.Render;
using Kembrel;

namespace Tests.Library;

public sealed class DecorationTests : IDisposable
{
    const float Frame = 1 / 8f;

    readonly App app = new();
    readonly Node node = new("it", new("turned") { Yaw = 30 }) { Position = new(5, 0, 5) };

    public void Dispose() => app.Dispose();

    void Pass(float seconds) => app.Pass(seconds, Frame);

    [Fact]
    public void It_shakes_about_its_place_and_goes_back_there()
    {
        var shake = new ShakeBehaviourScript { duration = 0.5f, loop = 2 };
        node.Add(shake);
        for (int time = 0; time < 2; time++)
        {
            Pass(0.25f);
            Assert.Equal(new(5, 0, 5), node.Position);
            Pass(1);
            Assert.Equal(new(5.25f, 0, 5.25f), node.Position);
            node.Active = false;
            Assert.Equal(new(5, 0, 5), node.Position);
            node.Active = true;
        }
    }

    [Fact]
    public void A_door_that_closes_while_it_opens_is_shut()
    {
        var door = new DoorManager { Right = new("right") };          // and no other leaf
        node.Add(door);
        door.OpenDoor();
        Pass(1);
        Assert.Equal((true, 90), (door.isOpen, door.Right.Yaw));
        door.CloseDoor();
        door.OpenDoor();
        door.CloseDoor();
        Pass(1);
        Assert.Equal((false, 0), (door.isOpen, door.Right.Yaw));
    }

    [Fact]
    public void It_turns_by_a_hundred_degrees_a_second()
    {
        node.Add<Rotate>();
        Pass(1);
        Assert.Equal(100, node.Yaw, 0.01f);
    }

    [Theory]
    [InlineData(false, 0, -0.7071f, 0.7071f)]
    [InlineData(true, 0, -0.8f, 0.6f)]
    public void It_faces_the_camera(bool place, float x, float y, float z)
    {
        node.WorldPosition = default;
        new Node("eye") { Position = new(0, 8, -6), Angles = new(45, 0, 0) }.Add<Camera>();
        node.Add(new Billboard3D { UsePosition = place });
        Pass(Frame);
        Assert.Equal(0, (node.Forward - new Vector3(x, y, z)).Length(), 0.001f);
    }
}
