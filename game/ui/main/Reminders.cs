using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>What waits for the player: letters, errands, things for the wall, a lantern to light, another school, and gifts.</summary>
sealed class Reminders : Component
{
    [Bind] readonly Node redPoint = null!, achievementPoint = null!, todayPoint = null!, lanternPoint = null!, giftPoint = null!,
        newSchool = null!;
    [Bind] readonly DText countDownTxt = null!;

    protected override void OnWake()
    {
        var (letters, gifts, tasks) = (UserMessageMgr.Instance, ActivityMgr.Instance, TaskMgr.Instance);
        letters.OnMessageCountChange += _ => ShowLetters();
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnSystemOpen, _ => ShowLetters());
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnUserMessageRefresh, ShowLetters);
        tasks.OnTaskEventRefresh += ShowTasks;
        tasks.OnTaskEventRefresh += ShowSchool;
        tasks.OnTaskFinish += ShowTasks;
        gifts.UpdateCountDown += _ => ShowGift();
        gifts.ShowLoginRewardBtn += (_, _) => ShowGift();
        ClockMgr.Instance.Every(1, () => giftPoint.Active = ActivityMgr.HasGift);
        ShowLetters();
        ShowTasks();
        ShowSchool();
        ShowGift();
    }

    /// <summary>They wait until the letter box is open. What lies with the news on the board counts, too.</summary>
    void ShowLetters() => Count(redPoint, User.MayUse(UnlockSystemEnum.UserMsg) == null ? Enclosed.Waiting : 0);

    void ShowTasks()
    {
        Count(achievementPoint, User.SceneData.AchievementTaskMap.Count(TaskMgr.IsReady));
        Count(todayPoint, User.SceneData.DailyTaskMap.Count(TaskMgr.IsReady));
        lanternPoint.Active = TaskMgr.Instance.MayLight;
    }

    void ShowSchool() => newSchool.Active = Schools.Next is { } next && next.MaySee() == null;

    /// <summary>In whole hours: nobody is hurried. A tap tells the minute.</summary>
    void ShowGift() => countDownTxt.Words = ActivityMgr.countDownTime is var left && left > TimeSpan.Zero
        ? Texts.Get("Gift_Hours", Math.Ceiling(left.TotalHours)) : Texts.Get("Event_Btn_Acquire");

    static void Count(Node spot, int number)
    {
        spot.Active = number > 0;
        spot.GetBelow<Text>()!.Words = $"{number}";
    }
}
