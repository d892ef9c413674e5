using Engine;
using Engine.Render;
using Game.World;

namespace Game.Courtyard;

/// <summary>A school on an ordinary day: its ground and its scenery. Buildings and people come when it is put up.</summary>
public static class FirstCourtyard
{
    const int Size = 64;

    public static void Build()
    {
        var scene = new Node("Scene");
        new Node("Ground", scene).Add(new Game.World.Ground());
        new Node("Paths", scene) { Position = new(Size / 2, 0, Size / 2) }
            .Add(new PathGrid { Width = Size, Depth = Size, Obstacles = MapMgr.Obstacles });
        new CourtyardMap(scene).Read(Path.Combine(App.Surroundings.ContentFolder, "maps", "courtyard.txt"));

        new Node("Air", scene).Add<Air>();
        var rig = new Node("Camera") { Position = new(18, 0, 14), Yaw = 45 }.Add<CameraRig>();
        new Node("Hand", scene).Add(new Hand(rig));
    }
}
