namespace Game.Core;

/// <summary>
/// News of the open school that many may want to hear, by their kinds in <see cref="GameEventDefind"/>. Listeners hear them in the
/// order in which they came.
/// </summary>
public sealed class Dispatcher
{
    readonly Dictionary<object, Delegate[]> dic = [];

    public static Dispatcher Instance => School.Open.Part<Dispatcher>();

    public void AddEventListener(News key, Action handler) => Add(key, handler);
    public void AddEventListener<T>(News<T> key, Action<T> handler) => Add(key, handler);

    /// <summary>Takes back one registration; the same method of the same object counts as the same handler.</summary>
    public void RemoveEventListener(News key, Action handler) => Remove(key, handler);
    public void RemoveEventListener<T>(News<T> key, Action<T> handler) => Remove(key, handler);

    /// <summary>Who begins to listen during the round hears the next one; who stops hears nothing more.</summary>
    public void Dispatch(News key)
    {
        var round = Listeners(key);
        foreach (var handler in round)
            if (StillHears(key, round, handler)) ((Action)handler).Tell();
    }

    public void Dispatch<T>(News<T> key, T about)
    {
        var round = Listeners(key);
        foreach (var handler in round)
            if (StillHears(key, round, handler)) ((Action<T>)handler).Tell(about);
    }

    void Add(object key, Delegate handler) => dic[key] = [.. Listeners(key), handler];

    void Remove(object key, Delegate handler)
    {
        var listeners = Listeners(key);
        int index = Array.IndexOf(listeners, handler);
        if (index >= 0) dic[key] = [.. listeners[..index], .. listeners[(index + 1)..]];
    }

    bool StillHears(object key, Delegate[] round, Delegate handler) =>
        Listeners(key) == round || Array.IndexOf(Listeners(key), handler) >= 0;

    Delegate[] Listeners(object key) => dic.GetValueOrDefault(key, []);
}
