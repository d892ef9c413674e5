using System.Text;
using Google.Protobuf;

namespace Game.Data;

/// <summary>What was found of the player's progress. The player should hear of the last two.</summary>
public enum Found
{
    Nothing,
    Progress,
    /// <summary>The newest file was damaged, so this is the state before it: a second or so is missing.</summary>
    OlderProgress,
    /// <summary>No file could be read. They are kept under other names.</summary>
    OnlyDamage,
}

/// <summary>
/// The player's progress on disk. At every moment there is one complete file at least: a new state is written whole beside the old
/// one before it takes its place, and the old one stays as a backup.
/// </summary>
public sealed class SaveFile(string folder) : IDisposable
{
    // What the system says when somebody else holds a file: Windows, Linux, macOS.
    const int SharingViolation = unchecked((int)0x80070020), WouldBlock = 11, WouldBlockOnMac = 35;

    readonly string current = Path.Combine(folder, "user.json");
    readonly string next = Path.Combine(folder, "user.new.json");
    readonly string backup = Path.Combine(folder, "user.backup.json");

    FileStream? hold;
    Task writing = Task.CompletedTask;
    UserData? waiting;

    /// <summary>Why the newest state is not on disk, or null when it is or is on its way.</summary>
    public Exception? Trouble { get; private set; }

    /// <summary>
    /// Takes the folder for this game alone, until it ends in whatever way. False while another has it: to load or save then would
    /// harm the other's progress.
    /// </summary>
    public bool Open()
    {
        try
        {
            Directory.CreateDirectory(folder);
            hold ??= new(Path.Combine(folder, "user.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (IOException error) when (error.HResult is SharingViolation or WouldBlock or WouldBlockOnMac)
        {
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return true;                              // nobody has it; the disk is full, say, which the first save will tell
        }
    }

    public void Dispose()
    {
        hold?.Dispose();
        hold = null;
    }

    /// <summary>
    /// Notes the progress of this moment. It is written beside the game, which need not wait for the disk; a state that has yet to be
    /// written is replaced.
    /// </summary>
    public void Save(UserData progress)
    {
        if (Interlocked.Exchange(ref waiting, progress.Clone()) == null)
            writing = writing.ContinueWith(_ => WriteWaiting(), TaskScheduler.Default);
    }

    /// <summary>Returns when everything is on disk. Call it before the program ends.</summary>
    public void Finish() => writing.Wait();

    void WriteWaiting()
    {
        string text = JsonFormatter.Default.Format(Interlocked.Exchange(ref waiting, null));
        try
        {
            Write(text);
            Trouble = null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Trouble = error;
        }
    }

    void Write(string text)
    {
        Directory.CreateDirectory(folder);
        using (var file = new FileStream(next, FileMode.Create, FileAccess.Write))
        {
            using (var writer = new StreamWriter(file, new UTF8Encoding(true), leaveOpen: true)) writer.Write(text);
            file.Flush(flushToDisk: true);
        }
        PutInPlace();
    }

    void PutInPlace()
    {
        if (File.Exists(current)) File.Move(current, backup, overwrite: true);
        File.Move(next, current);
    }

    public Found Load(out UserData? progress)
    {
        // The program may have ended between the last byte of a state and its coming into place.
        if (Read(next) != null) PutInPlace();

        progress = Read(current);
        if (progress != null) return Found.Progress;
        bool damaged = SetAside(current);
        progress = Read(backup);
        if (progress != null) return Found.OlderProgress;
        damaged |= SetAside(backup);
        return damaged ? Found.OnlyDamage : Found.Nothing;
    }

    static UserData? Read(string path)
    {
        if (!File.Exists(path)) return null;
        try
        {
            var progress = JsonParser.Default.Parse<UserData>(File.ReadAllText(path));
            return progress.ShareData is { } player && progress.SceneMap.ContainsKey(player.Scene) ? progress : null;
        }
        catch (Exception)                             // whatever the disk or the parser dislikes about it
        {
            return null;
        }
    }

    static bool SetAside(string path)
    {
        if (!File.Exists(path)) return false;
        int number = 1;
        string aside;
        do aside = Path.ChangeExtension(path, $"damaged{number++}.json");
        while (File.Exists(aside));
        File.Move(path, aside);
        return true;
    }
}
