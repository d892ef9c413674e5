using Engine;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.World;

namespace Tests.Game.World;

/// <summary>The land of the first school with its first buildings and nobody around. What costs and brings what, <see cref="RoundNumbers"/> say.</summary>
public sealed class FirstSchool : TestGame
{
    public FirstSchool()
    {
        Open();
        Land.PutUp();
        // Without an eye, new buildings do not look for a place in view.
        new Node("Camera Rig").Add<CameraController>().Node.GetBelow<Engine.Render.Camera>()!.Node.Active = false;
        TableManager.Instance.Init();
        RoundNumbers.Set(DB);
        IMgr[] managers = [User, MapMgr.Instance, BuildingSkills.Instance, GameManager.Instance];
        foreach (var manager in managers) manager.Init();
        GameDataMgr.Instance.Init();                  // looks at the school as soon as it is there
    }

    public static BuildingMgr Buildings => BuildingMgr.Instance;

    /// <summary>A new building in the hand, over a cell.</summary>
    public static BuildingItem Take(BuildingType type, int x, int y, int rotation = 1)
    {
        var building = Ground.Open.CreateBuild(Record(type, x, y, rotation), BuildingState.create);
        GameManager.Instance.BuildingSelect(building);
        return building;
    }

    /// <summary>A building that stands there.</summary>
    public BuildingItem Build(BuildingType type, int x, int y, int rotation = 1)
    {
        var data = Record(type, x, y, rotation);
        var building = Ground.Open.CreateBuild(data, BuildingState.built);
        SaveExtention.CreateBuild(data);
        building.AfterGenerate();
        return building;
    }

    static BuildingData Record(BuildingType type, int x, int y, int rotation)
    {
        var data = UserInfo.ParseBuildingInfoToData(DB.BuildingsInfoTable.FindByBuildingType(type)!);
        (data.Pos.X, data.Pos.Y, data.Rotate) = (x, y, rotation);
        return data;
    }
}
