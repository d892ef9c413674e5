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
        Binding.Fill(node);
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
}
