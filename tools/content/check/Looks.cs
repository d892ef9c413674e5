using System.Text.Json;
using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    /// <summary>Every name under which the game knows a picture.</summary>
    static HashSet<string> Pictures(string folder) =>
        [.. Lines(folder, "pictures.txt").Concat(Lines(folder, "names.txt")).Select(words => words[1])]; // folder/picture ..., atlas name picture

    /// <summary>Whoever is seen in the yard.</summary>
    static HashSet<string> Figures(string folder) => [.. Lines(folder, "looks.txt").Select(words => words[0])];

    static IEnumerable<string[]> Lines(string folder, string file) =>
        File.ReadLines(Path.Combine(folder, file))
            .Where(line => line != "" && line[0] != '#')
            .Select(line => line.Split([' ', '/'], StringSplitOptions.RemoveEmptyEntries));

    /// <summary>The movements that people know.</summary>
    static HashSet<string> Clips(string model)
    {
        byte[] bytes = File.ReadAllBytes(model);
        using var json = JsonDocument.Parse(bytes.AsMemory(20, BitConverter.ToInt32(bytes, 12))); // the first part of a .glb
        var clips = json.RootElement.GetProperty("animations").EnumerateArray();
        return [.. clips.Select(clip => clip.GetProperty("name").GetString()!.Split(' ')[0])];
    }

    /// <summary>The places in a model, by who they are for, as its notes beside the model tell; none if there is no such model.</summary>
    Dictionary<string, int>? Places(string model)
    {
        string notes = Path.Combine(models, $"{model}.txt");
        if (!File.Exists(notes)) return null;
        return File.ReadLines(notes).Where(line => line.StartsWith("seat ")).CountBy(line => line.Split(' ')[1]).ToDictionary();
    }

    /// <summary>Everybody whom the levels of a building let in finds a place in its model.</summary>
    void Models(BuildingsInfo building, BuildUpgradeInfo[] levels)
    {
        Dictionary<string, int>? places = null;
        foreach (var level in levels)
        {
            if (level.FurnitureLevels != "") places = Places(level.FurnitureLevels);
            if (places == null)
            {
                Wrong(level, $"FurnitureLevels: there is no building \"{level.FurnitureLevels}\" among the models");
                return;
            }
            bool sleeps = building.BuildingType == BuildingType.Lounge;      // its guests are masters
            (string, int)[] guests = [("student", sleeps ? 0 : level.Num), ("master", level.MasterNum), ("queue", level.QueueNum)];
            foreach (var (who, wanted) in guests)
                Need(wanted <= places.GetValueOrDefault(who), level,
                    $"{wanted} places for \"{who}\", but its model has {places.GetValueOrDefault(who)}");
        }
    }
}
