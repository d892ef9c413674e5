using Engine;
using Engine.Render;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>What people walk around until a new building stands.</summary>
static class Scaffold
{
    public static void PutUp(BuildingItem building)
    {
        var row = building.Record;
        string model = $"scaffold-{row.TileX}x{row.TileZ}";
        var scaffold = new Node(model, building.Node.Parent) { Layer = MapMgr.Obstacles, Position = building.Node.Position, Yaw = building.Footing.Yaw };
        scaffold.Add(new Model(model));
        scaffold.Add(new Collider { Size = new(row.TileX, 1, row.TileZ) });
        EffectMgr.Instance.ShowEffectById(row.BuildEffect, scaffold, default);
        AudioMgr.Instance.Play("build-place");
        ClockMgr.Instance.RegisterClock(GlobalSetting.Building_Title_Jiazao, () =>
        {
            scaffold.Remove();
            if (!building.Node.Exists) return;
            building.Node.Active = true;
            building.ChangeAI(0);
            building.OnCreateBuildDown();
            AudioMgr.Instance.Play("build-finish");
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildBuilding, 1);
        }, 0, ClockType.fixdUpdate);
    }
}
