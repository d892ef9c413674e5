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
        Assert.All(places.Skip(1), place => Assert.True(App.Speaker.Has("ambience-" + place) && App.Speaker.Has("call-" + place), place));
        string people = File.ReadAllText(Path.Combine(App.Surroundings.ContentFolder, "models", "people.glb"));
        foreach (var (clip, noise) in Noise.Of)
            Assert.True(App.Speaker.Has(noise.Sound) && people.Contains($"\"name\":\"{clip}"), $"{clip}: {noise.Sound}");
    }

    [Fact]
    public void Every_school_and_season_has_music_whose_sections_are_there()
    {
        var schools = DB.SceneInfoTable.All.Select(school => school.MapRes);
        string[] pieces = [.. schools.SelectMany(school => new[] { school, school + "-2" }), "spring", "summer", "autumn", "winter"];
        var forms = File.ReadLines(Path.Combine(App.Surroundings.ContentFolder, "sounds", "music", "forms.txt"))
            .Where(line => line[0] != '#').Select(line => line.Split(' ')).ToLookup(words => words[0], words => words[1..]);
        Assert.All(pieces, piece => Assert.True(forms[piece].Count() > 1, $"{piece} is always played in the same way"));
        Assert.All(forms, piece => Assert.All(piece.SelectMany(form => form),
            section => Assert.True(App.Speaker.Has($"music/{piece.Key}/{section}"), $"{piece.Key}/{section}")));
    }
}
