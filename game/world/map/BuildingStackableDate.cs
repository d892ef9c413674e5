using Engine.Render;

namespace Game.World;

/// <summary>An apron: ground beside a building for its queue, which neighbours may share, in each of the four rotations.</summary>
public sealed class BuildingStackableDate
{
    /// <summary>What an apron may lie on.</summary>
    public const MapCellState Shared = MapCellState.free | MapCellState.stackable | MapCellState.alwaysStackable;

    readonly CellArea[] strip;

    BuildingStackableDate(CellArea[] strip) => this.strip = strip;

    static SceneMapData Map => MapMgr.Instance.Map;

    /// <summary>The aprons of a kind of building. Of the five numbers for each, the place tells already what the last one says.</summary>
    public static List<BuildingStackableDate> Of(BuildingsInfo record)
    {
        var strips = new List<BuildingStackableDate>();
        for (int i = 0; i + 4 < record.SharedArea.Length; i += 5)
        {
            int[] n = record.SharedArea[i..(i + 4)];
            strips.Add(new(new CellArea(n[0], n[1], n[2], n[3]).Turned(record.TileX, record.TileZ)));
        }
        return strips;
    }

    /// <summary>Lays the apron, or takes it up again.</summary>
    public void SetOccupy(int rotate, Vector2 buildingPos, bool isFree)
    {
        var (x, y, width, depth) = strip[rotate - 1].At(buildingPos);
        if (isFree) Map.RemoveStackableArea(x, y, width, depth);
        else Map.SetAreaState(x, y, width, depth, MapCellState.stackable);
    }

    /// <summary>Where it lies, for whoever draws it.</summary>
    public Area At(int rotate, Vector2 buildingPos)
    {
        var (x, y, width, depth) = strip[rotate - 1].At(buildingPos);
        return new(x, y, width, depth);
    }

    /// <summary>No building stands there, and it belongs to the school.</summary>
    public bool CheckMapLandableState(int rotate, Vector2 buildingPos) => strip[rotate - 1].At(buildingPos).MayTake(Shared);
}
