using Engine.Ui;

namespace Kembrel;

/// <summary>An amount that slides in where it was earned, and fades meanwhile.</summary>
public sealed class MoneyAni : MotionTweenMoveOffsetFrom
{
    const float Fading = 1.5f;                        // seconds

    /// <summary>It may be a picture without any words.</summary>
    public Text? content { get; set; }

    public Fade cg => field ??= Node.Get<Fade>() ?? Node.Add<Fade>();

    /// <summary>It can still be seen, so whoever has another amount takes another label.</summary>
    public bool IsWorking => Node.IsLive;

    public void Show(string amount)
    {
        if (content != null) content.Words = amount;
        Node.Active = true;
    }

    protected override void OnSetActive(bool active)
    {
        if (active)
        {
            cg.Alpha = 1;
            cg.DoFade(0, Fading).SetEase(easeActive);
        }
        base.OnSetActive(active);
    }
}
