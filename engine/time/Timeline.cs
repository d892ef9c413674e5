using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// A scene that several people, or the camera, play together: who does what, and when. The README in content/timelines tells
/// how to write one.
/// </summary>
public sealed class Timeline
{
    /// <summary>From this time on somebody plays a clip, and is on the way from here to the place of the next key.</summary>
    internal readonly record struct Key(float Time, string? Clip, Vector2? Place, float? Yaw);

    public sealed class Track(string name)
    {
        internal readonly List<Key> Keys = [];
        public string Name { get; } = name;
    }

    readonly List<Track> tracks = [];

    public IReadOnlyList<Track> Tracks => tracks;

    /// <summary>Seconds up to the last key of all.</summary>
    public float Duration { get; private set; }

    /// <summary>Nothing if there is none, or none that can be read; the log says so once.</summary>
    public static Timeline? Find(string name)
    {
        var known = App.Single<Dictionary<string, Timeline?>>();
        if (known.TryGetValue(name, out var timeline)) return timeline;
        string file = Path.Combine(App.Surroundings.ContentFolder, "timelines", name + ".txt");
        try { timeline = new(File.ReadLines(file)); }
        catch (Exception e) when (e is IOException or FormatException) { App.Log.Warning($"The timeline '{name}' cannot be read: {e.Message}"); }
        return known[name] = timeline;
    }

    Timeline(IEnumerable<string> lines)
    {
        int first = 0;                                // of the tracks to which the keys below belong
        bool named = false;
        foreach (string line in lines)
        {
            var words = line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            bool names = !IsNumber(words[0]);
            if (names && !named) first = tracks.Count;
            named = names;
            if (names) tracks.AddRange(words.SelectMany(Names).Select(name => new Track(name)));
            else if (first == tracks.Count) throw new FormatException($"'{line}' stands above the first track");
            else Add(first, Read(words));
        }
    }

    void Add(int first, Key key)
    {
        Duration = MathF.Max(Duration, key.Time);
        for (int i = first; i < tracks.Count; i++) tracks[i].Keys.Add(key);
    }

    static Key Read(string[] words)
    {
        string? clip = words.Length > 1 && !IsNumber(words[1]) ? words[1] : null;
        float[] numbers = [.. words.Skip(clip == null ? 1 : 2).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
        float time = float.Parse(words[0], CultureInfo.InvariantCulture);
        return numbers switch
        {
            [] => new(time, clip, null, null),
            [var yaw] => new(time, clip, null, yaw),
            [var x, var z] => new(time, clip, new(x, z), null),
            [var x, var z, var yaw] => new(time, clip, new(x, z), yaw),
            _ => throw new FormatException($"'{string.Join(' ', words)}' has too many numbers"),
        };
    }

    /// <summary>"student_1..3" is three names.</summary>
    static IEnumerable<string> Names(string word)
    {
        int dots = word.IndexOf(".."), start = word.LastIndexOf('_') + 1;
        if (dots < 0) return [word];
        int from = int.Parse(word[start..dots]), to = int.Parse(word[(dots + 2)..]);
        return Enumerable.Range(from, to - from + 1).Select(number => word[..start] + number);
    }

    static bool IsNumber(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out _);
}
