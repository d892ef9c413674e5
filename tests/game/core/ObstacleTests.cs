using Engine;
using Game.Start;

namespace Tests.Game.Core;

public sealed class ObstacleTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("lanterns").FullName;
    readonly string content, saves;

    public ObstacleTests()
    {
        (content, saves) = (Path.Combine(folder, "content"), Path.Combine(folder, "saves"));
        string whole = new Surroundings().ContentFolder;
        foreach (string part in (string[])["fonts", "maps", "models", "screens", "shaders", "sprites"])
            Directory.CreateDirectory(Path.Combine(content, part));
        foreach (string file in (string[])["tables_En", "screens/theme.xml", "sprites/pictures.txt", "sprites/names.txt"])
            File.Copy(Path.Combine(whole, file), Path.Combine(content, file));
        foreach (string font in Directory.GetFiles(Path.Combine(whole, "fonts")))
            File.Copy(font, Path.Combine(content, "fonts", Path.GetFileName(font)));
    }

    public void Dispose() => Directory.Delete(folder, true);

    string? Find()
    {
        using var app = new App(new() { ContentFolder = content, SaveFolder = saves });
        User.Open();
        try { return Obstacle.Find(); }
        finally { User.Close(); }
    }

    [Theory]
    [InlineData("maps", "the folder maps")]
    [InlineData("tables_En", "the file tables_En")]
    [InlineData("fonts/Asap-SemiBold.ttf", "a font")]
    public void The_player_reads_what_is_missing(string part, string words)
    {
        Assert.Null(Find());
        string path = Path.Combine(content, part);
        if (Directory.Exists(path)) Directory.Delete(path);
        else File.WriteAllText(path, "");
        Assert.StartsWith($"Nine Lanterns lacks {words} in {content}: please", Find());
        if (File.Exists(path)) Complaints.Expect("");
    }

    [Fact]
    public void Progress_that_somebody_else_holds_is_left_alone()
    {
        Directory.CreateDirectory(saves);
        string file = Path.Combine(saves, "user.json");
        File.WriteAllText(file, "mine");
        using (File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.StartsWith("Your progress cannot be opened: please close", Find());
        Complaints.Expect("user.json");
        Assert.Equal("mine", File.ReadAllText(file));
    }
}
