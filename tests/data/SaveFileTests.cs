using System.Diagnostics;
using System.Numerics;
using System.Text.RegularExpressions;
using Game.Data;
using Google.Protobuf;
using Tests.Game;

namespace Tests.Data;

static class Progress
{
    /// <summary>A school large enough that writing it takes a while.</summary>
    public static UserData OfDay(int day)
    {
        var school = new SceneData { Id = 1001, Name = "Nine Lanterns", Coin = new BigInteger(1e30).ToByteString() };
        for (int i = 0; i < 1000; i++) school.BuildList.Add(new BuildingData { Id = i, Lv = 1, Pos = new() { X = i, Y = 2.5f } });
        return new() { ShareData = new() { Scene = 1001, GameTime = day }, SceneMap = { [1001] = school } };
    }
}

public sealed class SaveFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("lanterns").FullName;
    readonly Almanac machine = new();
    readonly SaveFile file;

    public SaveFileTests() => file = Open();

    /// <summary>As another game finds it.</summary>
    SaveFile Open() => new(folder, machine.CreateFile);

    public void Dispose() => Directory.Delete(folder, true);

    string InFolder(string name) => Path.Combine(folder, name);

    void SaveDays(params int[] days)
    {
        foreach (int day in days)
        {
            file.Save(Progress.OfDay(day));
            file.Finish();
        }
    }

    void Expect(Found found, int? day)
    {
        Assert.Equal(found, Open().Load(out var progress));
        Assert.Equal(day, progress?.ShareData.GameTime);
    }

    [Fact]
    public void Progress_comes_back_as_it_was()
    {
        Expect(Found.Nothing, null);
        var progress = Progress.OfDay(3);
        progress.ShareData.UnLockSystemStateMap[(int)UnlockSystemEnum.Mrzrole] = false;
        progress.SceneMap[1001].MainTaskMap.Add(new TaskMapData { Id = 5, Type = TaskType.MainTask, StartTime = long.MaxValue });
        file.Save(progress);
        file.Finish();
        Assert.Equal(Found.Progress, Open().Load(out var read));
        progress.Version = SaveText.Version;
        Assert.Equal(progress, read);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    [InlineData(-1)]
    public void A_cut_file_is_kept_and_the_state_before_it_goes_on(int length)
    {
        SaveDays(1, 2);
        using (var file = File.OpenWrite(InFolder("user.json"))) file.SetLength(length < 0 ? file.Length + length : length);
        Expect(Found.OlderProgress, 1);
        Assert.Single(Directory.GetFiles(folder, "*damaged*"));
        SaveDays(3);
        Expect(Found.Progress, 3);
    }

    [Fact]
    public void When_nothing_can_be_read_nothing_is_thrown_away()
    {
        SaveDays(1, 2);
        File.WriteAllText(InFolder("user.json"), "{ }");
        File.WriteAllText(InFolder("user.backup.json"), "rats");
        Expect(Found.OnlyDamage, null);
        Assert.Equal(["rats", "{ }"], Directory.GetFiles(folder, "*damaged*").Order().Select(File.ReadAllText));
    }

    [Fact]
    public void A_damaged_file_never_takes_the_place_of_the_good_one_before_it()
    {
        SaveDays(1, 2, 3);
        File.Copy(InFolder("user.json"), InFolder("user.new.json"));       // the game ended before it came into place
        File.WriteAllText(InFolder("user.json"), "rats");
        Expect(Found.Progress, 3);
        File.Delete(InFolder("user.json"));
        Expect(Found.OlderProgress, 2);
    }

    [Fact]
    public void Progress_that_the_game_is_not_let_at_is_never_taken_for_none()
    {
        SaveDays(1);
        File.Move(InFolder("user.json"), InFolder("elsewhere"));
        File.CreateSymbolicLink(InFolder("user.json"), "user.json");  // which leads nowhere: File.Exists says no
        Assert.Throws<IOException>(() => Open().Load(out _));
    }

    [Fact]
    public void Progress_on_a_disk_that_comes_late_is_left_alone()
    {
        SaveDays(1);
        File.Move(InFolder("user.json"), InFolder("elsewhere"));
        var game = Open();
        Assert.Equal(Found.Nothing, game.Load(out _));
        File.Move(InFolder("elsewhere"), InFolder("user.json"));
        game.Save(Progress.OfDay(0));
        game.Finish();
        Assert.IsType<LateProgress>(game.Trouble);
        Expect(Found.Progress, 1);
    }

    /// <summary>A player brings back an old copy while the game is open, and does so twice.</summary>
    [Fact]
    public void Progress_that_somebody_puts_in_place_of_the_games_own_is_kept()
    {
        SaveDays(1, 2);
        foreach (int day in new[] { 8, 9 })
        {
            File.WriteAllText(InFolder("user.json"), SaveText.Write(Progress.OfDay(day)));
            SaveDays(day + 10, day + 20);
        }
        Assert.True(file.HasKeptOther);
        Assert.Equal(["user.backup.json", "user.json", "user.kept1.json"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());
        Expect(Found.Progress, 29);
        File.Move(InFolder("user.kept1.json"), InFolder("user.json"), overwrite: true);
        Expect(Found.Progress, 9);
    }

    /// <summary>Those who look for viruses hold a new file for a moment, where files can be held.</summary>
    [Fact]
    public void A_file_that_is_held_for_a_moment_is_no_trouble()
    {
        SaveDays(1);
        Directory.CreateDirectory(InFolder("user.backup.json/held"));
        file.Save(Progress.OfDay(2));
        Thread.Sleep(150);
        Directory.Delete(InFolder("user.backup.json"), true);
        file.Finish();
        Assert.Null(file.Trouble);
        Expect(Found.Progress, 2);
    }

    [Fact]
    public void A_folder_in_which_nothing_can_be_moved_keeps_nobody_from_playing()
    {
        SaveDays(1, 2);
        File.Move(InFolder("user.json"), InFolder("user.new.json"));
        File.Move(InFolder("user.backup.json"), InFolder("user.json"));
        Directory.CreateDirectory(InFolder("user.backup.json/full"));
        Expect(Found.Progress, 2);
    }

    [Fact]
    public void A_file_that_cannot_be_moved_is_reported_and_moves_later()
    {
        SaveDays(1);
        Directory.CreateDirectory(InFolder("user.backup.json/full"));
        SaveDays(2);
        Assert.NotNull(file.Trouble);
        Directory.Delete(InFolder("user.backup.json"), true);
        SaveDays(3);
        Assert.Null(file.Trouble);
        Expect(Found.Progress, 3);
    }

    [Fact]
    public void Nobody_elses_file_is_written_over_because_a_link_leads_there()
    {
        SaveDays(1);
        File.WriteAllText(InFolder("letter"), "Dear aunt,");
        File.CreateSymbolicLink(InFolder("user.new.json"), "letter");
        SaveDays(2);
        Assert.Equal("Dear aunt,", File.ReadAllText(InFolder("letter")));
        Assert.Null(new FileInfo(InFolder("user.json")).LinkTarget);
        Expect(Found.Progress, 2);
    }

    [Fact]
    public void A_full_disk_leaves_the_last_state_and_is_reported()
    {
        if (!File.Exists("/dev/full")) return;
        SaveDays(1);
        Assert.Equal(Found.Progress, file.Load(out _));
        file.KeepCopy();
        machine.IsDiskFull = true;
        SaveDays(2, 2);
        Assert.IsType<IOException>(file.Trouble);
        Assert.Empty(Directory.GetFiles(folder, "*kept*"));           // not another beginning of a copy each second
        machine.IsDiskFull = false;
        Expect(Found.Progress, 1);

        SaveDays(3);
        Assert.Null(file.Trouble);
        Expect(Found.Progress, 3);
    }

    [Fact]
    public void A_game_killed_at_any_moment_goes_on_from_its_last_state()
    {
        var random = new Random(5);
        int safe = 0;
        for (int round = 0; round < 8; round++)
        {
            using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(SaverProcess).Assembly.Location, "save", folder])
            {
                RedirectStandardOutput = true,
            })!;
            safe = int.Parse(game.StandardOutput.ReadLine()!);
            Assert.False(file.Open());                // a second game keeps its hands off
            Thread.Sleep(random.Next(60));
            game.Kill();
            while (game.StandardOutput.ReadLine() is { } line) safe = int.Parse(line);
            game.WaitForExit();

            Assert.True(file.Open());
            Assert.Equal(Found.Progress, file.Load(out var progress));
            file.Dispose();
            Assert.InRange(progress!.ShareData.GameTime, safe, safe + 1);
        }
        Assert.True(safe > 8);
    }

    [Theory]
    [InlineData("0", "AA==")]
    [InlineData("-1", "/w==")]
    [InlineData("127", "fw==")]
    [InlineData("128", "gAA=")]
    [InlineData("-128", "gA==")]
    [InlineData("-129", "f/8=")]
    [InlineData("1000000", "QEIP")]
    public void Big_numbers_are_as_short_as_they_can_be(string number, string inFile)
    {
        var value = BigInteger.Parse(number);
        Assert.Equal(inFile, value.ToByteString().ToBase64());
        Assert.Equal(value, ByteString.FromBase64(inFile).ToBigInteger());
        Assert.Equal(BigInteger.Zero, ByteString.Empty.ToBigInteger());
    }

    [Fact]
    public void The_file_is_one_line_of_json()
    {
        var building = new BuildingData { Id = 3, BuildType = 5, Lv = 1, Rotate = 2, GroupId = 1, Pos = new() { X = 12, Y = 8 } };
        var progress = new UserData
        {
            ShareData = new() { Scene = 1001, FirstLoginTicks = 10, UnLockSystemStateMap = { [2] = false }, InsideObject4 = true },
            SceneMap = { [1001] = new() { BuildList = { building } } },
        };
        file.Save(progress);
        file.Finish();
        byte[] bytes = File.ReadAllBytes(InFolder("user.json"));
        Assert.Equal([0xEF, 0xBB, 0xBF], bytes[..3]);
        Assert.Equal(
            "{ \"shareData\": { \"scene\": 1001, \"firstLoginTicks\": \"10\", \"UnLockSystemStateMap\": { \"2\": false }, "
            + "\"InsideObject4\": true }, \"sceneMap\": { \"1001\": { \"buildList\": [ { \"id\": 3, \"buildType\": 5, \"lv\": 1, "
            + "\"rotate\": 2, \"groupId\": 1, \"Pos\": { \"x\": 12, \"y\": 8 } } ] } }, \"version\": 1, \"sum\": \"SUM\" }",
            Regex.Replace(File.ReadAllText(InFolder("user.json")), "[0-9a-f]{16}", "SUM"));
    }
}
