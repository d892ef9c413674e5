using Engine;

namespace Game.Framework;

/// <summary>Offers a clip whose end is rewarded.</summary>
public sealed class AdConfirmView : ViewBase<Action>
{
    [Bind] readonly DBtn okBtn = null!;

    Action? watch;

    protected override void OnWake() => okBtn.Add(OnOkBtnClick);

    public override void Init(Action clip) => watch = clip;

    void OnOkBtnClick()
    {
        CloseView();
        watch?.Invoke();
    }
}
