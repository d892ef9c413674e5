using Engine;
using Engine.Ui;
using Game.Core;
using Game.Framework;

namespace Tests.Game;

public sealed class SettingsTests : IDisposable
{
    readonly Playthrough game = new();

    public void Dispose() => game.Dispose();

    static Settings Settings => Settings.Instance;

    void Escape()
    {
        App.Keys.Press(Key.Escape);
        game.Pass(1);
    }

    [Fact]
    public void What_the_player_sets_with_the_mouse_is_heard_at_once_and_still_so_the_next_time()
    {
        Escape();
        var groove = Seen.Node("music").Get<Box>()!.Place;
        game.Drag(new(groove.X + groove.Width - 4, groove.Centre.Y), new(groove.Centre.X, groove.Centre.Y));
        Assert.Equal((5, 10, 0.25f, 1f), (Settings.Music, Settings.Effects, App.Speaker.Music, App.Speaker.Effects));
        var detail = Seen.Node("detail").Get<Box>()!.Place;
        game.Drag(detail.Centre, new(detail.X + 4, detail.Centre.Y));
        game.Tap("muteBtn");
        Assert.True(App.Speaker.IsMuted);
        Escape();
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.SettingsView));

        game.Start();
        Assert.Equal((5, true, 0.25f, true), (Settings.Music, Settings.IsMuted, App.Speaker.Music, App.Speaker.IsMuted));
        Assert.Equal((0, 1f), (Settings.Detail, App.World.RenderScale));
    }

    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{\"music\": \"loud\"}")]
    [InlineData("{\"music\": 7000}")]
    public void A_damaged_file_only_makes_the_game_as_loud_as_at_first(string text)
    {
        game.Stop();
        File.WriteAllText(Path.Combine(game.Almanac.SaveFolder, "settings.json"), text);
        game.Start();
        Assert.Equal((10, 10, false, false), (Settings.Music, Settings.Effects, Settings.IsMuted, Settings.IsFullScreen));
    }

    [Fact]
    public void The_way_out_leads_out()
    {
        game.Pass(1);
        game.Tap("settingsBtn");
        game.Pass(1);
        game.Tap("quitBtn");
        Assert.True(App.Screen.IsLeft);
    }
}
