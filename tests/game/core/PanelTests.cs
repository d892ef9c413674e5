using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.World;

namespace Tests.Game.Core;

/// <summary>What the panel for play-testing does to a school.</summary>
public sealed class PanelTests : IDisposable
{
    readonly Playthrough game = new();

    public void Dispose() => game.Dispose();

    static BigInteger Earned => User.ShareData.TotalHonor.ToBigInteger();         // new levels take theirs

    static void Press(string button, string field = "", string words = "")
    {
        var panel = App.Templates.Make("screens/gm", App.Interface.Canvases[^1]);
        if (field != "") panel.FindDeep<Field>(field).Words = words;
        panel.FindDeep<Button>(button).Invoke();
    }

    [Theory]
    [InlineData("1", 6, 1)]
    [InlineData("99", 30, 5)]                        // all that there are
    public void The_house_in_the_middle_has_its_stars_at_once_and_the_school_their_honour(string wanted, int level, int stars)
    {
        var house = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        CameraController.Instance.Node.Position = house.Node.WorldPosition;
        var (honour, standing, coins) = (Earned, house.Standing, User.Coin);
        Press("enterBtn", "stars", wanted);
        Assert.Equal((level, stars, coins), (house.BuildingLv, house.StarLv, User.Coin));
        Assert.Equal(house.Standing - standing, Earned - honour);
    }

    [Fact]
    public void The_whole_ground_shows_what_it_is_good_for_until_the_next_press()
    {
        Press("groundBtn");
        var plates = Ground.Open.Node.Find("MapRange")!.Children;
        var size = MapMgr.Instance.GetMapSize();
        Assert.Equal(size.X * size.Y, plates.Sum(plate => 16 * plate.Scale.X * plate.Scale.Z));
        Assert.Equal(4, plates.Select(plate => plate.Get<Model>()!.Colour).Distinct().Count());   // free, taken, streets, not ours
        Press("groundBtn");
        Assert.Null(Ground.Open.Node.Find("MapRange"));
    }
}
