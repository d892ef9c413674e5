using Game.Data;

namespace Game.World;

/// <summary>A building of the school. Where it stands, what is tapped and what it earns are in the parts of this class.</summary>
public sealed partial class BuildingItem : BaseBuilding
{
    /// <summary>The node at "Root/Mesh", which turns with the building. Its child is the building's frame.</summary>
    public Engine.Node GoCenter { get; private set; } = null!;

    /// <summary>Lifted while the building is in the hand; its tag tells the finger what it touches.</summary>
    public Engine.Node GoMesh { get; private set; } = null!;

    public void Init(BuildingsInfo record, BuildingData data, BuildingState state)
    {
        (Record, Data, State) = (record, data, state);
        BuildingSize = new(record.TileX, record.TileZ);
        PointHandler = new(GoMesh.Find("PointList")!, this);
    }

    protected override void RefreshStudentEfficiency() { }
}
