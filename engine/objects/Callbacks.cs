namespace Engine;

/// <summary>Gives the components their turns, in the order in which they woke.</summary>
public sealed class Callbacks
{
    readonly List<Component> starting = [], all = [];
    readonly List<(Component Component, IFrame Callback)> frames = [];
    readonly List<(Component Component, IFixedStep Callback)> steps = [];
    bool forgotten;

    internal void Add(Component component)
    {
        starting.Add(component);
        all.Add(component);
        if (component is IFrame frame) frames.Add((component, frame));
        if (component is IFixedStep step) steps.Add((component, step));
    }

    internal void Forget() => forgotten = true;

    internal void FixedStep()
    {
        Start();
        for (int i = 0, count = steps.Count; i < count; i++)        // who wakes during the pass begins with the next one
        {
            var (component, callback) = steps[i];
            if (!component.TakesTurns) continue;
            try { callback.FixedStep(); }
            catch (Exception e) { App.Log.Failure($"{component.GetType().Name}.FixedStep on '{component.Node}'", e); }
        }
    }

    internal void Frame()
    {
        Start();
        for (int i = 0, count = frames.Count; i < count; i++)
        {
            var (component, callback) = frames[i];
            if (!component.TakesTurns) continue;
            try { callback.Frame(); }
            catch (Exception e) { App.Log.Failure($"{component.GetType().Name}.Frame on '{component.Node}'", e); }
        }
    }

    internal void Focus(bool here)
    {
        for (int i = 0, count = all.Count; i < count; i++)
        {
            if (all[i] is IFocus listener && all[i].IsLive) all[i].Guard(listener.Focus, here);
        }
    }

    /// <summary>A component hidden before its start keeps its place in the queue until it is shown again.</summary>
    void Start()
    {
        int waiting = 0;
        for (int i = 0; i < starting.Count; i++)                    // a start may wake others, which start now too
        {
            starting[i].StartOnce();
            if (starting[i].AwaitsStart) starting[waiting++] = starting[i];
        }
        starting.RemoveRange(waiting, starting.Count - waiting);
    }

    /// <summary>At the end of a frame, when nobody walks the lists.</summary>
    internal void Sweep()
    {
        if (!forgotten) return;
        forgotten = false;
        all.RemoveAll(c => c.IsRemoved);
        starting.RemoveAll(c => c.IsRemoved);
        frames.RemoveAll(f => f.Component.IsRemoved);
        steps.RemoveAll(s => s.Component.IsRemoved);
    }
}
