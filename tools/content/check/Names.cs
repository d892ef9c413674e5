using System.Text.RegularExpressions;
using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    /// <summary>
    /// What screens and code ask for by name is there. However code comes to a name, it stands there in quotes: it looks like
    /// "Event_Confirm", and is a text, a picture or a movement. Some are put together: $"Grade_Dialog_{number}".
    /// </summary>
    void Names()
    {
        var names = data.LanguageTable.All.Select(text => text.Index).ToHashSet();
        foreach (var (file, text) in Files("screens", "*.xml"))
            foreach (Match key in InScreen().Matches(text)) NeedName(names.Contains(key.Groups[1].Value), key, file);

        names.UnionWith(pictures);
        names.UnionWith(clips);
        string global = File.ReadAllText(Path.Combine(content, "tables", "Global.txt"));
        var given = Given().Matches(global).Select(line => line.Groups[1].Value).ToHashSet();
        foreach (var (file, text) in Files("../game", "*.cs"))
        {
            foreach (Match name in InCode().Matches(text)) NeedName(names.Contains(name.Groups[1].Value), name, file);
            foreach (Match start in BeginInCode().Matches(text))
                NeedName(names.Any(name => name.StartsWith(start.Groups[1].Value, StringComparison.Ordinal)), start, file);
            foreach (Match setting in Setting().Matches(text))
                NeedIn<Global>(given.Contains(setting.Groups[1].Value), $"{setting.Groups[1]} is not given, and {file} reads it");
        }
    }

    void NeedName(bool isThere, Match name, string file) =>
        NeedIn<Language>(isThere, $"there is no text, picture or movement {name.Groups[1]}, for which {file} asks");

    /// <summary>The content may also be checked alone.</summary>
    IEnumerable<(string File, string Text)> Files(string folder, string pattern)
    {
        folder = Path.Combine(content, folder);
        if (!Directory.Exists(folder)) return [];
        return Directory.GetFiles(folder, pattern, SearchOption.AllDirectories)
            .Where(file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .Select(file => (Path.GetFileName(file), File.ReadAllText(file)));
    }

    [GeneratedRegex("""[">]#([A-Z]\w*_\w+)["<]""")]
    private static partial Regex InScreen();

    // Nodes are named in the same way.
    [GeneratedRegex("""(?<!Node\(|Find\()"([A-Z]\w*_\w+)["]""")]
    private static partial Regex InCode();

    [GeneratedRegex("""\$"([A-Z]\w*_)\{""")]
    private static partial Regex BeginInCode();

    [GeneratedRegex(@"\bGlobalSetting\.(\w+)")]
    private static partial Regex Setting();

    [GeneratedRegex(@"^(\w+)\s*=", RegexOptions.Multiline)]
    private static partial Regex Given();
}
