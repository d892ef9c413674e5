using System.Collections;
using Engine.Ui;

namespace Kembrel;

/// <summary>Fades in.</summary>
public sealed class MotionTweenAlphaFrom : MotionObject<MotionTweenAlphaFrom>
{
    float initAlpha = 1;

    /// <summary>The share of its resting alpha with which it begins.</summary>
    public float startAlphaRate { get; set; } = 1;

    public Fade CG => field ??= Node.Get<Fade>() ?? Node.Add<Fade>();

    protected override void OnInit() => initAlpha = CG.Alpha;

    protected override void OnSetActive(bool active)
    {
        if (active) CG.Alpha = initAlpha * startAlphaRate;
        base.OnSetActive(active);
    }

    protected override IEnumerator PlayAdmissionAnimation()
    {
        if (startAlphaRate != 1) Play(CG.DoFade(initAlpha, durationShow));
        yield return null;
    }
}
