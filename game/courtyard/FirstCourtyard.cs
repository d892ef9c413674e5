using Engine;
using Engine.Render;
using Game.World;

namespace Game.Courtyard;

/// <summary>A school on an ordinary day: its ground, its scenery and its people. The buildings come with the player's progress.</summary>
public static class FirstCourtyard
{
    const int Pupils = 22, Size = 64;

    public static void Build()
    {
        var scene = new Node("Scene");
        new Node("Ground", scene).Add(new Game.World.Ground());
        new Node("Paths", scene) { Position = new(Size / 2, 0, Size / 2) }
            .Add(new PathGrid { Width = Size, Depth = Size, Obstacles = MapMgr.Obstacles });
        new CourtyardMap(scene).Read(Path.Combine(App.Surroundings.ContentFolder, "maps", "courtyard.txt"));

        var random = App.Surroundings.Random;
        for (int i = 0; i < Pupils; i++)
            new Node("Pupil", scene) { Position = new(16.5f + 3 * random.NextSingle(), 0, 1 + 0.6f * i) }
                .Add(new Pupil(Wardrobe.Pupil(random, i)));

        new Node("Air", scene).Add<Air>();
        var rig = new Node("Camera") { Position = new(18, 0, 14), Yaw = 45 }.Add<CameraRig>();
        new Node("Hand", scene).Add(new Hand(rig));
    }
}
