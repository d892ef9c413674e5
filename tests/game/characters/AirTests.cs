using Engine;
using Game.Characters;

namespace Tests.Game.Characters;

public sealed class AirTests : IDisposable
{
    readonly Playthrough game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_school_season_and_movement_can_be_heard()
    {
        var schools = DB.SceneInfoTable.All.Select(school => school.MapRes);
        string[] places = [.. schools, "spring", "summer", "autumn", "winter"];
        Assert.All(places, place => Assert.True(App.Speaker.Has("music/" + place), place));
        Assert.All(places.Skip(1), place => Assert.True(App.Speaker.Has("ambience-" + place) && App.Speaker.Has("call-" + place), place));
        string people = File.ReadAllText(Path.Combine(App.Surroundings.ContentFolder, "models", "people.glb"));
        foreach (var (clip, noise) in Noise.Of)
            Assert.True(App.Speaker.Has(noise.Sound) && people.Contains($"\"name\":\"{clip}"), $"{clip}: {noise.Sound}");
    }
}
