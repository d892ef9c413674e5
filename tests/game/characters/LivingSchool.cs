using System.Numerics;
using Engine;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.World;

namespace Tests.Game.Characters;

/// <summary>A full school on the land of the first one, with everybody's minds and nobody's body.</summary>
public sealed class LivingSchool : IDisposable
{
    const int MostTitles = 9;

    readonly string folder = Directory.CreateTempSubdirectory("lanterns").FullName;
    readonly App app;

    /// <param name="wanted">So many buildings, as long as there is room.</param>
    public LivingSchool(int wanted = 30)
    {
        app = new(new Almanac { SaveFolder = folder });
        new Node("Clocks").Add<Clocks>();
        new Node("Camera Rig").Add<CameraController>().Node.GetBelow<Engine.Render.Eye>()!.Enabled = false;
        new Node("Paths") { Position = new(32, 0, 32) }.Add(new PathGrid { Width = 64, Depth = 64, Obstacles = MapMgr.Obstacles });
        new Node("Ground", new("Scene")).Add<Ground>();
        TableManager.Instance.Init();
        UserInfo.Instance.Init();
        UserInfo.Instance.SceneData.GroudLv = 99;
        foreach (IMgr manager in (IMgr[])[MapMgr.Instance, BuildingMgr.Instance, GameManager.Instance]) manager.Init();
        Build(wanted);
        RoleManager.Instance.Init();
        foreach (int[] first in SceneMgr.Instance.Row.InitMaster.Chunk(4)) Hire(first[0]);
    }

    public static RoleManager People => RoleManager.Instance;
    public static IReadOnlyList<BuildingItem> Buildings => BuildingMgr.Instance.All;

    public static AbilityMaster Hire(int kind) => People.CreateRole(new RoleLocalData
    {
        Id = ++UserInfo.Instance.DefaultMasterUIDIndex, TableId = (uint)kind, State = UnitState.Wait, AiState = 1,
    })!;

    static void Build(int wanted)
    {
        var kinds = TableManager.Instance.DB.BuildingsInfoTable.All.Where(row => row.FunctionType is 1 or 3 or 8 || row.BuildingType == BuildingType.Lounge).ToArray();
        for (int i = 0, misses = 0; Buildings.Count < wanted && misses < kinds.Length; i++)
            misses = Put(kinds[i % kinds.Length]) ? 0 : misses + 1;
    }

    static bool Put(BuildingsInfo row)
    {
        var data = UserInfo.ParseBuildingInfoToData(row);
        for (int x = 0; x < 60; x += 4)
            for (int y = 0; y < 60; y += 4)
            {
                if (!new Footing(row).IsFreeAt(new(x, y), 3)) continue;
                (data.Pos.X, data.Pos.Y, data.Rotate) = (x, y, 3);
                SaveExtention.CreateBuild(data);
                Ground.Open.CreateBuild(data, BuildingState.built).AfterGenerate();
                return true;
            }
        return false;
    }

    public void Pass(double seconds, float frame = 1 / 8f) => app.Pass(seconds, frame);

    public void Dispose()
    {
        app.Dispose();
        Directory.Delete(folder, true);
    }

    sealed class Clocks : Component, IFrame, IFixedStep
    {
        public void Frame() => ClockMgr.Instance.Update();
        public void FixedStep() => ClockMgr.Instance.FixedUpdate();
    }
}
