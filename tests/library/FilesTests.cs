using System.Text;
using Engine;
using Kembrel;

namespace Tests.Library;

public sealed class FilesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName + "/";

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void What_is_written_is_read_again_and_missing_folders_are_made()
    {
        string path = folder + "a/b/c/text.txt";
        Assert.Equal("", Files.ReadStringIfFileExist(path));
        Assert.Null(Files.ReadAllBytesIfFileExist(path));
        Files.WriteStringIntoFile("long before", path);
        Files.WriteStringIntoFile("", path);
        Assert.Equal([0xEF, 0xBB, 0xBF], Files.ReadAllBytesIfFileExist(path));
        Files.WriteStringIntoFile("九", path);
        Assert.Equal("九", Files.ReadStringIfFileExist(path, Encoding.Latin1));       // the mark counts more
        Assert.Equal(["text.txt"], Files.GetFilenamesAtDir(path));                      // nothing is left beside it
        Assert.Throws<ArgumentException>(() => Files.WriteStringIntoFile("", "bare"));
    }

    [Fact]
    public void Folders_are_named_by_their_last_stroke()
    {
        foreach (string name in (string[])["one.txt", "in/two.TXT", "in/deep/three.txt"]) Files.WriteBytesIntoFile([], folder + name);
        Assert.Equal(["one.txt"], Files.GetFilenamesAtDir(folder + "in"));
        Assert.Equal([Path.GetFullPath(folder + "in/two.TXT")], Files.GetFilePathesAtDir(folder + "in/"));
        Assert.Empty(Files.GetFilenamesAtDirOfExtention(folder + "in/", ".txt"));
        var found = new List<string>();
        Files.ForEachFile(folder, file => found.Add(file.Name));
        Assert.Equal(["one.txt", "two.TXT", "three.txt"], found);
        Files.ForEachFile(folder + "none/", null);
        Assert.False(Directory.Exists(folder + "none"));
    }

    [Fact]
    public void A_diary_goes_on_below_a_line()
    {
        using var app = new App(new() { SaveFolder = folder + "saves" });
        for (int i = 1; i <= 2; i++)
            using (var diary = CacheFolderUtil.GetAppendSW("diary/today.txt")) diary.WriteLine(i);
        Assert.Equal(["----", "1", "----", "2"], File.ReadAllLines(folder + "saves/diary/today.txt"));
    }

    [Fact]
    public void A_trigger_catches_up_once_a_call()
    {
        var every = new EveryUpdate(1);
        Assert.Equal([true, false, true, true, true, true, false], new[] { 0.5f, 0.5f, 0.25f, 3, 0, 0, 0 }.Map(every.Test));
        every.Reset();
        Assert.True(every.Test(0.1f));
    }
}
