using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>The next gift for coming back, and when it can be taken.</summary>
public sealed class LoginReward : ViewBase<TomorrowInfo>
{
    [Bind] readonly DImage icon = null!, quality = null!;
    [Bind] readonly DText reward = null!, timeTxt = null!;

    public override void Init(TomorrowInfo day)
    {
        (icon.Sprite, reward.Words) = day.Reward().Look();
        quality.Sprite = day.ScaleIcon != "" ? day.ScaleIcon : "slot-epic";
        ShowTime("");
    }

    protected override void OnEnable() => ActivityMgr.Instance.UpdateCountDown += ShowTime;
    protected override void OnDisable() => ActivityMgr.Instance.UpdateCountDown -= ShowTime;

    void ShowTime(string left) => timeTxt.Words = TimeHelper.DayAndTime(App.Surroundings.LocalNow + ActivityMgr.countDownTime);
}
