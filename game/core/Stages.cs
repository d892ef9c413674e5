using Engine;
using Engine.Audio;
using Game.Courtyard;

namespace Game.Core;

/// <summary>The scenes in which the game plays. What is found by its name from elsewhere gets its name here.</summary>
public static class Stages
{
    public const string First = "First", Loading = "LoadingScene";

    public static void Define()
    {
        App.Scenes.Define(First, Begin);
        App.Scenes.Define(Loading, () => new Node("Loading").Add<LoadingSceneMgr>());
    }

    /// <summary>What outlives every school. The launcher comes first: the others may need tables and progress.</summary>
    static void Begin()
    {
        new Node("Launcher").Add<Launcher>();
        var music = new Node("Music");
        music.Add<AudioSource>();
        music.Add<BGMManager>();
        App.Scenes.Keep(music);
    }

    /// <summary>Every school looks like the first courtyard, for the time being.</summary>
    internal static void School() => FirstCourtyard.Build();
}
