namespace Kembrel;

/// <summary>Part of the interface that makes an entrance. One without a motion gets the usual one.</summary>
public abstract class DPanel : BetterBehavior;

public abstract class DPanel<T> : DPanel where T : MotionObject
{
    public T? motion { get; set; }

    protected override void OnWake() => motion ??= CreateDefaultMotionComponents();

    public abstract T CreateDefaultMotionComponents();
}
