using System.Text;

namespace Game.Data;

/// <summary>What was found of the player's progress. The player should hear of the last three.</summary>
public enum Found
{
    Nothing,
    Progress,
    /// <summary>A newer game wrote it, and this one does not know all of it.</summary>
    NewerProgress,
    /// <summary>The newest file was damaged, so this is the state before it: a second or so is missing.</summary>
    OlderProgress,
    /// <summary>No file could be read. They are kept under other names.</summary>
    OnlyDamage,
}

/// <summary>The game has begun anew, and now the player's progress is there: on a disk that was late, say. Another start finds it.</summary>
public sealed class LateProgress(string folder)
    : IOException($"There is progress in {folder} that was not there when the game began: please start it again.");

/// <summary>
/// The player's progress on disk. At every moment there is one complete file at least: a new state is written whole beside the old
/// one before it takes its place, and the old one stays as a backup.
/// </summary>
/// <param name="create">Makes a new file.</param>
public sealed class SaveFile(string folder, Func<string, FileStream> create) : IDisposable
{
    sealed record State(UserData Progress, bool IsNewer, string Text);

    // What the system says when somebody else holds a file: Windows, Linux, macOS. When there is no room: Windows, all others. And when the
    // player has used up their share of it: Windows, Linux, macOS.
    const int SharingViolation = unchecked((int)0x80070020), WouldBlock = 11, WouldBlockOnMac = 35;
    const int DiskFull = unchecked((int)0x80070070), NoSpace = 28;
    const int OverQuota = unchecked((int)0x8007050F), QuotaOnLinux = 122, QuotaOnMac = 69;

    readonly string current = Path.Combine(folder, "user.json");
    readonly string next = Path.Combine(folder, "user.new.json");
    readonly string backup = Path.Combine(folder, "user.backup.json");

    FileStream? hold;
    Task writing = Task.CompletedTask;
    UserData? waiting;
    State? loaded;
    string? toKeep;
    string? other;                                    // where it is kept; a second game that shares the folder all the same gets no copy each second
    byte[]? known;                                    // how the current file ends, if it is sound: only then may it take the backup's place
    bool foundNothing;                                // then what comes to light before the first save is the player's, on a disk that was late

    /// <summary>Why the newest state is not on disk, or null when it is or is on its way.</summary>
    public Exception? Trouble { get; private set; }

    /// <summary>Somebody has put other progress in the place of this game's. It is kept under another name.</summary>
    public bool HasKeptOther { get; set; }

    /// <summary>Then the player can help; otherwise the folder itself is the trouble.</summary>
    public static bool IsDiskFull(Exception trouble) =>
        trouble is IOException { HResult: DiskFull or NoSpace or OverQuota or QuotaOnLinux or QuotaOnMac };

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

    /// <summary>An earlier state is still on its way to the disk: another one would only take its place.</summary>
    public bool IsWriting => !writing.IsCompleted;

    /// <summary>Returns when everything is on disk. Call it before the program ends.</summary>
    public void Finish() => writing.Wait();

    void WriteWaiting()
    {
        try
        {
            Write(SaveText.Write(Interlocked.Exchange(ref waiting, null)!));
            Trouble = null;
        }
        catch (Exception error)                       // the disk's, or a record that cannot be written: the next state may do better
        {
            Trouble = error;
        }
    }

    void Write(string text)
    {
        if (foundNothing && File.Exists(current)) throw new LateProgress(folder);
        Directory.CreateDirectory(folder);
        if (toKeep != null)
        {
            WriteNext(toKeep);
            Move(next, FreeName(current, "kept"));
        }
        toKeep = null;
        WriteNext(text);
        PutInPlace(text);
    }

    /// <summary>What lies there is not written over: it may be a link to somebody else's file.</summary>
    void WriteNext(string text)
    {
        File.Delete(next);
        using var file = create(next);
        using (var writer = new StreamWriter(file, new UTF8Encoding(true), leaveOpen: true)) writer.Write(text);
        file.Flush(flushToDisk: true);
    }

