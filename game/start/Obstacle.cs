namespace Game.Start;

/// <summary>What keeps the game from beginning.</summary>
public static class Obstacle
{
    static readonly string[] folders = ["fonts", "maps", "models", "screens", "shaders", "sprites"];
    static readonly string[] styles = ["body", "title", "strong"];       // one of each font

    /// <summary>What is missing and what the player can do, in a sentence that needs no table; nothing if the game can begin.</summary>
    /// <param name="furnish">Makes what draws the game, where there is a window.</param>
    public static string? Find(Action? furnish = null)
    {
        string content = App.Surroundings.ContentFolder;
        foreach (string folder in folders)
            if (!Directory.Exists(Path.Combine(content, folder))) return Lacks($"the folder {folder}");
        if (Failure(TableManager.Instance.Init) != null) return Lacks("the file tables_En");
        if (Failure(() => Array.ForEach(styles, style => App.Interface.Theme.Style(style))) != null) return Lacks("a font");
        if (furnish != null && Failure(furnish) != null) return Lacks("a file");
        if (App.Screen.Misunderstood is { } shader)
            return $"Your graphics card does not understand {shader}: please install its newest driver, or the game again (your progress is safe).";
        return Failure(User.Await) is { } reason
            ? $"Your progress cannot be opened: please close whatever else uses {App.Surroundings.SaveFolder}, and start again. "
                + $"({reason.Message})"
            : null;

        string Lacks(string what) => $"Nine Lanterns lacks {what} in {content}: please unpack the whole download, or install the game again "
            + "(your progress is safe).";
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
