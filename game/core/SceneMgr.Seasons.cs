using Engine;

namespace Game.Core;

public enum SeasonType { Spring, Summer, Autumn, Winter }

// The season of the game's calendar, as the school shows it.
public sealed partial class SceneMgr
{
    public SeasonType CurrSeasonType { get; private set; }

    public static SeasonType GetSeason(int month) => month switch
    {
        >= 3 and <= 5 => SeasonType.Spring,
        >= 6 and <= 8 => SeasonType.Summer,
        >= 9 and <= 11 => SeasonType.Autumn,
        _ => SeasonType.Winter,
    };

    void FollowSeasons()
    {
        Dispatcher.Instance.RemoveEventListener(GameEventDefind.OnSeasonChange, OnSeasonChange);
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnSeasonChange, OnSeasonChange);
        Show(GetSeason(UserInfo.Instance.GetGameTime().Month));
    }

    void OnSeasonChange(object[]? param)
    {
        var season = GetSeason((int)param![0]);
        if (season != CurrSeasonType) Show(season);
    }

    void Show(SeasonType season)
    {
        CurrSeasonType = season;
    }
}
