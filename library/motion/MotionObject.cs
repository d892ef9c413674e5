using System.Collections;
using System.Numerics;
using Engine;

namespace Kembrel;

/// <summary>Lets a node make an entrance each time it is shown: it begins somewhere else and comes to where it rests.</summary>
public abstract class MotionObject : BetterBehavior;

public abstract class MotionObject<T> : MotionObject where T : MotionObject<T>
{
    Tween? playing;

    public static string className { get; } = typeof(T).Name;

    [EaseDetail] public StandardEase.Type easeActive { get; set; } = StandardEase.Type.OutExpo;

    /// <summary>Seconds.</summary>
    public float durationShow { get; set; } = 1;

    protected override void OnSetActive(bool active)
    {
        if (!active) return;
        playing?.Stop();                              // it was hidden in the middle of something
        PlayAdmissionAnimation().Go(className);
    }

    protected abstract IEnumerator PlayAdmissionAnimation();

    /// <summary>In place of what it plays now.</summary>
    protected Tween Play(Tween tween)
    {
        playing?.Stop();
        return playing = tween.SetEase(easeActive);
    }

    protected static bool IsNothing(Vector3 offset) => offset.LengthSquared() < 1e-10f;
}
