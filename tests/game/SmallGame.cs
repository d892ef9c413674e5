using Engine;
using Game.Core;
using Game.Data;
using Game.Start;
using Game.World;

namespace Tests.Game;

/// <summary>The settings belong to the whole process, so tests that load tables run one after the other.</summary>
[CollectionDefinition("Tables", DisableParallelization = true)]
public class Tables;

/// <summary>A game with two schools and little else, in a folder of its own.</summary>
public sealed class SmallGame : IDisposable
{
    static readonly byte[] tables = new DatabaseBuilder()
        .Append<Global>(
        [
            new() { ID = 1, GameStartDate = [2000, 1, 1], OnlineGameTime = 2, LevelLine = 4, EventTriggerTime = new() { [7] = 2 } },
        ])
        .Append<SceneInfo>(
        [
            new()
            {
                ID = 1001, Name = "First school", Scenes = "School1", InitMoney = 1000, InitHonor = 7, CoinLevel = 1,
                InitBuildings = "5001,10,12,1;;5002,20,12,2;",
            },
            new() { ID = 1002, Name = "Second school", Scenes = "School2", FirstRunMoney = 300, InitHonor = 5, CoinLevel = 2 },
        ])
        .Append<BuildingsInfo>(
        [
            new() { ID = 5001, BuildingType = BuildingType.Reception },
            new() { ID = 5002, BuildingType = BuildingType.Store_Weapon, FunctionType = 3 },
        ])
        .Append<BuildUpgradeInfo>([new() { ID = 1, BuildID = 5002, Level = 1, UpgradeCost = new() { [77] = 10 } }])
        .Append<HonorInfo>([Honor(2, 100), Honor(3, 200), Honor(4, 400), Honor(5, 1)])
        .Append<CoinInfo>(Enumerable.Range(1, 6).Select(id => new CoinInfo { ID = id, TransRate = 10 }))
        .Append<CourseInfo>([new() { ID = 1 }, new() { ID = 2 }, new() { ID = 3 }])
        .Append<WuGongLevelInfo>([new() { ID = 1 }, new() { ID = 2, Exp = 100 }, new() { ID = 3, Exp = 300 }])
        .Append<AnnounceInfo>(
        [
            new() { ID = 1, Level = 1, StudentRefresh = 2, WaveNum = new() { [3] = 1, [5] = 3 } },
            new() { ID = 2, Level = 2, StudentRefresh = 1, WaveNum = new() { [4] = 1 } },
        ])
        .Append(new[] { "Save_Title", "Save_Newer", "Save_Older", "Save_Lost", "Save_Fails" }
            .Select((key, id) => new Language { ID = id + 1, Index = key, Value = key }))
        .Build();

    readonly string folder = Directory.CreateTempSubdirectory("lanterns").FullName;
    App? app;

    public SmallGame()
    {
        Almanac = new() { SaveFolder = folder };
        Start();
    }

    public Almanac Almanac { get; }
    public static UserInfo User => UserInfo.Instance;

    /// <summary>Starts the game, again if it runs, and waits until the player is in the school.</summary>
    public void Start()
    {
        Stop();
        app = new(Almanac);
        TableManager.Instance.DB = new(tables);
        Stages.Define();
        app.Begin(Stages.First);
        foreach (var school in TableManager.Instance.DB.SceneInfoTable.All) App.Scenes.Define(school.Scenes, () => new Node("Ground", new Node("Scene")).Add<Ground>());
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
        Directory.Delete(folder, true);
    }

    static HonorInfo Honor(int level, int need) => new() { ID = level, Scenes = 1001, HonorLevel = level, NeedHonor = need };
}
