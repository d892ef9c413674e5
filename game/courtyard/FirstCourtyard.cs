using Engine;
using Engine.Render;

namespace Game.Courtyard;

/// <summary>The scene that greets the player: a small school on an ordinary day.</summary>
public static class FirstCourtyard
{
    const int Pupils = 22;

    public static void Build()
    {
        var school = new Node("School");
        new CourtyardMap(school).Read(Path.Combine(App.Surroundings.ContentFolder, "maps", "courtyard.txt"));
        new Node("Paths", school) { Position = new(32, 0, 32) }.Add(new PathGrid { Width = 96, Depth = 96, Obstacles = Building.Layer });
        new Node("Class", school) { Position = new(20, 0.06f, 20.5f) }.Add<Drill>();

        var open = school.Children.Select(node => node.Get<Building>()).OfType<Building>().Where(b => b.Plan.Seats.Count > 0).ToArray();
        var random = App.Surroundings.Random;
        for (int i = 0; i < Pupils; i++)
            new Node("Pupil", school) { Position = new(18.5f + 3 * random.NextSingle(), 0, -12 + i) }
                .Add(new Pupil(open, Wardrobe.Pupil(random, i)));

        new Node("Air", school).Add<Air>();
        new Node("Smoke", school.Find("incense-burner")) { Position = new(0, 1.2f, 0) }.Add(new Particles("incense"));
        new Node("Hand", school).Add<Hand>();

        new Node("Camera") { Position = new(17, 0, 17), Yaw = 45 }.Add<CameraRig>();
    }
}
