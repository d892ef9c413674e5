using Engine;

namespace Kembrel;

public static class TransformExtension
{
    const int MAX_PATH_LANGTH = 20;

    public static List<Node> GetDirectChildren(this Node node, Func<Node, bool>? transFunc = null) =>
        [.. transFunc == null ? node.Children : node.Children.Where(transFunc)];

    /// <summary>The names from the top down to the node, of the twenty lowest at most.</summary>
    public static string GetPathName(this Node node)
    {
        using var path = SGen.Start(node.Name);
        var above = node.Parent;
        for (int i = 1; i < MAX_PATH_LANGTH && above != null; i++, above = above.Parent) path.Insert(0, '/').Insert(0, above.Name);
        return path.ToString();
    }
}
