using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tests.Game;

/// <summary>Calls inside the game go down: whoever adds a class need not know what is built on it.</summary>
public partial class FloorsTests
{
    static readonly string[] floors =
        ["Data", "Core", "Framework", "Traits", "World", "Characters", "Economy", "Systems", "UI", "Start"];

    static string ThisFile([CallerFilePath] string path = "") => path;

    [Fact]
    public void Nobody_names_a_floor_above()
    {
        string game = Path.GetFullPath("../../game", Path.GetDirectoryName(ThisFile())!);
        var slips = new List<string>();
        foreach (string floor in Directory.GetDirectories(game))
            foreach (string file in Directory.EnumerateFiles(floor, "*.cs", SearchOption.AllDirectories))
            {
                string name = Path.GetRelativePath(game, file);
                int here = Array.FindIndex(floors, known => known.Equals(Path.GetFileName(floor), StringComparison.OrdinalIgnoreCase));
                if (name.Contains("obj") || name.Contains("bin")) continue;
                int number = 0;
                foreach (string line in File.ReadLines(file))
                {
                    number++;
                    foreach (Match named in Floor.Matches(line))
                        if (Array.IndexOf(floors, named.Groups[1].Value + named.Groups[2].Value) > here) slips.Add($"{name}:{number}: {line.Trim()}");
                }
            }
        Assert.True(slips.Count == 0, string.Join('\n', slips));
    }

    /// <summary>Inside the game one need not even begin with its name: <c>Systems.AdMgr</c> will do.</summary>
    [GeneratedRegex(@"\bGame\.(\w+)|(?<![\w.])(\w+)\.[A-Z]")] private static partial Regex Floor { get; }
}
