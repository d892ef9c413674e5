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
    /// <param name="Holds">What they take into their hands, and what they put on; null: what they have.</param>
    internal readonly record struct Key(
        float Time, string? Clip, Vector2? Place, float? Yaw, string? Holds = null, string? Wears = null, string? Says = null,
        string? Shows = null, float Each = 0);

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
        for (int i = first; i < tracks.Count; i++) tracks[i].Keys.Add(key with { Time = key.Time + (i - first) * key.Each });
    }

    static Key Read(string[] words)
    {
        int next = 1;
        string? Word() => next < words.Length && !IsNumber(words[next]) ? words[next++] : null;
        float Number() => float.Parse(words[next++], CultureInfo.InvariantCulture);

        var key = new Key(float.Parse(words[0], CultureInfo.InvariantCulture), null, null, null);
        if (next < words.Length && !extras.Contains(words[next])) key = key with { Clip = Word() };
        int last = next;
        while (last < words.Length && !extras.Contains(words[last])) last++;
        key = (last - next) switch
        {
            0 => key,
            1 => key with { Yaw = Number() },
            2 => key with { Place = new(Number(), Number()) },
            3 => key with { Place = new(Number(), Number()), Yaw = Number() },
            _ => throw new FormatException($"'{string.Join(' ', words)}' has too many numbers"),
        };
        while (next < words.Length)
            key = words[next++] switch
            {
                "with" => key with { Holds = Thing() },
                "wears" => key with { Wears = Thing() },
                "shows" => key with { Shows = Thing() },
                "each" => key with { Each = Number() },
                "says" => key with { Says = string.Join(' ', words[next..(next = words.Length)]) },
                var word => throw new FormatException($"what is '{word}'?"),
            };
        return key;

        string Thing() => Word() is { } thing && thing != "nothing" ? thing : "";
    }

    /// <summary>What may stand behind the clip and the place.</summary>
    static readonly string[] extras = ["with", "wears", "shows", "each", "says"];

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
