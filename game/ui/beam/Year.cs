using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>The day of the game's own year. A tap on the seal tells what it brings next.</summary>
sealed class Year : Component, IFrame
{
    static readonly int[] seasons = [3, 6, 9, 12], reviews = [1, 7];              // the months with which they begin

    [Bind] readonly Button season = null!;
    [Bind] readonly Text seal = null!, date = null!;
    [Bind] readonly DText today = null!, nextSeason = null!, nextReview = null!;
    [Bind] readonly Leaflet calendar = null!;

    int shown = -1;

    protected override void OnWake() => season.Add(calendar.Turn);

    public void Frame()
    {
        if (shown == User.ShareData.GameTime) return;
        shown = User.ShareData.GameTime;
        var now = User.GetGameTime();
        seal.Words = SceneMgr.GetSeason(now.Month) switch
        {
            SeasonType.Spring => "春",
            SeasonType.Summer => "夏",
            SeasonType.Autumn => "秋",
            _ => "冬",
        };
        date.Words = Texts.Get("World_Time", now.Year, now.Month, now.Day);
        today.Words = InWords(now);
        var next = Next(now, seasons);
        nextSeason.Words = Texts.Get("Calendar_" + SceneMgr.GetSeason(next.Month), InWords(next));
        nextReview.Words = Texts.Get("Calendar_Review", InWords(Next(now, reviews)));
        nextReview.Node.Active = User.IsOpen(UnlockSystemEnum.TitleSys);
    }

    static string InWords(DateTime day) => $"{day:MMMM d}";

    /// <summary>The next day on which one of these months begins.</summary>
    static DateTime Next(DateTime now, int[] months)
    {
        var day = new DateTime(now.Year, now.Month, 1).AddMonths(1);
        while (!months.Contains(day.Month)) day = day.AddMonths(1);
        return day;
    }
}
