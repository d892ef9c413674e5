using Game.Framework;

namespace Game.UI;

/// <summary>An achievement, and how near it is.</summary>
public sealed class AchievementItem : TaskRow
{
    static readonly Dictionary<DeedWay, Action<MissionInfo>> ways = new()
    {
        [DeedWay.Counts] = TaskWay.Go,
        [DeedWay.Masters] = _ => AbilityMasterViewController.OpenMine(),
        [DeedWay.Candidates] = _ => UIMgr.Instance.OpenUIPage(UIDefined.AbilityMasterView),
        [DeedWay.Profile] = _ => UIMgr.Instance.OpenUIPage(UIDefined.UserInfoView),
        [DeedWay.Letters] = _ =>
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
