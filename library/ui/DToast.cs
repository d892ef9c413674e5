using System.Collections;
using System.Numerics;
using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>A short message that slides in, drifts upwards after a while and is gone.</summary>
public sealed class DToast : MotionTweenMoveOffsetFrom
{
    static readonly Vector3 drift = new(0, 80, 0);

    [Bind] public Text? content;

    Tween? fading;
    int showing;                                      // counts how often it came and went

    public Fade cg { get => field ??= Node.Get<Fade>() ?? Node.Add<Fade>(); set; }
    [EaseDetail] public StandardEase.Type easeDisappear { get; set; } = StandardEase.Type.InOutCubic;
    public float durationDisappear { get; set; } = 0.3f;

    /// <summary>Otherwise it stays until <see cref="Disappear"/> is called.</summary>
    public bool autoHide { get; set; } = true;

    /// <summary>Seconds between sliding in and fading.</summary>
    public float stayTime { get; set; } = 2;

    /// <summary>It begins to fade.</summary>
    public Action? OnDisapper { get; set; }

    public bool IsWorking => Node.IsLive;

    /// <summary>One that is there already only says something else.</summary>
    public void Show(string text)
    {
        content?.Words = text;
        Node.Active = true;
    }

    protected override void OnSetActive(bool active)
    {
        int now = ++showing;
        if (active)
        {
            FadeTo(1, 0.5f, durationShow, easeActive);
            if (autoHide) CSP.LazyInst.Do(AutoHide(), "_", () => showing == now).Delay(OndrelSecond.New.Start(durationShow));
        }
        base.OnSetActive(active);
    }

    IEnumerator AutoHide()
    {
        if (IsLeaving) yield break;
        Play(Node.TweenMoveOffsetLocal(drift, stayTime)).SetEase(StandardEase.Type.OutQuad);
        yield return OndrelSecond.New.Start(stayTime);
        Disappear();
    }

    public void Disappear()
    {
        FadeTo(0, 1, durationDisappear, easeDisappear).Then(() => Node.Active = false);
        OnDisapper?.Invoke();
    }

    /// <summary>In place of the fade that may still go on.</summary>
    Tween FadeTo(float alpha, float from, float seconds, StandardEase.Type ease)
    {
        fading?.Stop();
        cg.Alpha = from;
        return fading = cg.DoFade(alpha, seconds).SetEase(ease);
    }
}
