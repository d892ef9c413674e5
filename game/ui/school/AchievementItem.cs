using Engine;
using Game.Data;
using Game.Framework;

namespace Game.UI;

/// <summary>An achievement, and how near it is.</summary>
public sealed class AchievementItem : TaskRow
{
    /// <summary>Where one gets on with it, by LeadToFunction.</summary>
    static readonly Dictionary<int, Action> ways = new()
    {
        [2] = () =>
        {
            UIMgr.Instance.CloseUIPage(UIDefined.AchievementView);    // it would lie over the place for the building
            UIMgr.Instance.OpenUIPage(UIDefined.BuildView, 0);
        },
        [3] = () =>
        {
            UIMgr.Instance.OpenUIPage(UIDefined.AbilityMasterView);
            UIMgr.Instance.GetOpenedView<AbilityMasterViewController>(UIDefined.AbilityMasterView)?.ShowMine();
        },
        [4] = () => UIMgr.Instance.OpenUIPage(UIDefined.AbilityMasterView),
        [5] = () => UIMgr.Instance.OpenUIPage(UIDefined.UserInfoView),
        [6] = () =>
        {
            if (UIMgr.Instance.IsDone(User.MayUse(UnlockSystemEnum.UserMsg))) UIMgr.Instance.OpenUIPage(UIDefined.UserMessageView);
        },
    };

    protected override bool LeadsSomewhere => ways.ContainsKey(Info.LeadToFunction);
    protected override void OnGetBtnClick() => ways[Info.LeadToFunction]();

    protected override void OnCanGetBtnClick(Node button)
    {
        if (TaskPay.Collect(Task, button)) UIMgr.Instance.ShowText("Achievement_Receive");
    }
}
