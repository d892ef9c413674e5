using Game.Core;
using Game.Framework;

namespace Tests.Game;

/// <summary>The game's own screens without a school behind them.</summary>
public sealed class Room : TestGame
{
    public Room()
    {
        Open();
        TableManager.Instance.Init();
    }

    public static UIMgr Screens => UIMgr.Instance;
}
