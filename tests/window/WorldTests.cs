using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;

namespace Tests.Window;

[Collection("window")]
public sealed class WorldTests : IDisposable
{
    // Leaves and petals are never twice the same.
    public WorldTests() => WorldPicture.LeftOut = WorldPicture.Parts.Wind | WorldPicture.Parts.Sparks;

    public void Dispose() => WorldPicture.LeftOut = WorldPicture.Parts.None;

    static void Garden(App app)
    {
        new Node("Earth").Add<Earth>();
        for (int i = 0; i < 12; i++) Put("plum", 10 + i % 4 * 7, 12 + i / 4 * 7);
        new Node("Camera") { Position = new(20, 60, -40), Angles = new(45, 0, 0) }.Add<Camera>();
    }

    static Node Put(string model, float x, float z)
    {
        var node = new Node(model) { Position = new(x, 0, z) };
        node.Add(new Model(model));
        return node;
    }

    static Node Cover(string name, float width, Colour colour)
    {
        var node = new Node(name, App.Interface.Canvases[2]);
        var image = node.Add<Image>();
        image.Sprite = "white";
        image.Tint = colour;
        image.Box.Size = new(width, width == 200 ? 200 : 1920);
        return node;
    }

    [Fact]
    public void A_mended_picture_is_the_same_as_one_painted_anew()
    {
        using var player = new Player(Garden);
        player.Frames(20);
        var empty = player.Pixels();

        var hall = Put("hall", 14, 20);
        player.Frames(2);
        hall.Position = new(24, 0, 18);
        player.Frames(20);
        var built = player.Pixels();
        App.World.Season = "summer";                  // and back: everything is painted anew
        player.Until(() => Different(player.Pixels(), built) > .05, "summer");
        App.World.Season = "spring";
        player.Until(() => Different(player.Pixels(), built) < .001, "the same picture");

        hall.Remove();
        player.Frames(20);
        Assert.True(Different(built, empty) > .02);
        Assert.InRange(Different(player.Pixels(), empty), 0, .001);
    }

    [Fact]
    public void A_world_may_come_into_sight_at_any_moment_of_being_mended()
    {
        using var player = new Player(Garden);
        player.Frames(20);
        for (int moment = 0; moment < 20; moment++)
        {
            Put("hall", 10 + moment, 20);
            player.Frames(moment);
            App.World.Reveal();
            player.Frames(1);
        }
    }

    [Fact]
    public void While_the_camera_glides_the_kept_picture_shows_what_a_new_one_would()
    {
        using var player = new Player(Garden);
        Put("hall", 14, 20);
        player.Frames(20);
        var before = player.Pixels();
        App.World.Camera!.Node.Position += new Vector3(.7f, 0, .6f);
        player.Frames(1);
        var bent = player.Pixels();
        player.Frames(20);
        var anew = player.Pixels();
        Assert.True(Different(before, anew) > .15);
        Assert.InRange(Different(bent, anew), 0, .04);
    }

    [Fact]
    public void A_gliding_camera_sees_everything_in_its_place()
    {
        using var player = new Player(Garden);
        Put("hall", 14, 20);
        player.Frames(60);
        for (int moment = 7; moment < 12; moment++)           // its picture is as old as it gets, or new
        {
            for (int i = 0; i < moment; i++)
            {
                App.World.Camera!.Node.Position += new Vector3(.1f, 0, moment % 2 == 0 ? .08f : -.08f);
                player.Frames(1);
            }
            var gliding = player.Pixels();
            player.Frames(20);
            Assert.InRange(Different(gliding, player.Pixels()), 0, .04);
        }
    }

    [Fact]
    public void A_camera_that_hurries_ahead_of_the_picture_sees_the_land_all_the_same()
    {
        using var player = new Player(Garden);
        player.Frames(60);
        App.World.Camera!.Node.Position += new Vector3(12, 0, 16);
        player.Frames(1);
        var ahead = player.Pixels();
        player.Frames(20);
        Assert.InRange(Different(ahead, player.Pixels()), 0, .1);
    }

