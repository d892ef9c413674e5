using Engine;
using Game.Core;
using Game.Start;

namespace Tests.Window;

[Collection("window")]
public class SchoolTests : IDisposable
{
    readonly string saves = Directory.CreateTempSubdirectory("lanterns").FullName;

    public void Dispose() => Directory.Delete(saves, true);

    [Fact]
    public void A_tapped_house_shows_its_sheet_and_the_seal_brings_the_next_season()
    {
        using var player = new Player(app =>
        {
            Stages.Define();
            app.Begin(Stages.First);
        }, surroundings: new() { SaveFolder = saves });
        player.Until(() => App.Scenes.Find(Stages.Loading) == null, "the school stands");
        var rig = App.Scenes.FindNode("Camera Rig")!;

        player.Tap("base-classroom");
        var house = App.Scenes.FindNode("CanvasDynamic/house")!;
        player.Until(() => house.Find("panel")!.Position.Y > -1, "the sheet is up");
        player.Tap("CanvasDynamic/house/panel");                      // on paper: nothing behind it hears of it
        Assert.True(house.IsLive);
        player.Tap("closeBtn");
        player.Until(() => !house.IsLive, "the sheet is gone");

        Assert.Equal("spring", App.World.Season);
        player.Tap("season");
        player.Until(() => App.World.Season == "summer", "summer comes");

        var before = rig.Position;
        player.Drag(new(200, 500), new(300, 600));
        Assert.NotEqual(before, rig.Position);
    }
}
