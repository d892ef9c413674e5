using Engine;

namespace Kembrel;

/// <summary>Told once when it begins, and then of each time that it comes and goes: once for each, the first time included.</summary>
public abstract class BetterBehavior : Component
{
    bool started;

    public Node MyTransform => Node;

    protected virtual void OnInit() { }

    /// <summary>Whoever is hidden before the first start hears of that alone, even before <see cref="OnInit"/>.</summary>
    protected virtual void OnSetActive(bool active) { }

    protected sealed override void OnStart()
    {
        OnInit();
        OnSetActive(true);
        started = true;
    }

    protected sealed override void OnEnable()
    {
        if (started) OnSetActive(true);               // the first time is told by the start
    }

    protected sealed override void OnDisable() => OnSetActive(false);
}
