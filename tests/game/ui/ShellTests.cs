using Engine;
using Engine.Ui;
using Game.Core;
using Game.UI;

namespace Tests.Game;

[Collection("Tables")]
public sealed class ShellTests : IDisposable
{
    readonly App app = new();

    public ShellTests()
    {
        App.Screen.Size = new(1080, 1920);
        TableManager.Instance.Init();
    }

    public void Dispose() => app.Dispose();

    [Fact]
    public void The_games_screens_have_no_faults() => Assert.Empty(App.Templates.Check());

    [Fact]
    public void A_new_toast_takes_the_place_of_the_old()
    {
        UIMgr.Instance.ShowMsg("One");
        app.Pass(1.5);
        UIMgr.Instance.ShowMsg("Two");
        app.Pass(1.5);
        Assert.True(UIMgr.Instance.IsOpen(UIDefined.MessageView));
        app.Pass(0.6);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.MessageView));
        Assert.Single(App.Interface.Canvases[3].Children);
    }
}
