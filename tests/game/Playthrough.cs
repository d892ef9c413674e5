using Engine;
using Game.Core;
using Game.Data;
using Game.Start;

namespace Tests.Game;

/// <summary>
/// The whole game as players have it, but for the window: in the first school, with a calendar, dice and a save folder of its own.
/// </summary>
public class Playthrough : IDisposable
{
    static readonly byte[] tables = File.ReadAllBytes(Path.Combine(new Surroundings().ContentFolder, "tables_En"));

    readonly Action<ImmutableBuilder>? change;
    App? app;
    public App App => app!;

    /// <param name="change">What is different in the tables.</param>
    public Playthrough(Action<ImmutableBuilder>? change = null)
    {
        this.change = change;
        Start();
    }

    public Almanac Almanac { get; } = new() { SaveFolder = Directory.CreateTempSubdirectory("lanterns").FullName };
    public static UserInfo User => UserInfo.Instance;

    /// <summary>Starts the game, again if it runs, and waits until the player is in the school.</summary>
    public void Start()
    {
        Stop();
        app = new(Almanac);
        var data = new MemoryDatabase(tables).ToImmutableBuilder();
        change?.Invoke(data);
        TableManager.Instance.DB = data.Build();
        Stages.Define();
        app.Begin(Stages.First);
        Load();
    }

    public void Stop()
    {
        app?.Dispose();
        app = null;
    }

    public void Load()
    {
        do Pass(1 / 32f);
        while (App.Scenes.Find(Stages.Loading) != null);
    }

    public void Pass(double seconds) => app!.Pass(seconds);

    public void Dispose()
    {
        Stop();
        Directory.Delete(Almanac.SaveFolder, true);
        GC.SuppressFinalize(this);
    }
}