    /// <summary>No machine could paint all that goes by in the time that this one asks for.</summary>
    [Fact]
    public void A_flight_goes_no_faster_than_its_picture()
    {
        using var player = new Player(Garden);
        for (int i = 0; i < 15; i++) Put("hall", 4 + i % 5 * 10, i / 5 * 20);
        player.Frames(60);
        var camera = App.World.Camera!;
        var goal = camera.Node.Position + new Vector3(24, 0, 32);
        var flight = App.Tweens.Move(camera.Node, goal, .15f);
        flight.Curve = Ease.InOutQuad;
        flight.Pace = () => camera.Pace;
        camera.Goal = goal;
        var seen = new List<(Vector3 From, double[] Pieces)>();
        while (!flight.IsOver)
        {
            player.Frames(1);
            seen.Add((camera.Node.Position, Pieces()));
        }
        camera.Goal = null;
        Assert.InRange(seen.Average(moment =>
        {
            camera.Node.Position = moment.From;
            player.Frames(20);
            return moment.Pieces.Zip(Pieces()).Count(p => Math.Abs(p.First - p.Second) > 24) / (double)moment.Pieces.Length;
        }), 0, .075);

        // How bright the middle of the window is, in squares so large that smooth and rough edges look the same.
        double[] Pieces()
        {
            const int width = 540, side = 6;
            var pixels = player.Pixels();
            return [.. from y in Enumerable.Range(45, 70) from x in Enumerable.Range(25, 40)
                select Enumerable.Range(0, side * side).Select(i => pixels[(y * side + i / side) * width + x * side + i % side])
                    .Average(p => p.R + p.G + p.B)];
        }
    }

    /// <summary>A shade, a page that leaves narrow strips of it, and a stain that wanders over one of them and goes again.</summary>
    [Theory]
    [InlineData(100, false, 12)]
    [InlineData(200, false, 4)]
    [InlineData(200, true, 0)]
    public void The_less_one_sees_of_the_world_the_rarer_it_is_drawn(byte dark, bool page, int drawn)
    {
        using var player = new Player(Garden);
        Put("hall", 14, 20).Get<Model>()!.Moves = true;               // or the world would be no more than a copy
        Cover("shade", 1080, new(0, 0, 0, dark));
        if (page) Cover("page", 1060, new(250, 240, 220));
        player.Frames(20);
        var before = player.Pixels();

        int count = 0;
        for (int i = 0; i < 12; i++)
        {
            player.Frames(1);
            if (WorldPicture.Calls > 1) count++;      // one lays the screens over it
        }
        Assert.Equal(drawn, count);

        var stain = Cover("stain", 200, new(200, 0, 0, 128));
        for (int i = 0; i < 5; i++)
        {
            stain.Position = new(-540 + 30 * i, 300 - 90 * i, 0);
            player.Frames(1);
        }
        Assert.True(Different(player.Pixels(), before) > .001);
        stain.Remove();
        player.Frames(5);
        Assert.InRange(Different(player.Pixels(), before), 0, .0001);
    }

    /// <summary>They are a picture then, and where nothing stirs behind its half-clear parts these are already mixed with the world.</summary>
    [Fact]
    public void Screens_that_have_settled_look_as_if_they_were_drawn_anew()
    {
        using var player = new Player(Garden);
        App.Time.Scale = 0;                           // some pieces move
        var pieces = App.Templates.Make("screens/pieces", App.Interface.Canvases[1]);
        player.Frames(60);
        Compare();
        pieces.Remove();
        var glass = Cover("glass", 900, new(90, 20, 40, 100));
        Cover("page", 200, new(250, 240, 220));       // nobody is drawn behind it, but whoever looks out is
        for (int i = 0; i < 400; i++) new Node("pupil") { Position = new(10 + i % 20, 0, 10 + i / 20) }.Add(new Person("pupil-1"));
        player.Frames(60);
        Compare();
        var hall = Put("hall", 14, 20);
        hall.Get<Model>()!.Moves = true;
        foreach (float x in new[] { 14, 17, 30 })
        {
            hall.Position = new(x, 0, 20);
            player.Frames(1);
            Compare();
        }
        hall.Get<Model>()!.Moves = false;             // it becomes part of the resting world
        player.Frames(60);
        Compare();
        hall.Remove();
        player.Frames(60);
        Compare();
        glass.Active = false;                         // and comes back when the view is another
        player.Frames(5);
        App.World.Camera!.Node.Position += 9 * Vector3.UnitX;
        player.Frames(60);
        glass.Active = true;
        player.Frames(5);
        Compare();

        void Compare()
        {
            var settled = player.Pixels();
            var clear = Cover("clear", 1080, default);        // nobody sees it, but all below it is drawn anew
            player.Frames(1);
            Assert.InRange(Different(player.Pixels(), settled), 0, .0001);
            clear.Remove();
            player.Frames(30);
        }
    }

    [Fact]
    public void What_is_missing_is_named_once_and_the_rest_is_drawn()
    {
        using var player = new Player(app =>
        {
            Garden(app);
            Put("palace", 20, 20);
            new Node("ghost") { Position = new(20, 0, 20) }.Add(new Person("ghost"));
            var dancer = new Node("dancer") { Position = new(21, 0, 20) }.Add(new Person());
            dancer.Play("Dance");
            dancer.Node.Add(new Particles("magic"));
        });
        WorldPicture.LeftOut = default;
        player.Frames(5);
        Complaints.Expect(
            "There is no model 'palace'.", "There is no body 'ghost'.", "Nobody knows the clip 'Dance'.", "There is no effect 'magic'.");
    }

