using Engine;
using Game.Core;
using Game.Data;
using Game.Start;

namespace Tests.Game;

/// <summary>The whole game as players have it, but for the window, in the first school.</summary>
public class Playthrough : TestGame
{
    static readonly byte[] tables = File.ReadAllBytes(Path.Combine(new Surroundings().ContentFolder, "tables_En"));

    /// <summary>Auntie Plum's lessons, for tests that want her to stand in the way.</summary>
    public static IReadOnlyList<GuideInfo> Lessons => [.. new MemoryDatabase(tables).GuideInfoTable.All];

    readonly Action<ImmutableBuilder>? change;

    /// <param name="change">What is different in the tables.</param>
    public Playthrough(Action<ImmutableBuilder>? change = null)
    {
        this.change = change;
        Start();
    }

    /// <summary>Starts the game, again if it runs, and waits until the player is in the school.</summary>
    public void Start()
    {
        var app = Open();
        var data = new MemoryDatabase(tables).ToImmutableBuilder();
        data.ReplaceAll<GuideInfo>([]);               // nobody stands in the way and explains
        change?.Invoke(data);
        TableManager.Instance.DB = data.Build();
        Stages.Define();
        app.Begin(Stages.First);
        Load();
    }

    /// <summary>Closes the game, and starts it again when so much time is over.</summary>
    public void StayAway(TimeSpan time)
    {
        Stop();
        Almanac.Skipped += time;
        Start();
    }

    public void GoTo(int school)
    {
        User.OnSceneChage(school);
        Load();
    }

    /// <summary>Waits until the school stands.</summary>
    public void Load()
    {
        do Pass(1 / 32f);
        while (App.Scenes.Find(Stages.Loading) != null);
    }
}
