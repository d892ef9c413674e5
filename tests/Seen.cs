using System.Numerics;
using Engine;
using Engine.Ui;

namespace Tests;

/// <summary>What is on the screen or in the world, by its path, which may begin anywhere: "ConfirmView/okBtn", or just "okBtn".</summary>
static class Seen
{
    /// <summary>One that is there, rather than a hidden one of that name.</summary>
    public static Node Node(string path)
    {
        var roots = App.Scenes.Roots.ToList();
        return App.Scenes.FindNode(path) ?? Among(roots, path, true) ?? Among(roots, path, false)
            ?? throw new KeyNotFoundException($"There is no node '{path}'.");
    }

    /// <summary>Where it can be tapped, in pixels of the window.</summary>
    public static Vector2 Place(string path)
    {
        var node = Node(path);
        if (node.Get<Box>() is { } box) return box.Pixels.Centre;
        return App.World.Camera?.ToScreen(node.WorldPosition) ?? throw new InvalidOperationException($"'{path}' is out of sight.");
    }

    public static string Words(string path) => Node(path).Get<Text>()!.Words;

    /// <summary>A dialog stands there, its way in behind it.</summary>
    public static bool IsOpen(string view) =>
        Among([.. App.Scenes.Roots], view, true) is { } dialog && dialog.FindDeep("panel")!.Scale.X == 1;

    static Node? Among(IReadOnlyList<Node> nodes, string path, bool live) =>
        nodes.Select(node => node.Find(path) is { } here && (here.IsLive || !live) ? here : Among(node.Children, path, live))
            .FirstOrDefault(found => found != null);
}
