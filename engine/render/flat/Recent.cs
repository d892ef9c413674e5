namespace Engine.Render;

/// <summary>Keeps what was asked for lately. What nobody asks for while as many new things come is forgotten.</summary>
sealed class Recent<TKey, TValue>(int capacity) where TKey : notnull
{
    Dictionary<TKey, TValue> young = [], old = [];

    public bool TryGet(TKey key, out TValue value)
    {
        if (young.TryGetValue(key, out value!)) return true;
        if (!old.TryGetValue(key, out value!)) return false;
        Keep(key, value);
        return true;
    }

    public TValue Keep(TKey key, TValue value)
    {
        if (young.Count == capacity)
        {
            (young, old) = (old, young);
            young.Clear();
        }
        return young[key] = value;
    }
}
