using Engine;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Tests.Game.Core;

public sealed class SavingTests : IDisposable
{
    readonly SmallGame game = new();

    public void Dispose() => game.Dispose();

    string InFolder(string name) => Path.Combine(game.Almanac.SaveFolder, name);

    /// <summary>The disk goes by its own clock, so this waits for it.</summary>
    static void WriteProgress()
    {
        User.Save();
        User.Leave();
    }

    string? Text(string? key) =>
        key == null ? null : string.Format(DB.LanguageTable.GetLangText(key), game.Almanac.SaveFolder);

    /// <summary>What the player reads, until he closes it.</summary>
    static string? Message =>
        UIMgr.Instance.GetOpenedView<ConfirmView>(UIDefined.ConfirmView)?.Node.FindDeep<DText>("msg").Words;

    [Theory]
    [InlineData("", null)]
    [InlineData("user.json", "Save_Older")]
    [InlineData("user.json user.backup.json", "Save_Lost")]
    public void The_player_hears_of_damaged_progress(string damaged, string? message)
    {
        WriteProgress();
        WriteProgress();                              // so that there is an older state
        game.Stop();
        foreach (string file in damaged.Split(' ', StringSplitOptions.RemoveEmptyEntries)) File.WriteAllText(InFolder(file), "{");
        game.Start();
        Assert.Equal(Text(message), Message);
    }

    [Fact]
    public void Progress_of_a_newer_game_goes_on_and_is_kept_in_a_copy()
    {
        User.Coin = 555;
        game.Stop();
        string text = File.ReadAllText(InFolder("user.json"));
        string newer = text[..text.IndexOf(", \"sum\"")] + ", \"weather\": { \"rain\": true } }";
        File.WriteAllText(InFolder("user.json"), newer);
        game.Start();
        User.Leave();                                 // which waits for the disk
        Assert.Equal((555, Text("Save_Newer")), ((int)User.Coin, Message));
        WriteProgress();
        Assert.Equal(newer, File.ReadAllText(InFolder("user.kept1.json")));
    }

    [Fact]
    public void The_player_hears_that_the_disk_is_full_and_is_reminded_of_it()
    {
        if (!File.Exists("/dev/full")) return;
        for (int time = 0; time < 2; time++)
        {
            WriteProgress();
            game.Almanac.IsDiskFull = true;
            WriteProgress();
            game.Pass(2);                             // the next save tells how the last one went
            Assert.Equal(Text("Save_Fails"), Message);
            UIMgr.Instance.CloseUIPage(UIDefined.ConfirmView);
            game.Pass(5);
            Assert.Null(Message);
            game.PassHours(0.2);
            WriteProgress();                          // waits for the disk, for which those minutes were a moment
            game.Pass(2);
            Assert.Equal(Text("Save_Fails"), Message);
            UIMgr.Instance.CloseUIPage(UIDefined.ConfirmView);
            game.Almanac.IsDiskFull = false;
            WriteProgress();
            game.Pass(2);
        }
        Complaints.Expect("No space left on device");
    }

    [Fact]
    public void Who_cannot_save_hears_of_it_before_the_first_lesson()
    {
        game.Stop();
        using var newcomer = new Playthrough(tables => tables.ReplaceAll(Playthrough.Lessons));
        newcomer.Stop();
        foreach (string file in Directory.GetFiles(newcomer.Almanac.SaveFolder)) File.Delete(file);
        Directory.CreateDirectory(Path.Combine(newcomer.Almanac.SaveFolder, "user.new.json"));       // where the game would write
        newcomer.Start();
        newcomer.Pass(1);
        Assert.Equal(string.Format(DB.LanguageTable.GetLangText("Save_Denied"), newcomer.Almanac.SaveFolder), Message);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.GuideView));
        UIMgr.Instance.CloseUIPage(UIDefined.ConfirmView);
        newcomer.Pass(1);
        Assert.True(UIMgr.Instance.IsOpen(UIDefined.GuideView));
        Complaints.Expect("Saving failed");
    }

    [Fact]
    public void Damaged_progress_on_a_disk_that_takes_no_more_is_told_in_one_message()
    {
        WriteProgress();
        WriteProgress();
        game.Stop();
        File.WriteAllText(InFolder("user.json"), "{");
        Directory.CreateDirectory(InFolder("user.new.json"));
        game.Start();
        Assert.Equal($"{Text("Save_Older")}\n\n{Text("Save_Denied")}", Message);
        game.Pass(2);                                 // it tries again
        Complaints.Expect("Saving failed");
    }

    [Fact]
    public void Whoever_puts_other_progress_in_place_hears_what_becomes_of_it()
    {
        WriteProgress();
        string older = File.ReadAllText(InFolder("user.json"));
        User.Coin = 555;
        WriteProgress();
        File.WriteAllText(InFolder("user.json"), older);
        game.Pass(2);
        WriteProgress();                              // which waits for the disk
        game.Pass(2);
        Assert.Equal(Text("Save_Other"), Message);

        game.Stop();
        foreach (string file in Directory.GetFiles(game.Almanac.SaveFolder)) File.Delete(file);
        Directory.CreateDirectory(InFolder("user.new.json"));
        game.Start();
        Assert.Equal(Text("Save_Denied"), Message);
        UIMgr.Instance.CloseUIPage(UIDefined.ConfirmView);
        Directory.Delete(InFolder("user.new.json"));
        File.WriteAllText(InFolder("user.json"), older);              // its disk was late
        WriteProgress();
        game.Pass(2);
        Assert.Equal(Text("Save_Late"), Message);
        Complaints.Expect("Saving failed: System.UnauthorizedAccessException");
        Complaints.Expect("Saving failed: Game.Data.LateProgress");
    }

    [Fact]
    public void Whoever_fails_to_note_something_keeps_nothing_else_from_being_saved()
    {
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnSave, () => throw new InvalidOperationException("I lost my pencil."));
        User.Coin = 555;
        game.Pass(2);
        User.Coin = 556;
        game.Pass(2);
        game.Stop();
        game.Start();
        Assert.Equal(556, User.Coin);
        Complaints.Expect("I lost my pencil.");
    }

    [Fact]
    public void A_second_game_waits_until_the_first_has_closed()
    {
        User.Coin = 555;
        game.Stop();
        using (var first = new SaveFile(game.Almanac.SaveFolder, game.Almanac.CreateFile))
        {
            Assert.True(first.Open());
            string before = File.ReadAllText(InFolder("user.json"));
            game.Start();
            game.Pass(5);
            Assert.Null(App.Scenes.FindNode("Launcher"));
            Assert.Equal(before, File.ReadAllText(InFolder("user.json")));
        }
        game.Pass(1.5);
        game.Load();
        Assert.Equal(555, User.Coin);
    }
}
