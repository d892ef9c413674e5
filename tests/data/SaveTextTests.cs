using System.Runtime.CompilerServices;
using System.Text;
using Game.Data;

namespace Tests.Data;

public sealed class SaveTextTests
{
    internal static readonly string Folder = Path.Combine(Path.GetDirectoryName(ThisFile())!, "saves");
    static string ThisFile([CallerFilePath] string path = "") => path;

    /// <summary>Saves that the game has written in its time; each version leaves one here.</summary>
    public static TheoryData<string> Saves => [.. Directory.GetFiles(Folder, "*.json").Select(file => Path.GetFileName(file))];

    internal static UserData Open(string name)
    {
        var progress = SaveText.Read(File.ReadAllText(Path.Combine(Folder, name)), out bool isNewer);
        Assert.NotNull(progress);
        Assert.False(isNewer);
        return progress;
    }

    [Theory]
    [MemberData(nameof(Saves))]
    public void Every_save_of_the_past_opens_and_needs_no_mending(string name)
    {
        var progress = Open(name);
        Assert.Empty(new Mending(progress, ContentTests.Data, new(2026, 3, 2)).Found);
        var school = progress.SceneMap[progress.ShareData.Scene];
        Assert.Equal((1001, "Old Plum Yard 灯", 7), (school.Id, school.Name, school.BuildList.Count));
        Assert.Equal(progress, SaveText.Read(SaveText.Write(progress), out _));
    }

    [Fact]
    public void What_a_newer_game_adds_costs_nothing_else()
    {
        var progress = Open("two-schools.json");
        string text = SaveText.Write(progress);
        string newer = text[..text.IndexOf(", \"sum\"")]
            .Replace("\"lv\": 1,", "\"lv\": 1, \"mood\": { \"happy\": [ 1, 2 ] },")
            .Replace("BuildBuilding", "BuildPalace") + ", \"weather\": 3 }";
        progress.SceneMap[1001].MainTaskMap[0].CallEvent = default;
        Assert.Equal(progress, SaveText.Read(newer, out bool isNewer));
        Assert.True(isNewer);
    }

    [Fact]
    public void Any_changed_byte_is_noticed()
    {
        var progress = Open("first-school.json");
        byte[] file = Encoding.UTF8.GetBytes(SaveText.Write(progress));
        var random = new Random(3);
        for (int at = 0; at < file.Length; at++)
        {
            byte old = file[at];
            while (file[at] == old) file[at] = (byte)random.Next(256);
            // Only a slip in the name of the sum itself leaves the progress as it was.
            if (SaveText.Read(Encoding.UTF8.GetString(file), out _) is { } read) Assert.Equal(progress, read);
            file[at] = old;
        }
    }

    [Fact]
    public void Half_a_letter_in_a_name_is_left_out_and_the_rest_is_saved()
    {
        var progress = Open("first-school.json");
        progress.SceneMap[1001].Name = "Yard \ud83c";
        Assert.Equal("Yard \ufffd", SaveText.Read(SaveText.Write(progress), out _)!.SceneMap[1001].Name);
    }
}
