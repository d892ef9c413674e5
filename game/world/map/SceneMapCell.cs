namespace Game.World;

/// <summary>What a cell is good for; a query asks for several at once.</summary>
[Flags]
public enum MapCellState
{
    free = 2,
    occupy = 4,                                       // under a building
    stackable = 8,                                    // under the aprons of buildings, which may overlap
    disable = 32,                                     // never to be built on
    alwaysStackable = 64,                             // a street: aprons may lie on it, buildings may not
}

/// <summary>A square of the school's ground.</summary>
public struct SceneMapCell
{
    public int X, Y;
    public int StackableCount;                        // aprons that lie on it
    public bool IsLocking;                            // part of a plot that the school does not own yet
    public bool IsWaitArea;
    public int LockingLevel;                          // the land level that opens the plot
    public float Height;

    public MapCellState State
    {
        readonly get;
        set
        {
            field = value;
            StackableCount = value == MapCellState.stackable ? StackableCount + 1 : 0;
        }
    }
}
