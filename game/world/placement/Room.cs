using Engine.Render;

namespace Game.World;

/// <summary>
/// What else the land has room for, if it is put up one beside the other as a tidy person would: the halls that this lantern and the next
/// allow, and then any. So a proposal can be measured by what it leaves.
/// </summary>
sealed class Room
{
    const int Step = Footing.Step;
    const int Plenty = 40;                            // steps of ground, ten halls: with so much left nobody needs to be tidy
    const int Soon = 8;                               // how many of the halls to come it looks at

    enum Ground : byte { Taken, Shared, Free }        // an apron may lie on both of the last

    static readonly (int Wide, int Deep)[] halls = [(3, 3), (3, 2), (2, 2)];          // in steps, the larger first

    readonly int width, depth;
    readonly Ground[] land, plan;                     // as it is, and as it would be
    readonly (int Wide, int Deep)[] toCome;

    public Room(BuildingsInfo inHand)
    {
        toCome = [.. DB.BuildingsInfoTable.All
            .Where(row => row.TypeFlag == TypeFlag.Classroom && row.Order > 0)
            .Where(row => row.SceneUnlock <= 0 || User.UserData.SceneMap.ContainsKey(row.SceneUnlock))
            .SelectMany(row => ToCome(row, BuildingMgr.Instance.GetBuildingCount(row.BuildingType) + (row == inHand ? 1 : 0)))
            .Where(next => next.Title <= User.TitleId + 1).OrderBy(next => next.Title).Select(next => next.Size).Take(Soon)];
        var size = MapMgr.Instance.GetMapSize() / Step;
        (width, depth) = ((int)size.X, (int)size.Y);
        land = new Ground[width * depth];
        plan = new Ground[width * depth];
        for (int i = 0; i < land.Length; i++)
        {
            var cells = new CellArea(Step * (i % width), Step * (i / width), Step, Step);
            land[i] = cells.MayTake(MapCellState.free) ? Ground.Free : cells.MayTake(BuildingStackableDate.Shared) ? Ground.Shared : Ground.Taken;
        }
    }

    /// <summary>The title that allows each further one of a kind, and its size in steps.</summary>
    static IEnumerable<(int Title, (int, int) Size)> ToCome(BuildingsInfo row, int standing)
    {
        for (int number = standing + 1; row.TitleUnlockNumber.Values.Any(most => most >= number); number++)
            yield return (row.TitleUnlockNumber.Where(entry => entry.Value >= number).Min(entry => entry.Key), (row.TileX / Step, row.TileZ / Step));
    }

    /// <summary>
    /// What still fits when something stands there: halls to come, the next one above all, and then the steps of ground under any halls, as long
    /// as they are few.
    /// </summary>
    public int LeftBeside(Footing footing, Vector2 cell, int rotate)
    {
        var size = footing.SizeAt(rotate);
        var (body, aprons) = (new Area(cell.X, cell.Y, size.X, size.Y), footing.ApronsAt(cell, rotate).ToArray());
        int next = 0, most = 0;
        for (int corner = 0; corner < 4; corner++)
        {
            Begin();
            next = Math.Max(next, PutUpNext(corner));
        }
        // Who begins with the large ones, or in one corner, may fit in fewer than who begins otherwise.
        for (int first = 0; first < halls.Length && most < Plenty; first++)
            for (int corner = 0; corner < 4 && most < Plenty; corner++)
            {
                Begin();
                int taken = 0;
                foreach (var (wide, deep) in halls.AsSpan(first))
                {
                    taken += PutUp(wide, deep, Ground.Shared, corner);            // first where a street is before the door
                    taken += PutUp(wide, deep, Ground.Free, corner);
                }
                most = Math.Max(most, Math.Min(taken, Plenty));
            }
        return next * (Plenty + 1) + most;

        void Begin()
        {
            land.CopyTo(plan, 0);
            Lay(body, Ground.Taken);
            foreach (var apron in aprons) Lay(apron, Ground.Shared);
        }

        void Lay(Area cells, Ground ground) =>
            this.Lay((int)cells.X / Step, (int)cells.Z / Step, (int)cells.Width / Step, (int)cells.Depth / Step, ground);
    }

    /// <summary>The halls to come that fit, as digits: the first weighs more than all after it.</summary>
    int PutUpNext(int corner)
    {
        int digits = 0;
        foreach (var (wide, deep) in toCome)
            digits = 2 * digits + (PutUp(wide, deep, Ground.Shared, corner, 1) > 0 || PutUp(wide, deep, Ground.Free, corner, 1) > 0 ? 1 : 0);
        return digits;
    }

    /// <param name="most">How many of them.</param>
    int PutUp(int wide, int deep, Ground beforeDoor, int corner, int most = int.MaxValue)
    {
        int taken = 0;
        for (int i = 0; i < plan.Length && taken < (long)most * wide * deep; i++)
        {
            var (x, y) = (i % width, i / width);
            if (corner % 2 == 1) x = width - 1 - x;
            if (corner / 2 == 1) y = depth - 1 - y;
            if (plan[y * width + x] != Ground.Free) continue;
            if (PutUp(x, y, wide, deep, beforeDoor) || wide != deep && PutUp(x, y, deep, wide, beforeDoor)) taken += wide * deep;
        }
        return taken;
    }

    /// <summary>With its door on one of the long sides.</summary>
    bool PutUp(int x, int y, int wide, int deep, Ground beforeDoor)
    {
        if (!Is(x, y, wide, deep, Ground.Free, Ground.Free)) return false;
        if (wide >= deep && (Door(x, y - 1, wide, 1) || Door(x, y + deep, wide, 1)) ||
            deep >= wide && (Door(x - 1, y, 1, deep) || Door(x + wide, y, 1, deep)))
        {
            Lay(x, y, wide, deep, Ground.Taken);
            return true;
        }
        return false;

        bool Door(int x, int y, int wide, int deep)
        {
            if (!Is(x, y, wide, deep, Ground.Shared, beforeDoor)) return false;
            Lay(x, y, wide, deep, Ground.Shared);
            return true;
        }
    }

    bool Is(int x, int y, int wide, int deep, Ground least, Ground most)
    {
        if (x < 0 || y < 0 || x + wide > width || y + deep > depth) return false;
        for (int row = y; row < y + deep; row++)
            for (int column = x; column < x + wide; column++)
                if (plan[row * width + column] is var ground && (ground < least || ground > most)) return false;
        return true;
    }

    void Lay(int x, int y, int wide, int deep, Ground ground)
    {
        for (int row = Math.Max(y, 0); row < Math.Min(y + deep, depth); row++)
            for (int column = Math.Max(x, 0); column < Math.Min(x + wide, width); column++) plan[row * width + column] = ground;
    }
}
