using Engine;

namespace Kembrel;

/// <summary>Looks through all that lies below a node, parents before their children.</summary>
public static class ScriptExtend
{
    static readonly Layers ground = "Ground", ui = "UI";

    /// <summary>Those of a type, which may be an interface, on the nodes below and, if asked for, on the node itself.</summary>
    public static List<T> EX_GetComponentsInChildren<T>(this Node node, bool containSelf) where T : class
    {
        var found = new List<T>();
        node.ForAll(one =>
        {
            if (containSelf || one != node) found.AddRange(one.Components.OfType<T>());
        });
        return found;
    }

    /// <summary>Nodes with a tag: children before grandchildren. Nothing if there is none.</summary>
    public static List<Node>? FindChildByTag(this Node parent, string tagName)
    {
        var found = parent.GetDirectChildren(child => child.Tag == tagName);
        foreach (var child in parent.Children) found.AddRange(child.FindChildByTag(tagName) ?? []);
        return found.Count > 0 ? found : null;
    }

    /// <summary>Puts a node and all below it on a layer. Ground that can be hit stays the ground, and the interface the interface.</summary>
    public static void EX_SetLayer(this Node node, Layers layer) => node.ForAll(one =>
    {
        if (one.Layer != ui && (one.Layer != ground || one.Get<Collider>() == null)) one.Layer = layer;
    });
}
