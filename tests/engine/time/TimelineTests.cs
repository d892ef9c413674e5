using Engine;
using Engine.Render;

namespace Tests.Time;

public sealed class TimelineTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("timelines").FullName;
    readonly App app;
    int stops;

    public TimelineTests()
    {
        app = new(new() { ContentFolder = folder });
        Directory.CreateDirectory(Path.Combine(folder, "timelines"));
    }

    public void Dispose()
    {
        app.Dispose();
        Directory.Delete(folder, true);
    }

    Director Direct(string timeline)
    {
        File.WriteAllText(Path.Combine(folder, "timelines", "lesson.txt"), timeline);
        var director = new Node("stage").Add<Director>();
        director.Timeline = Timeline.Find("lesson");
        director.Stopped += () => stops++;
        return director;
    }

    static Person Enter(Director director, int track)
    {
        var node = new Node("somebody", director.Node);
        director.Bind(track, node);
        return node.Add<Person>();
    }

    [Fact]
    public void Everybody_plays_their_track_as_fast_as_asked_and_the_end_is_told_once()
    {
        var director = Direct("""
            student_1..2 guest     # who does the same
            0  Bow
            1  Punch
            master_1
            0  Walk 0 0
            2  Idle 4 0 180
            3
            """);
        Assert.Equal(["student_1", "student_2", "guest", "master_1"], director.Timeline!.Tracks.Select(t => t.Name));
        Person pupil = Enter(director, 1), master = Enter(director, 3);
        director.Speed = 0.5f;
        director.Play();
        Assert.Equal(("Bow", "Walk"), (pupil.Clip, master.Clip));
        app.Pass(2);
        Assert.Equal(("Punch", 2, 90), (pupil.Clip, master.Node.Position.X, master.Node.Yaw));
        app.Pass(2);
        Assert.Equal(("Idle", 4, 180), (master.Clip, master.Node.Position.X, master.Node.Yaw));
        Assert.Equal(0, stops);
        app.Pass(4);
        Assert.Equal((1, false), (stops, director.IsPlaying));
    }

    [Fact]
    public void Whoever_comes_in_the_middle_hears_only_what_is_said_now()
    {
        var director = Direct("""
            master
            0  Walk 0 0  says Good morning!
            2  Idle 4 0  says Like this!
            4  Bow
            6
            """);
        var (master, heard) = (Enter(director, 0), new List<string>());
        director.Said += said => heard.Add(said.Words);
        director.Play(from: 3);
        Assert.Equal(("Idle", 4), (master.Clip, master.Node.Position.X));
        Assert.Equal(["Like this!"], heard);
        app.Pass(3);
        Assert.False(director.IsPlaying);
    }

    [Fact]
    public void A_loop_goes_on_until_its_stage_is_hidden()
    {
        var director = Direct("guest\n0 Bow\n1 Nod\n2");
        var guest = Enter(director, 0);
        director.Loops = true;
        director.Play();
        app.Pass(4.5);
        Assert.Equal("Bow", guest.Clip);
        director.Node.Active = false;
        Assert.Equal((1, false), (stops, director.IsPlaying));
    }

    [Fact]
    public void Every_scene_of_the_game_can_be_read()
    {
        using var game = new App();
        foreach (string file in Directory.GetFiles(Path.Combine(App.Surroundings.ContentFolder, "timelines")))
            Assert.True(Timeline.Find(Path.GetFileNameWithoutExtension(file))?.Duration > 0, file);
    }

    [Theory]
    [InlineData("lesson", "0 Bow")]
    [InlineData("lesson", "guest\n0 Bow left")]
    [InlineData("nowhere", "guest\n0 Bow")]
    public void What_cannot_be_read_is_told_once_and_not_played(string name, string text)
    {
        var director = Direct(text);
        director.Timeline = Timeline.Find(name);
        _ = Timeline.Find(name);
        director.Play();
        Assert.False(director.IsPlaying);
        Complaints.Expect($"The timeline '{name}' cannot be read");
    }
}
