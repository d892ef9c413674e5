using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>The books of a season are closed. Somebody should look into them.</summary>
public sealed class ManagementConfirm : ViewBase<int>
{
    [Bind] readonly DBtn confirmBtn = null!;

    int report;

    protected override void OnWake() => confirmBtn.Add(OnBtnClick);

    protected override void OnEnable() => ManagementDataMgr.Instance.ReportIsReady += Init;
    protected override void OnDisable() => ManagementDataMgr.Instance.ReportIsReady -= Init;

    /// <summary>A question that has waited turns to the newest books: old ones are thrown away.</summary>
    public override void Init(int report) => this.report = report;

    void OnBtnClick()
    {
        if (User.SceneData.MessageInfos.FirstOrDefault(letter => letter.ManagementId == report) is { } letter) Enclosed.Take(letter, confirmBtn.Node);
        UIMgr.Instance.OpenUIPage(UIDefined.ManagementView, report);
        CloseView();
    }
}
