using Engine.Render;

namespace Game.World;

/// <summary>
/// What people walk around until a new building stands. The building itself is let fall first; in the dust that it raises the masons put up
/// their poles around it.
/// </summary>
static class Scaffold
{
    const float Swing = 0.12f, Fall = 0.13f, Give = 0.1f, Dust = 0.2f;        // seconds: up, down, until it gives way, and is hidden in dust
    const float High = 0.7f;                          // cells by which it is swung up before it falls

    /// <param name="height">At which the building floats now.</param>
    public static void PutUp(BuildingItem building, float height)
    {
        var row = building.Record;
        string model = $"scaffold-{row.TileX}x{row.TileZ}";
        var scaffold = new Node(model, building.Node.Parent)
        {
            Layer = MapMgr.Obstacles, Position = building.Node.Position, Yaw = building.Footing.Yaw,
        };
        scaffold.Add(new Collider { Size = new(row.TileX, 1, row.TileZ) });
        LetFall(building, height, scaffold, model);
        ClockMgr.Instance.After(GlobalSetting.Building_Title_Jiazao, () =>
        {
            scaffold.Remove();
            if (!building.Node.Exists) return;
            building.Node.Active = true;
            building.OnCreateBuildDown();
            building.House.SpringUp();
            building.GoMesh.Get<Audio_3DMgr>()!.PlayAudio("build-finish");
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildBuilding, 1);
        }, ClockType.fixdUpdate);
    }

    static void LetFall(BuildingItem building, float height, Node scaffold, string poles)
    {
        var house = new Node("House", scaffold) { Position = height * Vector3.UnitY };
        house.Add(new Model(building.House.Model.Name) { Moves = true });
        var swing = App.Tweens.MoveY(house, height + High, Swing);
        var fall = App.Tweens.MoveY(house, 0, Fall);
        swing.Curve = Ease.OutQuad;
        fall.Curve = Ease.InQuad;
        App.Tweens.Sequence(swing, fall).Then(() =>
        {
            EffectMgr.Instance.ShowEffectById(building.Record.BuildEffect, scaffold.Parent!, scaffold.Position);
            App.Speaker.PlayAt(scaffold.WorldPosition, "build-place");
            App.Tweens.Sequence(App.Tweens.Scale(house, new(1.06f, 0.8f, 1.06f), Give), App.Tweens.Scale(house, Vector3.One, Dust)).Then(() =>
            {
                house.Remove();
                scaffold.Add(new Model(poles) { Moves = true });      // so that it is gone in the very frame in which the building stands
            });
        });
    }
}
