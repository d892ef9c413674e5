using Engine;

namespace Game.Framework;

public static class Rows
{
    /// <summary>
    /// Shows things in a list: each has a copy of the row, which itself stays hidden. Copies lie behind the row and are used again.
    /// </summary>
    public static void Fill<T>(this Node row, IReadOnlyList<T> things, Action<Node, T> show)
    {
        var list = row.Parent!.Children;
        int next = row.Index + 1;
        foreach (var thing in things)
        {
            if (next == list.Count || list[next].Name != row.Name) row.Copy().Index = next;
            var copy = list[next++];
            show(copy, thing);
            copy.Active = true;
        }
        for (; next < list.Count && list[next].Name == row.Name; next++) list[next].Active = false;
    }
}
