using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>The gift of one day: taken, ready, or still to come.</summary>
public sealed class SignInItem : Component
{
    [Bind] readonly DText dayText = null!, rewardNumber = null!, nameText = null!;
    [Bind] readonly DBtn nomalBg = null!, bg2 = null!;
    [Bind] readonly DImage icon = null!, masterIcon = null!;
    [Bind] readonly Node receive = null!, Small = null!, BigUp = null!;

    SignInfo signInfo = null!;

    protected override void OnWake()
    {
        nomalBg.Add(SignBtnClick);
        bg2.Add(SignBtnClick);
    }

    public void Init(SignInfo day)
    {
        signInfo = day;
        var (picture, name) = day.Reward().Look();
        bool isMaster = day.RewardType == RewardType.Master, isTaken = ActivityMgr.IsTaken(day);
        (nomalBg.Node.Active, bg2.Node.Active) = (!isMaster, isMaster);
        rewardNumber.Words = name;
        nameText.Words = name;
        if (isMaster) masterIcon.Show(picture, DB.MasterInfoTable.FindByID(day.RewardID)!.AshIcon, !isTaken);
        bool isMoney = day is { RewardType: RewardType.Money, RewardID: (int)Currency.Coin };          // its number counts in some coin
        icon.Sprite = isMoney ? picture : isTaken ? day.CollectIcon : day.ICON;
        icon.IsGrey = isTaken;
        receive.Active = isTaken;
        Small.Active = BigUp.Active = ActivityMgr.IsReady(day);
        dayText.Words = Texts.Get("Activity_1day", day.SignIn);
    }

    /// <summary>Only the next one can be taken, and one a day.</summary>
    void SignBtnClick()
    {
        if (signInfo.SignIn != User.SigninTimes + 1) return;
        var day = signInfo;
        Beds.Take(day.Reward(), () => ActivityMgr.Instance.GetSignReward(day), () => Init(day));
    }
}
