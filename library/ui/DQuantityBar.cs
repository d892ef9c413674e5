using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>How much there is of something, beside its icon.</summary>
public sealed class DQuantityBar : BetterBehavior, IFrame
{
    [Bind] public Text? aAmount;
    [Bind] public Image? iSym;

    /// <summary>For whoever wants to answer taps on the bar, or on its plus.</summary>
    [Bind] public Button? btnBar, btnCharge;

    Figure figure;

    public float amount { get; set; }

    public void Frame() => figure.Show(aAmount, amount);

    public void SetSymIcon(string? sprite)
    {
        if (!string.IsNullOrEmpty(sprite)) iSym?.Sprite = sprite;
    }
}
