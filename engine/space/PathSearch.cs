namespace Engine;

/// <summary>
/// The shortest way between two free cells that are connected: straight and slanting steps, but none around a corner.
/// It looks first where the whole way can be shortest, and searches from the end, so that the steps lead from the start to it.
/// </summary>
sealed class PathSearch(int width, int depth)
{
    const int Straight = 10, Slanting = 14;           // what a step costs

    readonly int[] cost = new int[width * depth], step = new int[width * depth], seen = new int[width * depth];
    readonly Stack<(int Cell, int Cost)>[] open = [.. Enumerable.Range(0, 32).Select(_ => new Stack<(int, int)>())];
    int search, startX, startZ;

    /// <summary>The cell after this one on the way found.</summary>
    public int After(int cell) => step[cell];

    public void Run(bool[] free, int start, int end)
    {
        search++;
        foreach (var list in open) list.Clear();
        (startX, startZ) = (start % width, start / width);
        Enter(end, end, 0);

        // a step makes the shortest whole way longer by 28 at most, so a ring of 32 lists keeps all cells in order
        for (int shortest = Rest(end); seen[start] != search || cost[start] > shortest; shortest++)
        {
            var list = open[shortest % open.Length];
            while (list.TryPop(out var next))
            {
                if (next.Cost == cost[next.Cell]) Leave(free, next.Cell);             // otherwise a cheaper way here was found since
            }
        }
    }

    void Leave(bool[] free, int cell)
    {
        int x = cell % width, z = cell / width, straight = cost[cell] + Straight, slanting = cost[cell] + Slanting;
        bool left = x > 0 && free[cell - 1], right = x < width - 1 && free[cell + 1];
        bool near = z > 0 && free[cell - width], far = z < depth - 1 && free[cell + width];
        if (left) Enter(cell - 1, cell, straight);
        if (right) Enter(cell + 1, cell, straight);
        if (near) Enter(cell - width, cell, straight);
        if (far) Enter(cell + width, cell, straight);
        if (left && near && free[cell - width - 1]) Enter(cell - width - 1, cell, slanting);
        if (right && near && free[cell - width + 1]) Enter(cell - width + 1, cell, slanting);
        if (left && far && free[cell + width - 1]) Enter(cell + width - 1, cell, slanting);
        if (right && far && free[cell + width + 1]) Enter(cell + width + 1, cell, slanting);
    }

    void Enter(int cell, int from, int price)
    {
        if (seen[cell] == search && cost[cell] <= price) return;
        seen[cell] = search;
        cost[cell] = price;
        step[cell] = from;
        open[(price + Rest(cell)) % open.Length].Push((cell, price));
    }

    /// <summary>What is left at least from a cell to the start.</summary>
    int Rest(int cell)
    {
        int x = Math.Abs(cell % width - startX), z = Math.Abs(cell / width - startZ);
        return Straight * Math.Max(x, z) + (Slanting - Straight) * Math.Min(x, z);
    }
}