    void PutInPlace(string text)
    {
        if (known == null) SetAside(current);
        else if (File.Exists(current))
        {
            bool isOther = !IsKnown();
            HasKeptOther |= isOther && other == null;
            Move(current, isOther ? other ??= FreeName(current, "kept") : backup);
        }
        Move(next, current);
        (known, foundNothing) = (EndOf(text), false);
    }

    /// <summary>A player may bring back an old copy while the game is open, and another computer may share the folder.</summary>
    bool IsKnown()
    {
        using var file = File.OpenRead(current);
        var end = new byte[known!.Length];
        file.Position = Math.Max(0, file.Length - end.Length);
        return file.ReadAtLeast(end, end.Length, throwOnEndOfStream: false) == end.Length && end.AsSpan().SequenceEqual(known);
    }

    /// <summary>The sum over all before it is there.</summary>
    static byte[] EndOf(string text) => Encoding.UTF8.GetBytes(text[^Math.Min(text.Length, SaveText.SumLength)..]);

    /// <summary>
    /// Fails with an IOException or UnauthorizedAccessException when there is progress that this game is not let at: to go on would
    /// put a new school in its place.
    /// </summary>
    public Found Load(out UserData? progress)
    {
        loaded = Read(next);                          // the program may have ended before this came into place
        var last = Read(current);
        known = last == null ? null : EndOf(last.Text);
        if (loaded != null) TryToPutInPlace(loaded.Text);
        loaded ??= last;
        progress = loaded?.Progress;
        if (loaded != null) return loaded.IsNewer ? Found.NewerProgress : Found.Progress;

        bool isDamaged = SetAside(current);
        loaded = Read(backup);
        progress = loaded?.Progress;
        if (loaded != null) return Found.OlderProgress;
        if (SetAside(backup) || isDamaged) return Found.OnlyDamage;
        foundNothing = true;
        return Found.Nothing;
    }

    /// <summary>A folder in which nothing can be changed keeps nobody from playing: the next save will tell.</summary>
    void TryToPutInPlace(string text)
    {
        try { PutInPlace(text); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Trouble = error; }
    }

    /// <summary>Before anything else is saved, what was loaded gets a copy: this game leaves out what it does not know.</summary>
    public void KeepCopy() => toKeep = loaded?.Text;

    static State? Read(string path) =>
        TextOf(path) is { } text && SaveText.Read(text, out bool isNewer) is { } progress ? new(progress, isNewer, text) : null;

    /// <summary>Nothing only where there is no file: File.Exists would say the same of one that this game is not let at.</summary>
    static string? TextOf(string path)
    {
        try { return Patiently(() => Directory.Exists(path) ? null : File.ReadAllText(path)); }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException) { return null; }
    }

    static void Move(string from, string to) => Patiently(() =>
    {
        File.Move(from, to, overwrite: true);
        return true;
    });

    /// <summary>Whoever looks through new files, for viruses or for a backup, soon lets go of them.</summary>
    static T Patiently<T>(Func<T> act)
    {
        for (int tries = 1; ; tries++)
        {
            try { return act(); }
            catch (Exception error) when (tries < 10 && error is (IOException or UnauthorizedAccessException)
                and not (FileNotFoundException or DirectoryNotFoundException))
            {
                Thread.Sleep(100);
            }
        }
    }

    /// <summary>Keeps a damaged file under another name. False if there is none.</summary>
    static bool SetAside(string path)
    {
        if (!File.Exists(path)) return false;
        Move(path, FreeName(path, "damaged"));
        return true;
    }

    static string FreeName(string path, string what)
    {
        for (int number = 1; ; number++)
        {
            string name = Path.ChangeExtension(path, $"{what}{number}.json");
            if (!File.Exists(name)) return name;
        }
    }
}
