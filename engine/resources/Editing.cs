namespace Engine.Resources;

/// <summary>
/// For those who lay out screens, in debug builds: tells at the start what is wrong with the files, and shows an edited
/// file in the running game as soon as it is saved.
/// </summary>
sealed class Editing
{
    const double Rest = 0.5;                          // seconds between two looks

    readonly string running = Path.Combine(App.Surroundings.ContentFolder, "screens");
    readonly string? source;
    DateTime seen = DateTime.UtcNow;
    double next;

    public Editing()
    {
        // The game runs on a copy; its makers edit the original, somewhere above.
        for (var above = Directory.GetParent(running)?.Parent?.Parent; above != null && source == null; above = above.Parent)
            if (Path.Combine(above.FullName, "content", "screens") is var folder && Directory.Exists(folder)) source = folder;
        Tell();
    }

    public void Frame()
    {
        if (source == null || App.Time.Real < next) return;
        next = App.Time.Real + Rest;
        var files = new DirectoryInfo(source).EnumerateFiles("*.xml", SearchOption.AllDirectories);
        var edited = files.Where(f => f.LastWriteTimeUtc > seen).ToList();
        if (edited.Count == 0) return;
        try
        {
            foreach (var file in edited)
            {
                string copy = Path.Combine(running, Path.GetRelativePath(source, file.FullName));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                file.CopyTo(copy, true);
            }
        }
        catch (IOException) { return; }               // still being written: the next look finds it
        seen = edited.Max(f => f.LastWriteTimeUtc);
        App.Templates.Renew();
        Tell();
    }

    static void Tell()
    {
        foreach (var problem in App.Templates.Check()) App.Log.Warning(problem.ToString());
    }
}
