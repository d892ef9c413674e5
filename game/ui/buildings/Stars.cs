using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>The stars of a house: how many it has, and what the next one changes.</summary>
static class Stars
{
    /// <summary>As many as it may have; those that it has are lit.</summary>
    public static void ShowStars(this Node star, int most, int lit) =>
        star.Fill([.. Enumerable.Range(0, most)], (copy, i) => copy.Get<Image>()!.Sprite = i < lit ? "star" : "star-empty");

    /// <summary>The entries of StarUpDetail, each with all its parts.</summary>
    public static IEnumerable<(StarChange Kind, string[] Parts)> StarChanges(this BuildUpgradeInfo level) =>
        level.StarUpDetail.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split(','))
            .Select(parts => (Enum.Parse<StarChange>(parts[0]), parts));
}
