using Game.Core;
using Game.Framework;

namespace Game.Systems;

/// <summary>Something short to watch, whose end is rewarded.</summary>
public interface IRewardedVideo
{
    bool IsReady { get; }

    /// <summary>Shows one. Only a player who has seen its end is rewarded.</summary>
    void Show(Action reward);
}

/// <summary>
/// The game's ways to services outside. Here there are none: nothing is sent, no key is needed, and the game itself stands in for them. Another
/// platform puts its own in their places.
/// </summary>
public sealed class SdkMgr : Mgr<SdkMgr>
{
    public IRewardedVideo RewardVideo { get; set; } = new TravellingPlayers();
    public IStatistics? Statistics { get; set; }
    public ICloud? Cloud { get; set; }

    /// <summary>A short notice of the game, with a countdown.</summary>
    sealed class TravellingPlayers : IRewardedVideo
    {
        public bool IsReady => true;
        public void Show(Action reward) => UIMgr.Instance.OpenUIPage(UIDefined.RewardVideoView, reward, UIType.Notice);
    }
}
