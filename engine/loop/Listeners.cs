namespace Engine;

/// <summary>Tells an event's listeners. One that fails is named in the log, and the others hear of it all the same.</summary>
static class Listeners
{
    public static void Tell<T>(this Action<T>? listeners, T news)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(news); }
            catch (Exception e) { Blame(listener, e); }
        }
    }

    public static void Tell<T>(this Action<T, T>? listeners, T before, T now)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(before, now); }
            catch (Exception e) { Blame(listener, e); }
        }
    }

    public static void Tell(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception e) { Blame(listener, e); }
        }
    }

    static void Blame(Delegate listener, Exception error) =>
        App.Log.Failure($"{listener.Method.DeclaringType}.{listener.Method.Name}", error);
}
