using Engine;
using Game.Framework;

namespace Game.UI;

/// <summary>Offers a clip whose end is rewarded: <see cref="UIMgr.ShowAdConfirmView"/>.</summary>
public sealed class AdConfirmView : ViewBase
{
    [Bind] readonly DBtn okBtn = null!;

    Action? watch;

    protected override void OnWake() => okBtn.Add(OnOkBtnClick);

    public override void Init(object? data) => watch = data as Action;

    void OnOkBtnClick()
    {
        CloseView();
        watch?.Invoke();
    }
}
