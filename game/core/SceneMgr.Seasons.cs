using Engine.Render;

namespace Game.Core;

public enum SeasonType { Spring, Summer, Autumn, Winter }

// The school shows the season of the game's calendar: its colours, its weather and its light.
public sealed partial class SceneMgr
{
    /// <summary>Carries the change of the light, which outlives the schools.</summary>
    readonly Node seasonLight = new("Lightseason");

    public SeasonType CurrSeasonType { get; private set; }
    public event Action? SeasonChanged;

    public static SeasonType GetSeason(int month) => month switch
    {
        >= 3 and <= 5 => SeasonType.Spring,
        >= 6 and <= 8 => SeasonType.Summer,
        >= 9 and <= 11 => SeasonType.Autumn,
        _ => SeasonType.Winter,
    };

    static Colour GetSeasonColor(SeasonType type) => type switch
    {
        SeasonType.Summer => new(255, 248, 225),
        SeasonType.Autumn => new(250, 225, 204),
        SeasonType.Winter => new(213, 229, 253),
        _ => new(240, 255, 225),
    };

    void FollowSeasons()
    {
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnSeasonChange, OnSeasonChange);
        CurrSeasonType = GetSeason(User.GetGameTime().Month);
        App.World.Season = CurrSeasonType.ToString().ToLowerInvariant();
        App.World.Sunlight = GetSeasonColor(CurrSeasonType);
    }

    /// <summary>Told every day; the picture changes over a second.</summary>
    void OnSeasonChange(int month)
    {
        var season = GetSeason(month);
        if (season == CurrSeasonType) return;
        CurrSeasonType = season;
        App.World.Season = season.ToString().ToLowerInvariant();
        SeasonChanged.Tell();
        Colour from = App.World.Sunlight, to = GetSeasonColor(season);
        App.Tweens.Value(seasonLight, () => 0, way => App.World.Sunlight = Colour.Mix(from, to, way), 1, 1);
    }
}
