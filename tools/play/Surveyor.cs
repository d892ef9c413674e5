using Game.World;

namespace Play;

/// <summary>Packs buildings closely, as players learn to do: side by side, with queues on the streets and before other doors.</summary>
static class Surveyor
{
    /// <summary>False when it fits nowhere.</summary>
    public static bool FindPlace(BuildingItem building)
    {
        var footing = building.Footing;
        var map = MapMgr.Instance.GetMapSize();
        var (best, least) = ((footing.Cell, footing.Rotate), int.MaxValue);
        for (int rotate = 1; rotate <= 4; rotate++)
            for (int x = 0; x < map.X; x += Footing.Step)
                for (int y = 0; y < map.Y; y += Footing.Step)
                {
                    if (!footing.IsFreeAt(new(x, y), rotate)) continue;
                    (footing.Cell, footing.Rotate) = (new(x, y), rotate);
                    int lost = Waste(footing);
                    if (lost < least && Ways.StayOpen(footing)) (best, least) = ((footing.Cell, rotate), lost);
                }
        (footing.Cell, footing.Rotate) = best;
        return least < int.MaxValue;
    }

    /// <summary>What has to go so that a building fits in; nothing if not even that helps.</summary>
    /// <param name="spare">What could go, the least useful first.</param>
    public static List<BuildingItem> InTheWayOf(BuildingItem building, IEnumerable<BuildingItem> spare)
    {
        var gone = new List<BuildingItem>();
        bool fits = false;
        foreach (var other in spare)
        {
            other.Footing.SetOccupy(true);
            gone.Add(other);
            if (fits = FindPlace(building)) break;
        }
        foreach (var other in gone.AsEnumerable().Reverse().ToArray())
        {
            other.Footing.SetOccupy(false);
            if (!fits || building.Footing.IsFree) gone.Remove(other);
            else other.Footing.SetOccupy(true);
        }
        foreach (var other in gone) other.Footing.SetOccupy(false);
        return gone;
    }

    /// <summary>Free ground under its queue, and around its walls.</summary>
    static int Waste(Footing footing)
    {
        int waste = 0;
        foreach (var apron in footing.Aprons()) waste += 2 * Free((int)apron.X, (int)apron.Z, (int)apron.Width, (int)apron.Depth);
        var (cell, size) = (footing.Cell, footing.Size);
        return waste + Free((int)cell.X - 1, (int)cell.Y - 1, (int)size.X + 2, (int)size.Y + 2);
    }

    static int Free(int x, int y, int width, int depth)
    {
        int free = 0;
        var map = MapMgr.Instance.GetMapSize();
        for (int i = Math.Max(0, -x); i < width && x + i < map.X; i++)
            for (int k = Math.Max(0, -y); k < depth && y + k < map.Y; k++)
                if (MapMgr.Instance.CheckPointState(x + i, y + k) == MapCellState.free) free++;
        return free;
    }
}
