using Engine;

namespace Game.Core;

/// <summary>Whoever fails is named in the log, and the others have their turn all the same: managers, and the parts of a reward.</summary>
static class Guard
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
}
