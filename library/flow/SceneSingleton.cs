using Engine;

namespace Kembrel;

/// <summary>The one component of its type while its scene lasts. A second one is a mistake, and says so.</summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>
{
    sealed class Place { public T? Taken; }

    public static T? Inst
    {
        get => App.Single<Place>().Taken is { Node.Exists: true } live ? live : null;
        set => App.Single<Place>().Taken = value;
    }

    protected override void OnWake()
    {
        if (Inst is { } known && known != this)
            throw new InvalidOperationException(
                $"The scene singleton of type {typeof(T).Name} is already exist. Some release error may not exist.");
        Inst = (T)this;
        Log.Info($"scene singleton set {this}\nof type {GetType()}");
    }

    protected override void OnRemove()
    {
        if (App.Single<Place>().Taken != this) return;
        Log.Info($"scene singleton destroyed {this}\nof type {GetType()}");
        Inst = null;
    }
}
