using Game.Economy;
using Game.World;

namespace Game.Systems;

/// <summary>What the player gets for watching.</summary>
public enum RewardAdType
{
    None, BuildLvUp, AnnounceLvUp, GetMaster, TaskDoubleReward, Recharge, Role_VIP, Role_Businessman, Role_Announce, TimeBuff_Auto, TimeBuff_Attr,
}

/// <summary>
/// Lets the player watch something short and rewards whoever has seen its end. After each the players rest, until a minute is over or another
/// school opens.
/// </summary>
public sealed class AdMgr : SchoolMgr<AdMgr>
{
    double restUntil;

    /// <summary>The player owns the shop's promise that nobody has to watch any more: rewards come at once.</summary>
    public bool breakAudio { get; internal set; }

    bool IsResting => App.Time.Now < restUntil;

    /// <summary>Shows something, and then gives what a kind of reward brings.</summary>
    /// <param name="about">The building that it is for.</param>
    /// <param name="then">What the player wanted the reward for.</param>
    public Refusal? PlayRewardVideo(RewardAdType type, int about = 0, Action? then = null)
    {
        var video = SdkMgr.Instance.RewardVideo;
        if (type != RewardAdType.TaskDoubleReward && IsResting || !breakAudio && !video.IsReady) return new("Ad_Rest");
        var promised = Lack(type, about);
        if (breakAudio) End();
        else video.Show(End);
        return null;

        void End() => OnAdShowEnd(type, BigInteger.Max(promised, Lack(type, about)), then);          // wages may have been paid meanwhile
    }

    /// <summary>Whether watching can make up what the player lacks for a price.</summary>
    public bool ShowAdBtn(BigInteger needMoney)
    {
        var lack = needMoney - User.Coin;
        return lack > 0 && lack <= User.GetMoneySpeed * (int)(GlobalSetting.MakeUpCash * Share) / Share && !IsResting;
    }

    void OnAdShowEnd(RewardAdType type, BigInteger gift, Action? then)
    {
        User.AdCount++;
        RvReporter.GetAdCountReward(User.AdCount);
        restUntil = App.Time.Now + GlobalSetting.ADUpGradeCD / 1000;
        switch (type)
        {
            case RewardAdType.BuildLvUp or RewardAdType.AnnounceLvUp: User.Coin += gift; break;
            case RewardAdType.TimeBuff_Auto: Dispatcher.Instance.Dispatch(GameEventDefind.OnTimeBuffRefresh, TimeBuffMgr.BroomBoy); break;
            case RewardAdType.TimeBuff_Attr: Dispatcher.Instance.Dispatch(GameEventDefind.OnTimeBuffRefresh, TimeBuffMgr.StreetCrier); break;
        }
        then?.Invoke();
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.AdFinish, 1);
    }

    /// <summary>What is missing for a price, which the player then pays like any other.</summary>
    static BigInteger Lack(RewardAdType type, int about) => BigInteger.Max(0, -User.Coin + type switch
    {
        RewardAdType.BuildLvUp => BuildingMgr.Instance.FindBuildByUid(about)?.LvUpCost()?.Coin ?? 0,
        RewardAdType.AnnounceLvUp => Recruitment.Instance.Next?.Price ?? 0,
        _ => 0,
    });
}
