using System.Collections;
using System.Numerics;

namespace Kembrel;

/// <summary>Grows or shrinks to its size.</summary>
public sealed class MotionTweenScaleFrom : MotionObject<MotionTweenScaleFrom>
{
    Vector3? initScale;                               // unknown until it has started

    /// <summary>How many times its resting size it begins with.</summary>
    public float startScaleRate { get; set; } = 1;

    protected override void OnInit() => initScale = Node.Scale;

    protected override void OnSetActive(bool active)
    {
        if (initScale is { } rest) Node.Scale = rest * startScaleRate;
        base.OnSetActive(active);
    }

    protected override IEnumerator PlayAdmissionAnimation()
    {
        if (startScaleRate != 1) Play(Node.TweenScale(initScale!.Value, durationShow));
        yield return null;
    }
}
