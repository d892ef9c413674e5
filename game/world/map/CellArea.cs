namespace Game.World;

/// <summary>A rectangle of cells. On a building's plan it counts from the building's own corner.</summary>
readonly record struct CellArea(int X, int Y, int Width, int Depth)
{
    public CellArea At(Vector2 place) => this with { X = X + (int)place.X, Y = Y + (int)place.Y };

    /// <summary>Each cell is in one of these states, and belongs to the school.</summary>
    public bool MayTake(MapCellState states)
    {
        var map = MapMgr.Instance.Map;
        if (map.GetPointIsLocking(X, Y) > 0) return false;            // quick: most land that is not bought is known by its first corner
        return map.GetAreaState(X, Y, Width, Depth, states) && !map.GetAreaLocking(X, Y, Width, Depth);
    }

    /// <summary>The same part of a building, once for each of the four rotations.</summary>
    public CellArea[] Turned(int buildingWidth, int buildingDepth)
    {
        var turned = new CellArea[4];
        var part = this;
        for (int i = 0; i < 4; i++)
        {
            turned[i] = part;
            part = new(part.Y, buildingWidth - part.X - part.Width, part.Depth, part.Width);
            (buildingWidth, buildingDepth) = (buildingDepth, buildingWidth);
        }
        return turned;
    }
}
