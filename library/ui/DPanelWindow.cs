using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>A window with a button that closes it; a tap beside it may do the same.</summary>
public sealed class DPanelWindow : DPanel<MotionWindow>
{
    /// <summary>The mask lies behind the window.</summary>
    [Bind] public Button? btnMask, btnClose;

    protected override void OnInit()
    {
        btnClose?.Add(Close);
        btnMask?.Add(Close);
    }

    /// <summary>At once: only <see cref="Hide"/> takes its time.</summary>
    void Close() => Node.Active = false;

    public void Show() => motion!.Show();
    public Promise<object?> Hide(float durationScale) => motion!.Hide(durationScale);

    public override MotionWindow CreateDefaultMotionComponents() => motion = Node.Get<MotionWindow>()
        ?? Node.Add(new MotionWindow { startOffset = new(0, 100, 0), startScaleRate = 0.85f });
}
