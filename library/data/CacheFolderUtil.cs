using Engine;

namespace Kembrel;

/// <summary>Log files beside the player's saves.</summary>
public static class CacheFolderUtil
{
    public static string CachePath => App.Surroundings.SaveFolder + Files.PathSeparator;

    /// <summary>Writes on at the end of a file, below a line that parts it from what was there. Whoever asks closes it.</summary>
    public static StreamWriter GetAppendSW(string path)
    {
        path = Path.Combine(CachePath, path);
        Directory.CreateDirectory(Files.GetDirName(path) ?? throw new InvalidOperationException($"'{path}' lies in no folder."));
        var writer = new StreamWriter(path, append: true);
        writer.WriteLine("----");
        return writer;
    }
}
