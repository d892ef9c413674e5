using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>Asks once more before somebody has to go.</summary>
public sealed class MasterFireView : ViewBase<RoleLocalData>
{
    [Bind] readonly Node portrait = null!;
    [Bind] readonly DText title = null!, loss = null!;
    [Bind] readonly DBtn okBtn = null!, giveUpBtn = null!;

    RoleLocalData record = null!;

    protected override void OnWake()
    {
        giveUpBtn.Add(CloseView);
        okBtn.Add(OnOkBtnClick);
    }

    void OnOkBtnClick()
    {
        CloseView();
        if (AbilityMasterMgr.Instance.Find(record) is not { } master) return;           // has left meanwhile
        if (UIMgr.Instance.IsDone(AbilityMasterMgr.Instance.FireMaster(master))) UIMgr.Instance.ShowText("Popup_Info_FiredMaster");
    }

    public override void Init(RoleLocalData who)
    {
        (record, title.Words) = (who, who.Name);
        portrait.Show(who);
        loss.ShowLoss(who.SkillList);
    }
}
