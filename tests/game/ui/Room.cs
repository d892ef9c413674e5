using Engine;
using Game.Core;
using Game.Framework;
using Tests.Window;

namespace Tests.Game;

/// <summary>The game's own screens without a school behind them.</summary>
public sealed class Room : IDisposable
{
    readonly App app = new();

    public Room()
    {
        App.Screen.Size = new(1080, 1920);
        TableManager.Instance.Init();
    }

    public static UIMgr Screens => UIMgr.Instance;

    public void Pass(double seconds) => app.Pass(seconds);

    /// <summary>A quick tap: two frames.</summary>
    public void Tap(string node)
    {
        var at = Player.Place(node);
        foreach (bool down in new[] { true, false })
        {
            App.Pointer.Report(at, down, 0);
            Pass(1 / 32f);
        }
    }

    public void Dispose() => app.Dispose();
}
