namespace Kembrel;

/// <summary>Sums up by name what was measured within each frame, and remembers the last few hundred of them.</summary>
public sealed class FrameMonitor
{
    const int Kept = 300;

    readonly SortedDictionary<int, Dictionary<string, float>> frames = [];

    /// <summary>The latest frame with a value.</summary>
    public int maxId { get; private set; }
    public int Count => frames.Count;
    public Dictionary<string, float> current => T(maxId);

    public Dictionary<string, float> T(int id)
    {
        if (frames.TryGetValue(id, out var known)) return known;
        if (frames.Count == Kept) frames.Remove(frames.First().Key);
        return frames[id] = [];
    }

    /// <summary>Returns the new sum.</summary>
    public float Inc(int id, string key, float value)
    {
        var frame = T(id);
        maxId = Math.Max(maxId, id);
        return frame[key] = frame.GetValueOrDefault(key) + value;
    }
}
