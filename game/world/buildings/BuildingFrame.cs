using System.Numerics;
using Engine;
using Engine.Render;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>
/// Puts the nodes of a building together. Its code and that of its guests find them by their paths:
/// <code>
/// Root/Mesh                turns with the building; RadiusEffect, RadiusEffect_Half and BuildingGrid lie on the ground
///     BaseClassRoom        named after the kind; lifted in the hand, and what the finger hits
///         PointList        Student, Master and LineUp with a node for each place; Judgement before the door
///             Model        Pt1 holds the model, Pt2 what hangs above the roof
///         Obstacles        what nobody walks through
/// </code>
/// </summary>
public static class BuildingFrame
{
    const float Doorstep = 0.7f;                      // from the wall to where people stand before they go in

    static readonly Layers layer = "Building";
    static readonly (string Group, string Kind)[] places = [("Student", "student"), ("Master", "master"), ("LineUp", "queue")];

    public static BuildingItem Create(BuildingData data, BuildingState state, Node parent)
    {
        var db = TableManager.Instance.DB;
        var record = db.BuildingsInfoTable.FindByBuildingType((BuildingType)data.BuildType)!;
        string model = data.PrefabStr != "" ? data.PrefabStr : db.BuildUpgradeInfoTable.FindByBuildIDAndLevel(record.ID, 1)?.FurnitureLevels ?? "";
        var plan = Plan.Of(model);

        var building = new Node($"{data.Id}", parent);
        var centre = new Node("Mesh", new("Root", building));
        new Node("BuildingGrid", centre) { Active = false };
        new Node("RadiusEffect", centre) { Active = false }.Add(new Model("reach") { CastsShadow = false });
        new Node("RadiusEffect_Half", centre) { Active = false }.Add(new Model("reach") { CastsShadow = false, Colour = Colour.White with { A = 30 } });

        var mesh = new Node($"{record.BuildingType}", centre) { Layer = layer, Tag = db.ReactionInfoTable.FindByID(record.ReactionID)?.Tag ?? "" };
        float height = Math.Clamp(MathF.Min(plan.Size.X, plan.Size.Y), 2, 5);
        mesh.Add(new Collider { Centre = new(0, height / 2, 0), Size = new(plan.Size.X, height, plan.Size.Y) });

        // some have a yard before the door, and there one may walk
        float back = -plan.Size.Y / 2, front = plan.Door.Z > 0 ? plan.Door.Z : -back;
        new Node("Obstacles", mesh) { Layer = MapMgr.Obstacles }
            .Add(new Collider { Centre = new(0, 0.5f, (back + front) / 2), Size = new(plan.Size.X - 0.1f, 1, front - back - 0.1f) });
        AddPoints(new("PointList", mesh), plan, new(plan.Door.X, 0, front + Doorstep), height);

        var item = new BuildingItem();
        building.Add(item);
        item.Init(record, data, state, model);
        return item;
    }

    static void AddPoints(Node points, Plan plan, Vector3 doorstep, float height)
    {
        foreach (var (group, kind) in places)
        {
            var seats = new Node(group, points);
            foreach (var seat in plan.Seats)
                if (seat.Kind == kind) new Node($"{seats.Children.Count}", seats) { Position = seat.Place, Yaw = seat.Yaw, Tag = seat.Clip };
        }
        new Node("Judgement", points) { Position = doorstep };
        var model = new Node("Model", points);
        new Node("Pt1", model);
        new Node("Pt2", model) { Position = new(0, height + 1, plan.Size.Y / 2) };
    }
}
