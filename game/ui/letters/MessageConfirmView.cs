using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>A line of the hall's board, and what came with it.</summary>
public sealed class MessageConfirmView : ViewBase<HallMessgae>
{
    [Bind] readonly DText time = null!, msg = null!, profitNumber = null!, btnDes = null!;
    [Bind] readonly DImage profit = null!;
    [Bind] readonly Node reward = null!;
    [Bind] readonly DBtn btn = null!;

    HallMessgae news = null!;

    protected override void OnWake() => btn.Add(() =>
    {
        if (MessageMgr.RewardOf(news) is { } gift)
        {
            MessageMgr.Take(news);
            Gathering.Instance.Pay(btn.Node, [gift]);
        }
        CloseView();
    });

    public override void Init(HallMessgae news)
    {
        this.news = news;
        (time.Words, msg.Words) = (news.TimeStr, news.Msg);
        var gift = MessageMgr.RewardOf(news);
        reward.Active = gift != null;
        btnDes.Words = Texts.Get(gift != null ? "Event_Btn_Acquire" : "Event_Confirm");
        if (gift is not { } one) return;
        (profit.Sprite, string amount) = User.GetCoinIcon((Currency)one.Id, one.Amount);
        profitNumber.Words = "+" + amount;
    }
}
