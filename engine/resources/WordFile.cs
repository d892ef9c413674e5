namespace Engine.Resources;

/// <summary>Text files with a line of words for each thing. Lines that begin with # are notes.</summary>
public static class WordFile
{
    /// <summary>What cannot be read is named in the log; the rest counts.</summary>
    public static void Read(string file, Action<string[]> take)
    {
        try
        {
            foreach (string line in File.ReadLines(file))
                if (line != "" && line[0] != '#') Take(line);
        }
        catch (IOException e) { App.Log.Error($"{Path.GetFileName(file)} cannot be read: {e.Message}"); }

        void Take(string line)
        {
            try { take(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)); }
            catch (Exception e) { App.Log.Error($"{Path.GetFileName(file)}, '{line}': {e.Message}"); }
        }
    }
}
