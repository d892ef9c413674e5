namespace Game.World;

/// <summary>The ground that a building has for itself, in each of its rotations: 1 as the tables say, up to 4.</summary>
public sealed class BuildingOccupyData
{
    readonly CellArea[][] parts;                      // each in its four rotations

    public BuildingOccupyData(BuildingsInfo record)
    {
        int[] places = record.OccupyPos, sizes = record.OccupySize;
        parts = new CellArea[places.Length / 2][];
        for (int i = 0; i < parts.Length; i++)
            parts[i] = new CellArea(places[2 * i], places[2 * i + 1], sizes[2 * i], sizes[2 * i + 1]).Turned(record.TileX, record.TileZ);
    }

    static SceneMapData Map => MapMgr.Instance.Map;

    /// <summary>Takes the cells, or gives them back.</summary>
    public void SetOccupy(int rotate, Vector2 buildingPos, bool isFree)
    {
        foreach (var part in parts)
        {
            var (x, y, width, depth) = part[rotate - 1].At(buildingPos);
            Map.SetAreaState(x, y, width, depth, isFree ? MapCellState.free : MapCellState.occupy);
        }
    }

    /// <summary>Each cell is in one of these states, and belongs to the school.</summary>
    public bool CheckMapLandableState(int rotate, Vector2 buildingPos, MapCellState states = MapCellState.free) =>
        parts.All(part => part[rotate - 1].At(buildingPos).MayTake(states));
}
