using Engine.Render;

namespace Game.World;

/// <summary>
/// How many more halls the land has room for, if they are put up one beside the other as a tidy person would. So a proposal can be measured
/// by what it leaves.
/// </summary>
sealed class Room
{
    const int Step = Footing.Step;
    const int Plenty = 40;                            // steps of ground, ten halls: with so much left nobody needs to be tidy

    enum Ground : byte { Taken, Shared, Free }        // an apron may lie on both of the last

    static readonly (int Wide, int Deep)[] halls = [(3, 3), (3, 2), (2, 2)];          // in steps, the larger first

    readonly int width, depth;
    readonly Ground[] land, plan;                     // as it is, and as it would be

    public Room()
    {
        var size = MapMgr.Instance.GetMapSize() / Step;
        (width, depth) = ((int)size.X, (int)size.Y);
        (land, plan) = (new Ground[width * depth], new Ground[width * depth]);
        for (int i = 0; i < land.Length; i++)
        {
            var cells = new CellArea(Step * (i % width), Step * (i / width), Step, Step);
            land[i] = cells.MayTake(MapCellState.free) ? Ground.Free : cells.MayTake(BuildingStackableDate.Shared) ? Ground.Shared : Ground.Taken;
        }
    }

    /// <summary>The steps of ground under the halls that still fit when something stands there, as long as they are few.</summary>
    public int LeftBeside(Footing footing, Vector2 cell, int rotate)
    {
        var size = footing.SizeAt(rotate);
        var (body, aprons) = (new Area(cell.X, cell.Y, size.X, size.Y), footing.ApronsAt(cell, rotate).ToArray());
        int most = 0;
        // Who begins with the large ones, or in one corner, may fit in fewer than who begins otherwise.
        for (int first = 0; first < halls.Length; first++)
            for (int corner = 0; corner < 4; corner++)
            {
                land.CopyTo(plan, 0);
                Lay(body, Ground.Taken);
                foreach (var apron in aprons) Lay(apron, Ground.Shared);
                int taken = 0;
                foreach (var (wide, deep) in halls.AsSpan(first))
                {
                    taken += PutUp(wide, deep, Ground.Shared, corner);            // first where a street is before the door
                    taken += PutUp(wide, deep, Ground.Free, corner);
                }
                if (taken >= Plenty) return Plenty;
                most = Math.Max(most, taken);
            }
        return most;

        void Lay(Area cells, Ground ground) =>
            this.Lay((int)cells.X / Step, (int)cells.Z / Step, (int)cells.Width / Step, (int)cells.Depth / Step, ground);
    }

    int PutUp(int wide, int deep, Ground beforeDoor, int corner)
    {
        int taken = 0;
        for (int i = 0; i < plan.Length; i++)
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
