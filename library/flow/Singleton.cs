using Engine;

namespace Kembrel;

/// <summary>
/// The one component of its type in a running game. It makes itself a node when first asked for, and stays when scenes change.
/// </summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    sealed class Place { public T? Taken; }

    public static T? Inst
    {
        get => App.Single<Place>().Taken is { Node.Exists: true } live ? live : null;
        set => App.Single<Place>().Taken = value;
    }

    public static T LazyInst
    {
        get
        {
            if (Inst is { } known) return known;
            var type = typeof(T);
            bool ours = type.Namespace?.StartsWith(nameof(Kembrel), StringComparison.Ordinal) == true;
            var made = new Node(ours ? $"[S]Kembrel/{type.Name}" : $"[S]{type.FullName}").Add<T>();
            return Inst == made ? made : _SetInst(made);
        }
    }

    internal static T _SetInst(T component)
    {
        Inst = component;
        component.Node.Parent = null;                 // only roots outlast their scene
        App.Scenes.Keep(component.Node);
        Log.Info($"create singleton node of type {typeof(T)} \n{component}");
        return component;
    }

    protected override void OnWake()
    {
        var known = Inst;
        if (known == this) return;
        if (known == null)
        {
            _SetInst((T)this);
            return;
        }
        Log.Info($"The singleton of type {typeof(T)} is already exist :{known}. \nThis node {Node.Name} will be destroy immediately");
        if (known.Node == Node) Remove();
        else Node.Remove();
    }

    protected override void OnRemove()
    {
        if (App.Single<Place>().Taken != this) return;
        Log.Verbose($"Singleton destroyed {this} of type {GetType()}");
        Inst = null;
    }
}
