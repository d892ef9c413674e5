namespace Game.Core;

/// <summary>The game's own calendar: while a school is open, a day passes every few seconds.</summary>
public sealed class Calendar : SchoolMgr<Calendar>
{
    /// <summary>A new day of the game has begun, and everybody who keeps to its date has heard of it.</summary>
    public event Action<DateTime>? DayBegins;

    public override void Init() => ClockMgr.Instance.Every(GlobalSetting.OnlineGameTime, NextDay);

    void NextDay()
    {
        User.ShareData.GameTime++;
        var today = User.GetGameTime();
        Dispatcher.Instance.Dispatch(GameEventDefind.OnSeasonChange, today.Month);
        if (GlobalSetting.EventTriggerTime.TryGetValue(today.Month, out int day) && day == today.Day)
            Dispatcher.Instance.Dispatch(GameEventDefind.OnUserMesAciton);
        DayBegins.Tell(today);
    }
}
