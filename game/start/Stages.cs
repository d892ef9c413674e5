using Game.World;

namespace Game.Start;

/// <summary>The scenes in which the game plays. What is found by its name from elsewhere gets its name here.</summary>
public static class Stages
{
    public const string First = "First", Loading = SceneMgr.Loading;

    const int Size = 64;                              // cells, where a school has no ground of its own yet

    public static void Define()
    {
        App.Scenes.Define(First, () =>
        {
            if (User.Open()) Begin();
            else SecondGame.Begin();
        });
        App.Scenes.Define(Loading, () => new Node("Loading").Add<LoadingSceneMgr>());
    }

    /// <summary>What outlives every school. The launcher comes first: the others may need tables and progress.</summary>
    internal static void Begin()
    {
        new Node("Launcher").Add<Launcher>();
        new Node("Camera Rig") { Yaw = 45 }.Add<CameraController>();
        var music = new Node("Music");
        music.Add<BGMManager>();
        App.Scenes.Keep(music);
    }

    /// <summary>What every school has. Its land, its buildings and its scenery follow from the tables and the player's progress.</summary>
    internal static void School()
    {
        var scene = new Node("Scene");
        new Node("Ground", scene).Add<Ground>();
        new Node("Landscape", scene).Add<Landscape>();
        int size = DB.MapInfoTable.FindBySceneID(SceneMgr.Instance.SceneId).Where(row => row.BoxType == BoxType.Grid)
            .Select(row => Math.Max(row.BoxArray[2], row.BoxArray[3])).DefaultIfEmpty(Size).Max();
        new Node("Paths", scene) { Position = new(size / 2, 0, size / 2) }
            .Add(new PathGrid { Width = size, Depth = size, Obstacles = MapMgr.Obstacles });
    }
}
