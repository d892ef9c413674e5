using Engine;

namespace Kembrel;

/// <summary>
/// Sets up the engine's tweens in a chain of calls:
/// <code>group.DoFade(0, 1.5f).SetEase(StandardEase.Type.OutQuad).SetLoop(2);</code>
/// </summary>
public static class Tweener
{
    public static Tween SetEase(this Tween tween, StandardEase.Type type) => tween.SetEase(StandardEase.Get(type));

    public static Tween SetEase(this Tween tween, Func<float, float> ease)
    {
        tween.Curve = ease;
        return tween;
    }

    /// <summary>Puts it back to its beginning, even if it is over. There it waits for <see cref="Activate"/>.</summary>
    public static Tween SetMove(this Tween tween, float duration, Func<float, float>? ease = null)
    {
        App.Tweens.Again(tween).Pause();
        return tween.SetDuration(duration).SetEase(ease ?? tween.Curve);
    }

    public static Tween Activate(this Tween tween)
    {
        tween.Play();
        return tween;
    }

    /// <summary>With 0 or less it never ends.</summary>
    public static Tween SetLoop(this Tween tween, int loop)
    {
        tween.Loops = Math.Max(loop, 0);
        return tween;
    }

    public static Tween SetDirection(this Tween tween, Tween.Direction direction)
    {
        tween.Way = direction;
        return tween;
    }

    public static Tween SetDuration(this Tween tween, float duration)
    {
        tween.Duration = duration;
        return tween;
    }

    /// <summary>Kept when the tween ends. For one that is over already it never is.</summary>
    public static Promise<Tween> AsPromise(this Tween tween)
    {
        var promise = new Promise<Tween>();
        tween.Changed += (_, state) =>
        {
            if (state == Tween.State.Done) promise.Resolve(tween);
            else if (state == Tween.State.Stopped) Reject("Terminated");
            else if (state == Tween.State.Failed) Reject("Error");
        };
        return promise;

        void Reject(string state) => promise.Reject(new OperationCanceledException($"Tweener state fall into {state}"));
    }
}
