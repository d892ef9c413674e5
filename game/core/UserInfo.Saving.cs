namespace Game.Core;

/// <summary>
/// The only one who reads or writes the progress on disk. In a school something changes in nearly every frame, so there it is written every
/// second, and nobody has to ask for it.
/// </summary>
public sealed partial class UserInfo
{
    static readonly Dictionary<Found, string> damages = new()
    {
        [Found.NewerProgress] = "Save_Newer", [Found.OlderProgress] = "Save_Older", [Found.OnlyDamage] = "Save_Lost",
    };

    const double Patience = 600;                      // seconds until the player hears again that nothing is saved

    readonly SaveFile file = new(App.Surroundings.SaveFolder, App.Surroundings.CreateFile);
    Task<(Found, UserData?)>? reading;
    Found found;
    bool unsaved;
    string? told;                                     // why the progress cannot be saved, as long as it is so
    double nextWrite, tellAgain;

    /// <summary>
    /// Begins to read the progress, so that it is there when the window has opened. False while another game plays with it: then
    /// nothing may be read or written.
    /// </summary>
    public bool Open()
    {
        if (!file.Open()) return false;
        reading ??= Task.Run(() => (file.Load(out var progress), progress));
        return true;
    }

    /// <summary>Waits until the progress is there. Fails with the disk's own words if it cannot be read.</summary>
    public void Await() => reading?.GetAwaiter().GetResult();

    /// <summary>For what changes while no school is open.</summary>
    public void Save() => unsaved = true;

    /// <summary>The very first lesson builds and hires. Whoever leaves in the middle begins it anew, so nothing of it may be written.</summary>
    public bool IsRehearsal { get; set; }

    /// <summary>The end of a frame, when a write may be due.</summary>
    public void EndFrame()
    {
        if (!(unsaved || IsInSchool) || App.Time.Real < nextWrite || file.IsWriting) return;
        nextWrite = App.Time.Real + 1;
        Write();
        TellOfTrouble();
    }

    /// <summary>The player leaves, perhaps for good: everything is on disk when this returns.</summary>
    public void Leave()
    {
        if (unsaved || IsInSchool) Write();           // in a school something has always changed since
        file.Finish();
    }

    /// <summary>The game ends, and another may open the progress.</summary>
    public void Close()
    {
        Leave();
        file.Dispose();
    }

    void Write()
    {
        if (IsRehearsal) return;
        Guard.Call(Dispatcher.Instance, static news => news.Dispatch(GameEventDefind.OnSave));        // whatever fails there, the rest is saved
        unsaved = false;
        file.Save(UserData);
        if (file.Trouble is { } trouble) App.Log.Failure("Saving", trouble);          // the next second tries again
    }

    /// <summary>False when there is none, and a new game begins.</summary>
    bool LoadData()
    {
        if (!Open()) throw new InvalidOperationException("Another game plays with this progress.");
        (found, var progress) = reading!.GetAwaiter().GetResult();
        if (progress == null) return false;
        var mending = new Mending(progress, DB, App.Surroundings.UtcNow);
        foreach (string slip in mending.Found) App.Log.Warning($"In the progress, {slip}.");
        if (found == Found.NewerProgress || mending.Found.Count > 0) file.KeepCopy();
        UserData = progress;
        if (ShareData.SchoolTime == 0) ShareData.SchoolTime = ShareData.Calendar = ShareData.LastLoginOutTicks;       // older games had none
        if (progress.SceneMap.Count == 0) BeginFirstSchool();
        return true;
    }

    /// <summary>
    /// What has happened to the progress, and that the disk is full or locked: in one message, as one may be why of the other. While it stays so
    /// only now and then: whoever has put the words away may have hours to lose.
    /// </summary>
    void TellOfTrouble()
    {
        if (!IsInSchool) return;
        var troubles = new List<string>();
        if (damages.TryGetValue(found, out string? damage)) troubles.Add(damage);
        if (file.HasKeptOther)
        {
            troubles.Add("Save_Other");
            file.HasKeptOther = false;
        }
        string? why = file.Trouble switch
        {
            null => null,
            LateProgress => "Save_Late",
            var trouble => SaveFile.IsDiskFull(trouble) ? "Save_Fails" : "Save_Denied",
        };
        if (why != null && (why != told || App.Time.Real > tellAgain))
        {
            troubles.Add(why);
            tellAgain = App.Time.Real + Patience;
        }
        found = Found.Progress;
        told = why;
        if (troubles.Count > 0) Tell?.Invoke(string.Join("\n\n", troubles.Select(key => Texts.Get(key))));
    }

    /// <summary>How the player hears of troubles with the progress. The words name its folder as {0}.</summary>
    public Action<string>? Tell { get; set; }
}
