using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>How much there is of something, beside its icon.</summary>
public sealed class DQuantityBar : BetterBehavior, IFrame
{
    Figure figure;

    public Text? aAmount { get; set; }
    public Image? iSym { get; set; }

    /// <summary>For whoever wants to answer taps on the bar, or on its plus.</summary>
    public Button? btnBar { get; set; }
    public Button? btnCharge { get; set; }

    public float amount { get; set; }

    public void Frame() => figure.Show(aAmount, amount);

    public void SetSymIcon(string? sprite)
    {
        if (!string.IsNullOrEmpty(sprite)) iSym?.Sprite = sprite;
    }
}
