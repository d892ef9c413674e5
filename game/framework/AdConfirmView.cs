namespace Game.Framework;

/// <summary>Offers a play whose end is rewarded, and says what it brings.</summary>
public sealed class AdConfirmView : ViewBase<(string Offer, Action Clip)>
{
    [Bind] readonly DBtn okBtn = null!;
    [Bind] readonly DText offer = null!;

    Action? watch;

    protected override void OnWake() => okBtn.Add(OnOkBtnClick);

    public override void Init((string Offer, Action Clip) about) => (offer.Words, watch) = about;

    void OnOkBtnClick()
    {
        CloseView();
        watch?.Invoke();
    }
}
