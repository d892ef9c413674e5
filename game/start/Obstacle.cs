using System.Xml;

namespace Game.Start;

/// <summary>What keeps the game from beginning.</summary>
public static class Obstacle
{
    static readonly string[] styles = ["body", "title", "strong"];       // one of each font

    /// <summary>What is missing and what the player can do, in a sentence that needs no table; nothing if the game can begin.</summary>
    /// <param name="furnish">Makes what draws the game, where there is a window.</param>
    public static string? Find(Action? furnish = null)
    {
        string content = App.Surroundings.ContentFolder;
        if (Files().FirstOrDefault(file => !IsWhole(Path.Combine(content, file))) is { } missing)
            return Lacks($"the file {missing}");
        if (Failure(TableManager.Instance.Init) != null) return Lacks("the file tables_En");
        if (Failure(() => Array.ForEach(styles, style => App.Interface.Theme.Style(style))) != null) return Lacks("a font");
        if (furnish != null && Failure(furnish) != null) return Lacks("a file");
        if (App.Screen.Misunderstood is { } shader)
            return $"Your graphics card does not understand {shader}: please install its newest driver, or the game again (your progress is safe).";
        if (Failure(User.Await) is not { } reason) return null;
        string remedy = reason is UnauthorizedAccessException ? "let the game read and write in" : "close whatever else uses";
        return $"Your progress cannot be opened: please {remedy} {App.Surroundings.SaveFolder}, and start again. ({reason.Message})";

        static string Lacks(string what) =>
            $"Nine Lanterns lacks {what}: please unpack the whole download, or install the game again (your progress is safe).";
    }

    /// <summary>Whatever the game reads as it stands. The build has listed it.</summary>
    static IEnumerable<string> Files()
    {
        using var list = new StreamReader(typeof(Obstacle).Assembly.GetManifestResourceStream("content")!);
        while (list.ReadLine() is { } file) yield return file.Replace('\\', '/');
    }

    /// <summary>A download that broke off leaves half a file. Half a screen would be a school without buttons.</summary>
    static bool IsWhole(string path)
    {
        if (new FileInfo(path) is not { Exists: true, Length: > 0 }) return false;
        if (!path.EndsWith(".xml")) return true;
        try
        {
            using var file = File.OpenRead(path);
            using var screen = XmlReader.Create(file);
            while (screen.Read()) { }
        }
        catch (Exception) { return false; }           // or nobody may read it
        return true;
    }

    static Exception? Failure(Action step)
    {
        try
        {
            step();
            return null;
        }
        catch (Exception error)                       // whatever it is, the game would end with it a moment later
        {
            App.Log.Error(error.Message);
            return error;
        }
    }
}
