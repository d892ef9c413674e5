using Game.Framework;

namespace Game.UI;

/// <summary>The books of a season are closed. Somebody should look into them.</summary>
public sealed class ManagementConfirm : ViewBase<int>
{
    [Bind] readonly DBtn confirmBtn = null!;

    int report;

    protected override void OnWake() => confirmBtn.Add(OnBtnClick);

    public override void Init(int report) => this.report = report;

    void OnBtnClick()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.ManagementView, report);
        CloseView();
    }
}
