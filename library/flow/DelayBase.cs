using System.Collections;

namespace Kembrel;

/// <summary>
/// Does something a while after its node began, was shown or was hidden. What has been set going goes on even if the node is hidden
/// meanwhile, and begins anew each time.
/// </summary>
public abstract class DelayBase : BetterBehavior
{
    public enum TriggerOn { OnInit, OnActive, OnClose }

    public TriggerOn triggerOn { get; set; } = TriggerOn.OnActive;

    /// <summary>Seconds of the game's time.</summary>
    public float delaySec { get; set; } = 1;

    protected abstract IEnumerator DoDelayEvent();
}

public abstract class DelayBase<T> : DelayBase where T : DelayBase<T>
{
    public static string TagOnInit { get; } = $"{typeof(T).Name}:{TriggerOn.OnInit}";
    public static string TagOnActive { get; } = $"{typeof(T).Name}:{TriggerOn.OnActive}";
    public static string TagOnClose { get; } = $"{typeof(T).Name}:{TriggerOn.OnClose}";

    protected override void OnInit() => Trigger(TriggerOn.OnInit, TagOnInit);

    protected override void OnSetActive(bool active)
    {
        if (active) Trigger(TriggerOn.OnActive, TagOnActive);
        else Trigger(TriggerOn.OnClose, TagOnClose);
    }

    void Trigger(TriggerOn now, string tag)
    {
        if (triggerOn == now) DoDelayEvent().Go(tag).Delay(OndrelSecond.New.Start(delaySec));
    }
}
