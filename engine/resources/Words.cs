namespace Engine;

/// <summary>The name under which files set a property, where that is not the property's own.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class WordAttribute(string word) : Attribute
{
    public string Word { get; } = word;
}

/// <summary>
/// A field that is filled with the node of that name below the component's own, or with a component on it; a list is
/// filled with the node's children. A file may say otherwise: <c>is="TaskView" rows="first second"</c>. Each must be found,
/// but for those declared as nullable.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class BindAttribute(string? path = null) : Attribute
{
    public string? Path { get; } = path;
}

/// <summary>A component that can tell what the file it came from asks for in vain: a sprite, a sound, a text.</summary>
public interface IChecked
{
    void Check(Action<string> report);
}
