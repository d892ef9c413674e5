namespace Engine;

/// <summary>
/// Whoever fails is named in the log, and the others have their turn all the same: managers, the parts of a reward, those who listen to
/// news. So an act that tells of itself on the way is always done whole: nobody pays for something and doesn't get it.
/// </summary>
public static class Guard
{
    public static void Each<T>(T[] managers, Action<T> turn) where T : notnull
    {
        foreach (var manager in managers) Call(manager, turn);
    }

    public static void Call<T>(T manager, Action<T> turn) where T : notnull
    {
        try { turn(manager); }
        catch (Exception e) { App.Log.Failure(manager.GetType().Name, e); }
    }

    // ---- an event's listeners ----

    public static void Tell(this Action? listeners) => listeners.TellEach(0, static (hear, _) => hear());

    public static void Tell<T>(this Action<T>? listeners, T news) => listeners.TellEach(news, static (hear, news) => hear(news));

    public static void Tell<T, U>(this Action<T, U>? listeners, T first, U second) =>
        listeners.TellEach((first, second), static (hear, news) => hear(news.first, news.second));

    public static void Tell<T, U, V>(this Action<T, U, V>? listeners, T first, U second, V third) =>
        listeners.TellEach((first, second, third), static (hear, news) => hear(news.first, news.second, news.third));

    /// <summary>The same for listeners of a kind of their own.</summary>
    public static void TellEach<TListener, TNews>(this TListener? listeners, TNews news, Action<TListener, TNews> tell)
        where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { tell(listener, news); }
            catch (Exception e) { App.Log.Failure($"{listener.Method.DeclaringType}.{listener.Method.Name}", e); }
        }
    }
}
