namespace Kembrel;

/// <summary>Keeps what was put in last: a page of it at least, two at most. Reading keeps nothing any longer.</summary>
public sealed class CacheLru<T>(int pageSize)
{
    public int PageSize { get; } = pageSize;
    public Dictionary<string, T> Cache1 { get; private set; } = new(pageSize);

    /// <summary>The page before, once there is one.</summary>
    public Dictionary<string, T>? Cache2 { get; private set; }

    public T? Get(string key) =>
        Cache1.TryGetValue(key, out var value) || Cache2?.TryGetValue(key, out value) == true ? value : default;

    public T Set(string key, T value)
    {
        if (Cache1.Count >= PageSize && !Cache1.ContainsKey(key))
        {
            (Cache1, Cache2) = (Cache2 ?? new(PageSize), Cache1);
            Cache1.Clear();
        }
        return Cache1[key] = value;
    }

    public override string ToString()
    {
        using var text = SGen.New.Append("\ncache 1 :");
        foreach (string key in Cache1.Keys) text.Append(key).Append(' ');
        text.Append("\ncache 2 :");
        foreach (string key in Cache2?.Keys.AsEnumerable() ?? []) text.Append(key).Append(' ');
        return text.ToString();
    }
}
