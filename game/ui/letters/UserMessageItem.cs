using Engine.Ui;
using Game.Economy;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>A letter in the box. Short ones are read here; others open a page.</summary>
public sealed class UserMessageItem : Component
{
    [Bind] readonly DImage msgIcon = null!;
    [Bind] readonly DText actionTitle = null!, actionMsg = null!, btnDes = null!;
    [Bind] readonly Node reward1 = null!, reward2 = null!, settled = null!;
    [Bind] readonly DBtn actionBtn = null!;

    MessageInfo message = null!;
    HappenInfo info = null!;

    static UIMgr Screens => UIMgr.Instance;

    bool IsRead => UserMessageMgr.IsRead(message);
    MessageWay Way => info.LeadToFunction;

    protected override void OnWake() => actionBtn.Add(OnClick);

    public void Init(MessageInfo letter)
    {
        (message, info) = (letter, DB.HappenInfoTable.FindByID(letter.Id)!);
        (msgIcon.Sprite, actionMsg.Words) = (info.ICON, info.EventContent);
        bool isOneOfMany = Way is MessageWay.Report or MessageWay.YearEnd or MessageWay.MidYear;
        actionTitle.Words = isOneOfMany ? $"{info.EventName}, {WrittenOn(letter)}" : info.EventName;
        RefreshBtnState();
    }

    public void RefreshBtnState()
    {
        Enclosed.Show(message, info, reward1, reward2);
        bool staysOpen = Way is MessageWay.Letter or MessageWay.YearEnd or MessageWay.MidYear ||
            Way == MessageWay.Report && ManagementDataMgr.Instance.MayRead(message.ManagementId);
        settled.Active = IsRead && !staysOpen;
        actionBtn.Node.Active = !settled.Active;
        btnDes.Words = Texts.Get(
            staysOpen ? "Event_View"
            : info.EventReward == null ? "Event_Btn_Iknow"
            : info.EventType == 1 ? "Event_View" : "Event_Btn_Acquire");
        actionBtn.Node.Get<Image>()!.Sprite = IsRead ? "button-blue" : "button-green";
    }

    /// <summary>By the clock on the player's wall.</summary>
    static string WrittenOn(MessageInfo letter) =>
        TimeHelper.DayAndTime(new(letter.MsgTick + App.Surroundings.LocalNow.Ticks - App.Surroundings.UtcNow.Ticks));

    /// <summary>What is taken out tells the box to look for new post, and then another letter may lie in this place.</summary>
    void OnClick()
    {
        var (letter, way, cause) = (message, Way, info.CounterType);
        if (way == MessageWay.Letter)
        {
            Screens.OpenUIPage(UIDefined.UserMessageConfirm, letter);
            return;
        }
        Enclosed.Take(letter, actionBtn.Node);
        switch (way)
        {
            case MessageWay.Titles: Screens.OpenUIPage(UIDefined.UserInfoView); break;
            case MessageWay.Report when ManagementDataMgr.Instance.MayRead(letter.ManagementId):
                Screens.OpenUIPage(UIDefined.ManagementView, letter.ManagementId);
                break;
            case MessageWay.YearEnd or MessageWay.MidYear: Ranking.Recall(cause, letter.MsgInfo); break;
        }
    }
}
