using System.Collections;
using System.Numerics;

namespace Kembrel;

/// <summary>Slides in, and out again.</summary>
public class MotionTweenMoveOffsetFrom : MotionObject<MotionTweenMoveOffsetFrom>
{
    Vector3? initPosition;                            // unknown until it has started

    /// <summary>How far from its resting place it begins.</summary>
    public Vector3 startOffset { get; set; }

    protected override void OnInit() => initPosition = Node.Position;

    protected override void OnSetActive(bool active)
    {
        if (initPosition is { } rest) Node.Position = rest + startOffset;
        base.OnSetActive(active);
    }

    protected override IEnumerator PlayAdmissionAnimation()
    {
        if (!IsNothing(startOffset)) Play(Node.TweenMoveLocal(initPosition!.Value, durationShow));
        yield return null;
    }

    /// <summary>Slides out and is inactive from then on.</summary>
    [Btn(onlyWhenPlaying: true)]
    public void Hide() =>
        Play(Node.TweenMoveLocal((initPosition ?? Node.Position) + startOffset, durationShow)).Then(() => Node.Active = false);
}
