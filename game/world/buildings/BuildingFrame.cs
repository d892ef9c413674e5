namespace Game.World;

/// <summary>
/// Puts the nodes of a building together. Its code and that of its guests find them by their paths:
/// <code>
/// Root/Mesh                turns with the building
///     BaseClassRoom        named after the kind; lifted in the hand, and what the finger hits
///         PointList        Student, Master and LineUp with a node for each place; Judgement before the door
///             Model        Pt1 holds the model, Pt2 what hangs above the roof
///         Obstacles        what nobody walks through
/// </code>
/// </summary>
static class BuildingFrame
{
    const float Doorstep = 0.7f;                      // from the wall to where people stand before they go in

    static readonly Layers layer = "Building";
    static readonly (string Group, string Kind)[] places = [("Student", "student"), ("Master", "master"), ("LineUp", "queue")];

    public static BuildingItem Create(BuildingData data, BuildingState state, Node parent)
    {
        var record = DB.BuildingsInfoTable.FindByBuildingType((BuildingType)data.BuildType)!;
        var building = new Node($"{data.Id}", parent);
        var mesh = new Node($"{record.BuildingType}", new("Mesh", new("Root", building)))
        {
            Layer = layer, Tag = DB.ReactionInfoTable.FindByID(record.ReactionID)?.Tag ?? "",
        };
        mesh.Add<Collider>();
        new Node("Obstacles", mesh) { Layer = MapMgr.Obstacles }.Add<Collider>();
        var points = new Node("PointList", mesh);
        foreach (var (group, _) in places) new Node(group, points);
        new Node("Judgement", points);
        var model = new Node("Model", points);
        new Node("Pt1", model);
        new Node("Pt2", model);

        var item = new BuildingItem();
        building.Add(item);
        item.Init(record, data, state,
            data.PrefabStr != "" ? data.PrefabStr : DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(record.ID, 1)?.FurnitureLevels ?? "");
        return item;
    }

    /// <summary>Gives everything its place in a model. A later model has room for everybody who is in an earlier one.</summary>
    public static void Fit(Node mesh, Plan plan)
    {
        float height = Math.Clamp(plan.Height, 2, 5);      // for taps: a bench needs more, and roofs are narrow at the top
        Size(mesh, new(0, height / 2, 0), new(plan.Size.X, height, plan.Size.Y));

        // some have a yard before the door, and there one may walk
        float back = -plan.Size.Y / 2, front = plan.Door.Z > 0 ? plan.Door.Z : -back;
        Size(mesh.Find("Obstacles")!, new(0, 0.5f, (back + front) / 2), new(plan.Size.X - 0.1f, 1, front - back - 0.1f));
        mesh.Find("PointList/Judgement")!.Position = new(plan.Door.X, 0, front + Doorstep);
        mesh.Find("PointList/Model/Pt2")!.Position = new(0, height + 1, plan.Size.Y / 2);

        foreach (var (group, kind) in places)
        {
            var (seats, count) = (mesh.Find("PointList/" + group)!, 0);
            foreach (var seat in plan.Seats)
            {
                if (seat.Kind != kind) continue;
                var place = count < seats.Children.Count ? seats.Children[count] : new($"{count}", seats);
                place.Position = seat.Place;
                place.Yaw = seat.Yaw;
                place.Tag = seat.Clip;
                count++;
            }
        }

        static void Size(Node node, Vector3 centre, Vector3 size)
        {
            var collider = node.Get<Collider>()!;
            (collider.Centre, collider.Size) = (centre, size);
        }
    }
}
