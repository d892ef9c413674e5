using Game.Framework;

namespace Game.UI;

/// <summary>An achievement, and how near it is.</summary>
public sealed class AchievementItem : TaskRow
{
    /// <summary>Where one gets on with it, by LeadToFunction.</summary>
    static readonly Dictionary<int, Action<MissionInfo>> ways = new()
    {
        [2] = TaskWay.Go,
        [3] = _ =>
        {
            UIMgr.Instance.OpenUIPage(UIDefined.AbilityMasterView);
            UIMgr.Instance.GetOpenedView<AbilityMasterViewController>(UIDefined.AbilityMasterView)?.ShowMine();
        },
        [4] = _ => UIMgr.Instance.OpenUIPage(UIDefined.AbilityMasterView),
        [5] = _ => UIMgr.Instance.OpenUIPage(UIDefined.UserInfoView),
        [6] = _ =>
        {
            if (UIMgr.Instance.IsDone(User.MayUse(UnlockSystemEnum.UserMsg))) UIMgr.Instance.OpenUIPage(UIDefined.UserMessageView);
        },
    };

    protected override bool LeadsSomewhere => ways.ContainsKey(Info.LeadToFunction);
    protected override void OnGetBtnClick() => ways[Info.LeadToFunction](Info);

    protected override void OnCanGetBtnClick(Node button)
    {
        if (TaskPay.Collect(Task, button)) UIMgr.Instance.ShowText("Achievement_Receive");
    }
}
