/*
 * Helpers over dictionaries that look a key up once with TryGetValue and fall back to a default, a
 * computed value or, when counting, zero.
 */
namespace Kembrel;

public static class DictExtension
{
    /// <summary>
    /// A key stored with null gives null; defaultValue stands in only for a missing key.
    /// </summary>
    public static TValue? TryGet<TKey, TValue>(this IDictionary<TKey, TValue> map, TKey key, TValue? defaultValue = default) =>
        map.TryGetValue(key, out var value) ? value : defaultValue;

    /// <summary>What was found out once, even that there is nothing, is not asked again.</summary>
    public static TValue ReadCache<TKey, TValue>(this IDictionary<TKey, TValue> map, TKey key, Func<TKey, TValue> cbUpdateCache) =>
        map.TryGetValue(key, out var value) ? value : map[key] = cbUpdateCache(key);

    /// <summary>
    /// A missing key counts as 0, so the first call stores and returns 1.
    /// </summary>
    public static int Inc<TKey>(this IDictionary<TKey, int> map, TKey key, int incValue = 1) => map[key] = map.TryGet(key) + incValue;

    public static IDictionary<TKey, TValue> ForEachPairs<TKey, TValue>(this IDictionary<TKey, TValue> map, Action<TKey, TValue>? Func)
    {
        if (Func != null)
            foreach (var (key, value) in map) Func(key, value);
        return map;
    }

    /// <summary>
    /// Keys and values are shared, and the copy compares keys by the default comparer.
    /// </summary>
    public static Dictionary<TKey, TValue> Clone<TKey, TValue>(this IDictionary<TKey, TValue> map) where TKey : notnull => new(map);
}
