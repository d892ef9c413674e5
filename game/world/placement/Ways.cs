using Game.Traits;

namespace Game.World;

/// <summary>People come to a building only if there is a way to its door.</summary>
public static class Ways
{
    /// <summary>Standing there, a building walls in no door that one can reach now, and one can come to its own.</summary>
    public static bool StayOpen(Footing footing)
    {
        if (App.Space.Paths is not { } paths ||
            BuildingMgr.Instance.GetBuildingsByBuildingType(BuildingType.Reception) is not [var desk, ..] || Door(desk) is not { } start) return true;
        var doors = BuildingMgr.Instance.All.Where(building => building.Footing != footing).Select(Door).OfType<Vector3>()
            .Where(door => paths.CanReach(start, door)).Concat(footing.Aprons().Select(apron => apron.Centre)).ToArray();
        var (cell, size) = (footing.Cell, footing.Size);
        return paths.CanReach(start, doors, new(cell.X, cell.Y, size.X, size.Y));
    }

    static Vector3? Door(BuildingItem building) => building.PointHandler.GetPosByIndex(BuildingPointType.lineUp, 0)?.WorldPosition;
}
