using System.Collections;
using System.Numerics;

namespace Kembrel;

/// <summary>Slides in, and out again.</summary>
public class MotionTweenMoveOffsetFrom : MotionObject<MotionTweenMoveOffsetFrom>
{
    Vector3? initPosition;                            // unknown until it has started

    /// <summary>It was told to hide, perhaps before it has begun to come.</summary>
    protected bool IsLeaving { get; private set; }

    /// <summary>How far from its resting place it begins.</summary>
    public Vector3 startOffset { get; set; }

    protected override void OnInit() => initPosition = Node.Position;

    protected override void OnSetActive(bool active)
    {
        IsLeaving = false;
        if (initPosition is { } rest) Node.Position = rest + startOffset;
        base.OnSetActive(active);
    }

    protected override IEnumerator PlayAdmissionAnimation()
    {
        if (!IsLeaving && !IsNothing(startOffset)) Play(Node.TweenMoveLocal(initPosition!.Value, durationShow));
        yield return null;
    }

    /// <summary>Slides out and is inactive from then on.</summary>
    [Btn(onlyWhenPlaying: true)]
    public void Hide()
    {
        IsLeaving = true;
        if (initPosition is { } rest) Play(Node.TweenMoveLocal(rest + startOffset, durationShow)).Then(() => Node.Active = false);
        else Node.Active = false;                     // nobody has seen it yet
    }
}
