using Engine;
using Engine.Render;
using Game.Core;
using Game.Data;
using Game.Traits;

namespace Game.World;

/// <summary>
/// A building of the school. The other parts of this class tell how it is placed and put down, what it is worth and what a tap
/// on it does.
/// </summary>
public sealed partial class BuildingItem : BaseBuilding
{
    Node fullRing = null!, halfRing = null!, obstacles = null!, modelRoot = null!, roof = null!;

    /// <summary>"Root/Mesh": turns with the building.</summary>
    public Node GoCenter { get; private set; } = null!;

    /// <summary>What is lifted while the building is in the hand.</summary>
    public Node GoMesh { get; private set; } = null!;

    /// <summary>The plate under a building in the hand.</summary>
    public Node GoGrid { get; private set; } = null!;

    /// <summary>It stands on the ground and not in the hand.</summary>
    public bool Landed => State is not (BuildingState.create or BuildingState.editor);

    internal void Init(BuildingsInfo record, BuildingData data, BuildingState state, string model)
    {
        (Record, Data, State) = (record, data, state);
        (BuildingPos, BuildingRotate, BuildingSize) = (new(data.Pos.X, data.Pos.Y), data.Rotate, new(record.TileX, record.TileZ));

        GoCenter = Node.Find("Root/Mesh")!;
        GoMesh = GoCenter.Find($"{record.BuildingType}")!;
        GoGrid = GoCenter.Find("BuildingGrid")!;
        fullRing = GoCenter.Find("RadiusEffect")!;
        halfRing = GoCenter.Find("RadiusEffect_Half")!;
        obstacles = GoMesh.Find("Obstacles")!;
        modelRoot = GoMesh.Find("PointList/Model/Pt1")!;
        roof = GoMesh.Find("PointList/Model/Pt2")!;
        InitFootprint();
        AfterBuildRotate();

        PointHandler = new(GoMesh.Find("PointList")!, this);
        if (record.FunctionType is 4 or 5 or 6) PointHandler.OnQueueRoleNumberChange += ShowFullQueue;
        AttributeInit();
        InitBuildPullRadius();
        SetBuildPullRadius();
        RefreshStudentEfficiency();
        ReplaceModel(model);
        if (State != BuildingState.create) ChangeAI(0);
    }

    /// <summary>The model looks where the building's record says.</summary>
    public void AfterBuildRotate()
    {
        GoCenter.Yaw = 90 * (BuildingRotate - 1);
        FaceStars();
    }

    /// <summary>A new level may bring a new look.</summary>
    public void ReplaceModel(string model)
    {
        if (modelRoot.Children.Count > 0) modelRoot.Children[0].Remove();
        new Node(model, modelRoot).Add(new Model(model));
        if (Data.PrefabStr == model) return;
        Data.PrefabStr = model;
        UserInfo.Instance.Save();
    }

    /// <summary>A new level may bring new seats.</summary>
    public void RefreshPointList() => PointHandler.RefreshPointList();
}
