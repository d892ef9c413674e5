using Engine;
using Engine.Ui;
using Game.Core;

namespace Game.UI;

/// <summary>The calendar of the interface. A tap on the seal brings the next season, until the next day sets it right.</summary>
sealed class Year : Component, IFrame
{
    [Bind] readonly Button season = null!;
    [Bind] readonly Text seal = null!, date = null!;
    [Bind] readonly Bar day = null!;

    int shown = -1;

    protected override void OnWake() => season.Add(() =>
    {
        int next = ((int)SceneMgr.Instance.CurrSeasonType + 1) % 4;
        Dispatcher.Instance.Dispatch(GameEventDefind.OnSeasonChange, 3 * next + 3);
    });

    public void Frame()
    {
        seal.Words = SceneMgr.Instance.CurrSeasonType switch
        {
            SeasonType.Spring => "春",
            SeasonType.Summer => "夏",
            SeasonType.Autumn => "秋",
            _ => "冬",
        };
        day.Value += App.Time.Delta / GlobalSetting.OnlineGameTime;
        if (shown == UserInfo.Instance.ShareData.GameTime) return;
        shown = UserInfo.Instance.ShareData.GameTime;
        day.Value = 0;
        date.Words = $"{UserInfo.Instance.GetGameTime():MMMM d}";
    }
}