    [Fact]
    public void A_school_with_broken_files_is_still_drawn()
    {
        string content = Directory.CreateTempSubdirectory("content").FullName, whole = new Surroundings().ContentFolder;
        foreach (string file in Directory.GetFiles(whole, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(content, Path.GetRelativePath(whole, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        File.AppendAllText(Path.Combine(content, "models", "palette.txt"), "\nmauve nearly red\n");
        File.AppendAllText(Path.Combine(content, "models", "looks.txt"), "\ntall-stranger master 1x2\n");
        File.WriteAllText(Path.Combine(content, "models", "people.glb"), "nobody");
        File.WriteAllText(Path.Combine(content, "shaders", "particle.fs"), "sparkle!");
        File.Delete(Path.Combine(content, "sprites", "names.txt"));

        using (var player = new Player(Garden, surroundings: new() { ContentFolder = content }))
        {
            player.Frames(5);
            Complaints.Expect("names.txt", "palette.txt", "looks.txt", "people.glb", "particle.fs");
            Assert.True(player.Pixels().Distinct().Count() > 1000);
        }
        Directory.Delete(content, true);
    }

    [Fact]
    public void A_coin_that_lies_still_is_still_seen()
    {
        using var player = new Player(Garden);
        WorldPicture.LeftOut = WorldPicture.Parts.Wind;
        player.Frames(20);
        var coin = new Node("coin") { Position = new(20, 0, 15) };
        Assert.Equal(0, Copper());
        coin.Add(new Particles("drop-copper"));
        player.Frames(100);
        Assert.True(Copper() > 50);
        coin.Remove();
        player.Frames(20);
        Assert.Equal(0, Copper());

        int Copper()
        {
            const int around = 20;
            var at = App.World.Camera!.ToScreen(coin.WorldPosition)!.Value;
            var pixels = player.Pixels();
            int found = 0;
            for (int y = (int)at.Y - around; y < at.Y + around; y++)
                for (int x = (int)at.X - around; x < at.X + around; x++)
                    if (pixels[y * 540 + x] is var p && p.R > p.G + 20 && p.G > p.B + 20) found++;
            return found;
        }
    }

    [Fact]
    public void Nobody_is_seen_where_he_stood_before_a_page_was_opened()
    {
        using var player = new Player(Garden);
        var person = new Node("person") { Position = new(20, 0, 15) };
        person.Add(new Person("beard"));
        player.Frames(20);
        var page = Cover("page", 1080, Colour.White);
        player.Frames(20);
        var at = App.World.Camera!.ToScreen(person.WorldPosition)!.Value;
        person.Position = new(0, 0, 60);
        App.World.Camera.Node.Position += new Vector3(.1f, 0, 0);
        page.Remove();
        player.Frames(1);
        var first = Around();
        player.Frames(20);
        Assert.InRange(Different(first, Around()), 0, .02);

        Colour[] Around() => [.. player.Pixels().Chunk(540).Skip((int)at.Y - 15).Take(15).SelectMany(row => row.Skip((int)at.X - 7).Take(15))];
    }

    [Fact]
    public void A_season_comes_to_the_edges_no_sooner_than_to_the_middle()
    {
        using var player = new Player(Garden);
        player.Frames(30);
        var before = player.Pixels();
        App.World.Season = "winter";
        for (int i = 0; i < 60 && Change(200) < 20; i++) player.Frames(1);
        Assert.InRange(Change(200), 20, 40);
        Assert.InRange(Change(0), 10, 50);

        double Change(int row)                        // of the blue in grass: snow has more
        {
            var now = player.Pixels();
            return Enumerable.Range(row * 540 + 260, 20).Average(i => Math.Abs(now[i].B - before[i].B));
        }
    }

    [Fact]
    public void Every_effect_can_be_read()
    {
        using var player = new Player(app =>
        {
            Garden(app);
            foreach (string file in Directory.GetFiles(Path.Combine(App.Surroundings.ContentFolder, "effects"), "*.txt"))
                new Node("effect").Add(new Particles(Path.GetFileNameWithoutExtension(file)));
        });
        WorldPicture.LeftOut = default;
        player.Frames(5);
    }

    /// <summary>The share of pixels that differ visibly.</summary>
    static double Different(Colour[] a, Colour[] b) => a.Zip(b).Count(p =>
        Math.Abs(p.First.R - p.Second.R) + Math.Abs(p.First.G - p.Second.G) + Math.Abs(p.First.B - p.Second.B) > 24) / (double)a.Length;
}
