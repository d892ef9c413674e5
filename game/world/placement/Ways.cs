using Game.Traits;

namespace Game.World;

/// <summary>People come to a building only if there is a way to its door.</summary>
public static class Ways
{
    /// <summary>Standing there, a building walls in no door that one can reach now, and one can come to its own.</summary>
    public static bool StayOpen(Footing footing) => Lead(footing, footing.Cell, footing.Rotate, start => BuildingMgr.Instance.All
        .Where(building => building.Footing != footing)
        .Select(Door).OfType<Vector3>().Where(door => App.Space.Paths!.CanReach(start, door)).ToArray());

    /// <summary>One can come to the door of a building that stands there.</summary>
    public static bool LeadTo(Footing footing) => LeadTo(footing, footing.Cell, footing.Rotate);
    public static bool LeadTo(Footing footing, Vector2 cell, int rotate) => Lead(footing, cell, rotate, _ => []);

    static bool Lead(Footing footing, Vector2 cell, int rotate, Func<Vector3, Vector3[]> others)
    {
        if (App.Space.Paths is not { } paths ||
            BuildingMgr.Instance.GetBuildingsByBuildingType(BuildingType.Reception) is not [var desk, ..] || Door(desk) is not { } start) return true;
        var (size, aprons) = (footing.SizeAt(rotate), footing.ApronsAt(cell, rotate));
        return paths.CanReach(start, others(start).Concat(aprons.Select(apron => apron.Centre)), new(cell.X, cell.Y, size.X, size.Y));
    }

    static Vector3? Door(BuildingItem building) => building.PointHandler.GetPosByIndex(BuildingPointType.lineUp, 0)?.WorldPosition;
}
