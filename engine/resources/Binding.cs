using System.Collections;
using System.Reflection;

namespace Engine.Resources;

/// <summary>Fills the <see cref="BindAttribute">bound</see> fields of components with what lies below their nodes.</summary>
static class Binding
{
    public static void Fill(Node node)
    {
        if (node.Source is not { } source) return;    // code put it there
        foreach (var component in node.Components)
            foreach (var field in Vocabulary.BoundFields(component.GetType()))
            {
                string path = source.Paths.GetValueOrDefault(field.Name) ?? field.GetCustomAttribute<BindAttribute>()!.Path ?? field.Name;
                if (Find(node, path, field.FieldType) is { } found) field.SetValue(component, found);
                else if (!MayLack(field))
                    App.Templates.Report(new(source.Where, $"{field.DeclaringType!.Name}.{field.Name} finds no {Kind(field)} at '{path}'"));
            }
        foreach (var child in node.Children) Fill(child);
    }

    static object? Find(Node node, string path, Type type)
    {
        if (Member(type) is not { } member) return Below(node, path) is { } one ? As(one, type) : null;

        // A list names its members, or the node that holds them.
        string[] names = path.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var nodes = names.Length > 1 ? names.Select(name => Below(node, name)) : Below(node, path)?.Children;
        if (nodes == null) return null;
        var things = nodes.Select(n => n == null ? null : As(n, member)).ToList();
        if (names.Length > 1 && things.Contains(null)) return null;
        things.RemoveAll(thing => thing == null);     // a heading among the rows, say

        var array = Array.CreateInstance(member, things.Count);
        ((ICollection)things).CopyTo(array, 0);
        return type.IsArray ? array : Activator.CreateInstance(type, array);
    }

    /// <summary>The nearest node of that name, or a path that begins at one.</summary>
    static Node? Below(Node node, string path)
    {
        if (node.Find(path) is { } straight) return straight;
        int slash = path.IndexOf('/');
        return slash < 0 ? node.FindDeep(path) : node.FindDeep(path[..slash])?.Find(path[(slash + 1)..]);
    }

    static object? As(Node node, Type type) => type == typeof(Node) ? node : node.Components.FirstOrDefault(type.IsInstanceOfType);

    /// <summary>A field declared as nullable is one that not every screen fills.</summary>
    static bool MayLack(FieldInfo field) => new NullabilityInfoContext().Create(field).ReadState == NullabilityState.Nullable;

    /// <summary>Of what a list or array consists.</summary>
    static Type? Member(Type type) => type.IsArray ? type.GetElementType() : type.IsGenericType ? type.GetGenericArguments()[0] : null;

    static string Kind(FieldInfo field) => Member(field.FieldType) is { } member ? $"list of {member.Name}" : field.FieldType.Name;
}
