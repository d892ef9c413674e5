namespace Kembrel;

/// <summary>
/// Says what type an id stands for. Each node is a segment of ids, with its neighbours in ascending order and smaller segments inside.
/// </summary>
public sealed class IdsTree(uint from, uint to, Type type)
{
    IdsTree? children, lSibling, rSibling;

    public uint fromPos { get; } = from;

    /// <summary>The first id behind the segment.</summary>
    public uint toPos { get; } = to;
    public Type value { get; } = type;

    IdsTree First
    {
        get
        {
            var first = this;
            while (first.lSibling is { } left) first = left;
            return first;
        }
    }

    /// <summary>The innermost segment counts.</summary>
    public Type? Find(uint id)
    {
        var node = this;
        while (node != null && id < node.fromPos) node = node.lSibling;
        while (node != null && id >= node.toPos) node = node.rSibling;
        return node == null || id < node.fromPos ? null : node.children?.Find(id) ?? node.value;
    }

    /// <summary>Beside the segments of this level, into one of them, or around some. Returns the first of the level.</summary>
    public IdsTree Insert(IdsTree other)
    {
        IdsTree? before = null, next = First;
        while (next != null && next.toPos <= other.fromPos) (before, next) = (next, next.rSibling);
        if (next != null && next.fromPos <= other.fromPos && next.toPos >= other.toPos)
        {
            next.children = next.children?.Insert(other) ?? other;
            return First;
        }
        var inside = new List<IdsTree>();
        for (; next != null && next.fromPos < other.toPos; next = next.rSibling)
        {
            if (next.fromPos <= other.fromPos || next.toPos >= other.toPos) throw new ArgumentException("Id Segments do not intersect.");
            inside.Add(next);
        }
        foreach (var node in inside)
        {
            node.lSibling = node.rSibling = null;
            other.children = other.children?.Insert(node) ?? node;
        }
        (other.lSibling, other.rSibling) = (before, next);
        before?.rSibling = other;
        next?.lSibling = other;
        return other.First;
    }

    /// <summary>Each segment of this level, with its depth, and before its neighbour those inside.</summary>
    public void ForEach(Action<IdsTree, int> callback, int depth = 0)
    {
        for (var node = First; node != null; node = node.rSibling)
        {
            callback(node, depth);
            node.children?.ForEach(callback, depth + 1);
        }
    }

    public override string ToString() => $"[{fromPos},{toPos}):{value.Name}";

    /// <summary>A line for each segment, with a stroke for each that it lies in.</summary>
    public string ToDir()
    {
        using var text = SGen.New;
        ForEach((node, depth) => text.Append('-', depth).AppendLine(node.ToString()));
        return text.ToString();
    }
}
