using Engine;
using Game.Start;

namespace Tests.Game.Core;

public sealed class ObstacleTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("Spiele für%20alle").FullName;      // no address, though it looks like one
    readonly string content, saves;

    public ObstacleTests()
    {
        (content, saves) = (Path.Combine(folder, "content"), Path.Combine(folder, "saves"));
        string whole = new Surroundings().ContentFolder;
        foreach (string file in Directory.GetFiles(whole, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(content, Path.GetRelativePath(whole, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.CreateSymbolicLink(copy, file);
        }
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
    [InlineData("maps/PlumYard.txt", null, "the file maps/PlumYard.txt")]
    [InlineData("screens/MainUI.xml", "", "the file screens/MainUI.xml")]
    [InlineData("screens/BuildView.xml", "<screen><col>", "the file screens/BuildView.xml")]
    [InlineData("tables_En", "half", "the file tables_En")]
    [InlineData("fonts/Asap-SemiBold.ttf", "half", "a font")]
    public void The_player_reads_what_is_missing_or_damaged(string file, string? left, string words)
    {
        Assert.Null(Find());
        string path = Path.Combine(content, file);
        File.Delete(path);
        if (left != null) File.WriteAllText(path, left);
        Assert.StartsWith($"Nine Lanterns lacks {words}: please", Find());
        if (left == "half") Complaints.Expect("");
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
