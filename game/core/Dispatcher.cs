using Engine;

namespace Game.Core;

/// <summary>
/// News that many may want to hear, by the names in <see cref="GameEventDefind"/>. Listeners hear it in the order in which
/// they came. One that fails ends the round, and the error reaches whoever told the news.
/// </summary>
public sealed class Dispatcher
{
    public delegate void OnActionHandler(object[]? param);

    readonly Dictionary<string, OnActionHandler[]> dic = [];

    public static Dispatcher Instance => App.Single<Dispatcher>();

    public void AddEventListener(string key, OnActionHandler handler) => dic[key] = [.. Listeners(key), handler];

    /// <summary>Takes back one registration; the same method of the same object counts as the same handler.</summary>
    public void RemoveEventListener(string key, OnActionHandler handler)
    {
        var listeners = Listeners(key);
        int index = Array.IndexOf(listeners, handler);
        if (index >= 0) dic[key] = [.. listeners[..index], .. listeners[(index + 1)..]];
    }

    /// <summary>Who begins to listen during the round hears the next one; who stops hears nothing more.</summary>
    public void Dispatch(string key, object[]? param = null)
    {
        var round = Listeners(key);
        foreach (var handler in round)
            if (Listeners(key) == round || Array.IndexOf(Listeners(key), handler) >= 0) handler(param);
    }

    OnActionHandler[] Listeners(string key) => dic.GetValueOrDefault(key, []);
}
