using System.Collections;
using System.Numerics;
using System.Reflection;

namespace Engine.Resources;

/// <summary>One element of a file, read and understood: makes nodes that look and behave as it says.</summary>
sealed class Part
{
    /// <summary>A property of one of the components.</summary>
    internal readonly record struct Setting(int Component, PropertyInfo Property, object? Value)
    {
        public void Apply(Node node)
        {
            try { Property.SetValue(node.Components[Component], Value); }
            catch (TargetInvocationException e) { App.Log.Failure($"{Property.Name} in {node.Source!.Where}", e.InnerException!); }
        }
    }

    public required FileLine Where { get; init; }

    /// <summary>Of the file, if this is the whole of it.</summary>
    public string? Path { get; set; }
    public string Name { get; set; } = "";
    public string Tag { get; set; } = "";
    public string? Layer { get; set; }
    public bool Active { get; set; } = true;
    public Vector3 Position { get; set; }
    public Vector3 Angles { get; set; }
    public Vector3 Scale { get; set; } = Vector3.One;

    public List<Type> Components { get; } = [];
    public List<Setting> Settings { get; } = [];
    public List<Part> Parts { get; } = [];

    /// <summary>Where bound fields are found, if not under their own names.</summary>
    public Dictionary<string, string> Paths { get; } = [];

    /// <summary>
    /// The whole tree is put together and bound before anything in it wakes, so a component finds its fields filled.
    /// </summary>
    public Node Make(Node? parent, bool? active = null)
    {
        var node = Build(parent);
        Bind(node);
        node.Active = active ?? Active;
        return node;
    }

    Node Build(Node? parent)
    {
        var node = new Node(Name, parent) { Active = false, Tag = Tag, Position = Position, Angles = Angles, Scale = Scale, Source = this };
        if (Layer != null) node.Layer = Layer;
        foreach (var type in Components) node.Add((Component)Activator.CreateInstance(type)!);
        foreach (var setting in Settings) setting.Apply(node);
        foreach (var part in Parts) part.Build(node).Active = part.Active;
        return node;
    }

    public static void Bind(Node node)
    {
        if (node.Source == null) return;              // code put it there
        foreach (var component in node.Components)
            foreach (var field in Vocabulary.BoundFields(component.GetType()))
            {
                string path = node.Source.Paths.GetValueOrDefault(field.Name) ?? field.GetCustomAttribute<BindAttribute>()!.Path ?? field.Name;
                if (Find(node, path, field.FieldType) is { } found) field.SetValue(component, found);
                else App.Templates.Report(new(node.Source.Where, $"{component.GetType().Name}.{field.Name} finds no {Wanted(field.FieldType)} at '{path}'"));
            }
        foreach (var child in node.Children) Bind(child);
    }

    static object? Find(Node node, string path, Type type)
    {
        if (Element(type) is not { } element) return Below(node, path) is { } one ? As(one, type) : null;

        // A list names its members, or the node that holds them.
        string[] names = path.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var members = names.Length > 1 ? names.Select(name => Below(node, name)) : Below(node, path)?.Children;
        if (members == null) return null;
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
        foreach (var member in members)
        {
            if (member != null && As(member, element) is { } thing) list.Add(thing);
            else if (names.Length > 1) return null;
        }
        if (!type.IsArray) return list;
        var array = Array.CreateInstance(element, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    static Node? Below(Node node, string path)
    {
        if (node.Find(path) is { } straight) return straight;
        int slash = path.IndexOf('/');
        return slash < 0 ? node.FindDeep(path) : node.FindDeep(path[..slash])?.Find(path[(slash + 1)..]);
    }

    static object? As(Node node, Type type) => type == typeof(Node) ? node : node.Components.FirstOrDefault(type.IsInstanceOfType);

    static Type? Element(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    static string Wanted(Type type) => Element(type) is { } element ? $"list of {element.Name}" : type.Name;
}
