using Engine;

namespace Game.Core;

/// <summary>The scenes in which the game plays. What is found by its name from elsewhere gets its name here.</summary>
public static class Stages
{
    public const string First = "First", Loading = "LoadingScene";

    public static void Define()
    {
        App.Scenes.Define(First, () => new Node("Launcher").Add<Launcher>());
        App.Scenes.Define(Loading, () => new Node("Loading").Add<LoadingSceneMgr>());
    }

    /// <summary>Every school begins as an empty place.</summary>
    internal static void School()
    {
        new Node("MapRoot");
        new Node("Ground", new("Scene"));
    }
}
