using Engine.Ui;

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

    /// <summary>Sets out a grid of so many things, three beside each other at most, so that none stands alone below the others.</summary>
    public static void SetOut(this Box grid, int things) => grid.Columns = things == 4 ? 2 : Math.Clamp(things, 1, 3);

    /// <summary>Writes the words named "key" and "value" in a row.</summary>
    public static void Write(this Node row, string key, string value)
    {
        row.FindDeep<Text>("key").Words = key;
        row.FindDeep<Text>("value").Words = value;
    }

    /// <summary>The same for an attribute, which has a "sign", too.</summary>
    public static void Write(this Node row, AttributeInfo? attribute, string value)
    {
        row.Find<Image>("sign").Sprite = attribute?.SecondIcon ?? "";
        row.Write(attribute?.AttrName ?? "", value);
    }
}
