using System.Collections;
using System.Numerics;
using Engine;

namespace Kembrel;

/// <summary>
/// A window that slides and grows into its place, and leaves the same way. What has begun is played to its end, unless somebody takes the
/// window away.
/// </summary>
public sealed class MotionWindow : MotionObject<MotionWindow>
{
    (Vector3 Position, Vector3 Scale)? init;          // unknown until it has started

    public Vector3 startOffset { get; set; }
    public float startScaleRate { get; set; } = 1;

    /// <summary>It was shown last, not hidden.</summary>
    public bool phase { get; private set; }
    public bool inAction { get; private set; }

    protected override void OnInit() => init = (Node.Position, Node.Scale);

    protected override void OnSetActive(bool active)
    {
        if (init is { } rest) (Node.Position, Node.Scale) = (rest.Position + startOffset, rest.Scale * startScaleRate);
        base.OnSetActive(active);
    }

    protected override IEnumerator PlayAdmissionAnimation()
    {
        Show();
        yield return null;
    }

    [Btn(onlyWhenPlaying: true)]
    public void Show()
    {
        if (IsNothing(startOffset) && startScaleRate == 1) return;
        if (!Node.Active) Node.Active = true;         // and this is called again
        else if (init != null && !inAction) Act(Tween.Direction.Forward);
    }

    /// <summary>
    /// The window stays active; whoever hides it takes it away when the promise is kept. While something else is played it is not hidden,
    /// and the promise is of the end of that.
    /// </summary>
    [Btn(onlyWhenPlaying: true)]
    public Promise<object?> Hide(float durationScale)
    {
        if (init == null || IsNothing(startOffset) && MathF.Abs(startScaleRate - 1) < 0.0001f) return Skip.New.Start(1).AsPromise();
        if (inAction) return Condition.New.Start(_ => !inAction).AsPromise();
        return Act(Tween.Direction.Backward).SetDuration(durationShow * durationScale).AsPromise().Then(tween => (object?)tween);
    }

    /// <summary>The first pose is there at once. Returns the tween of the position, to which the handler listens.</summary>
    public Tween ExecuteAnimation(Tween.Direction direction, Action<Tween.State, Tween.State> handler)
    {
        var (position, scale) = init!.Value;
        var grow = Node.TweenScale(scale * startScaleRate, scale, durationShow).SetEase(easeActive).SetDirection(direction);
        var move = Play(Node.TweenMoveLocal(position + startOffset, position, durationShow)).SetDirection(direction);
        move.Changed += handler;
        grow.MoveTo(0);
        move.MoveTo(0);
        return move;
    }

    Tween Act(Tween.Direction direction)
    {
        inAction = true;
        return ExecuteAnimation(direction, (_, state) =>
        {
            if (state > Tween.State.Playing) (phase, inAction) = (direction == Tween.Direction.Forward, false);
        });
    }
}
