namespace Engine;

/// <summary>Called once a frame while the component is live.</summary>
public interface IFrame { void Frame(); }

/// <summary>Called once each fixed step while the component is live.</summary>
public interface IFixedStep { void FixedStep(); }

/// <summary>Told when the player goes away from the school and comes back to it.</summary>
public interface IFocus { void Focus(bool here); }

/// <summary>
/// Behaviour or looks of a node. Its life: wake (once, when the node is first live), enable, start (once, before the
/// first step or frame), the frames, disable whenever the node is hidden, and remove (once, if it ever woke).
/// </summary>
public abstract class Component
{
    enum Stage { New, Awake, Started, Removed }

    Stage stage;

    public Node Node { get; internal set; } = null!;

    /// <summary>On a node that is live.</summary>
    public bool IsLive { get; private set; }

    /// <summary>Counts the times that the component went to rest; what belongs to an earlier life is over.</summary>
    internal int Lives { get; private set; }

    protected virtual void OnWake() { }
    protected virtual void OnEnable() { }
    protected virtual void OnStart() { }
    protected virtual void OnDisable() { }
    protected virtual void OnRemove() { }

    /// <summary>Runs the steps up to their first wait inside this call. They end when the component goes to rest.</summary>
    protected Routine Run(IEnumerator<Wait> steps) => App.Routines.Start(this, steps);

    /// <summary>Takes the component off its node, at once.</summary>
    public void Remove()
    {
        if (stage == Stage.Removed) return;
        bool woke = stage != Stage.New;
        stage = Stage.Removed;
        Settle();
        Node.Forget(this);
        App.Callbacks.Forget();
        if (woke) Guard(OnRemove);
    }

    internal void Settle()
    {
        if (stage == Stage.New && Node.IsLive)
        {
            stage = Stage.Awake;
            App.Callbacks.Add(this);
            Guard(OnWake);
        }
        bool live = Node.IsLive && stage != Stage.Removed;
        if (live == IsLive) return;
        IsLive = live;
        if (!live) Lives++;
        Guard(live ? OnEnable : OnDisable);
    }

    /// <summary>Called by the frame; the first start comes once, before any other callback of the frame.</summary>
    internal void StartOnce()
    {
        if (stage != Stage.Awake || !IsLive) return;
        stage = Stage.Started;
        Guard(OnStart);
    }

    internal bool AwaitsStart => stage == Stage.Awake;
    internal bool TakesTurns => IsLive && stage == Stage.Started;
    internal bool IsRemoved => stage == Stage.Removed;

    /// <summary>A component that fails must not take the game with it.</summary>
    internal void Guard(Action callback)
    {
        try { callback(); }
        catch (Exception e) { App.Log.Failure($"{GetType().Name}.{callback.Method.Name} on '{Node}'", e); }
    }

    internal void Guard<T>(Action<T> callback, T news)
    {
        try { callback(news); }
        catch (Exception e) { App.Log.Failure($"{GetType().Name}.{callback.Method.Name} on '{Node}'", e); }
    }
}
