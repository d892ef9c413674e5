using Game.Economy;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>A helper who comes for a while, or stays longer, when one has watched the travelling players.</summary>
public sealed class TimeBuffAdView : ViewBase<CommercialFunctionInfo>
{
    [Bind] readonly DText title = null!, words = null!;
    [Bind] readonly DImage picture = null!;
    [Bind] readonly DBtn adBtn = null!;

    CommercialFunctionInfo helper = null!;

    protected override void OnWake() => adBtn.Add(() =>
    {
        var reward = helper.ID == TimeBuffMgr.BroomBoy ? RewardAdType.TimeBuff_Auto : RewardAdType.TimeBuff_Attr;
        if (UIMgr.Instance.IsDone(AdMgr.Instance.PlayRewardVideo(reward))) CloseView();
    });

    public override void Init(CommercialFunctionInfo helper)
    {
        this.helper = helper;
        title.Words = helper.Title;
        words.Words = helper.Desc;
        picture.Sprite = helper.Resource;
    }
}
