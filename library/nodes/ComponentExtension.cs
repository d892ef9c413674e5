using Engine;

namespace Kembrel;

public static class ComponentExtension
{
    public static Node? GetChild(this Node node, string name)
    {
        foreach (var child in node.Children)
            if (child.Name == name) return child;
        return null;
    }

    public static Node? GetChild(this Component component, string name) => component.Node.GetChild(name);

    public static void ForEachChild(this Node node, Action<Node> func)
    {
        if (func == null) throw new ArgumentException("func must exist when traversing child nodes");
        for (int i = 0; i < node.Children.Count; i++) func(node.Children[i]);
    }

    /// <summary>With each child's component of that type, or nothing where it has none.</summary>
    public static void ForEachChild<T>(this Node node, Action<T?> func) where T : Component =>
        node.ForEachChild(func == null ? null! : child => func(child.Get<T>()));

    public static void RemoveIfExist<T>(this Node node) where T : Component => node.Get<T>()?.Remove();
    public static void RemoveIfExist<T>(this Component component) where T : Component => component.Node.RemoveIfExist<T>();

    public static T SetObjectActive<T>(this T component, bool active = true) where T : Component
    {
        component.Node.Active = active;
        return component;
    }

    /// <summary>A new node with that component, below this one but in the middle of the world.</summary>
    public static T AddChild<T>(this Component component, string name) where T : Component, new()
    {
        var child = new Node(name);
        child.MoveTo(component.Node);
        return child.Add<T>();
    }

    public static T GetOrAdd<T>(this Component component) where T : Component, new() => component.Node.GetOrAdd<T>();
}
