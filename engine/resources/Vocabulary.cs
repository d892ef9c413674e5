using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Engine.Render;
using Engine.Ui;

namespace Engine.Resources;

/// <summary>What the words in files mean: elements, component classes, their properties, and how values are written.</summary>
static class Vocabulary
{
    /// <summary>An element: the components it has from the start, and what it says about them.</summary>
    internal readonly record struct Kind(Type[] Components, params (string Word, string Value)[] Settings);

    static readonly Dictionary<string, Kind> kinds = new()
    {
        ["node"] = new([]),
        ["stack"] = new([typeof(Box)]),
        ["row"] = new([typeof(Box)], ("flow", "row")),
        ["col"] = new([typeof(Box)], ("flow", "column")),
        ["grid"] = new([typeof(Box)], ("flow", "grid")),
        ["scroll"] = new([typeof(Box), typeof(Scroll)], ("flow", "column")),
        ["text"] = new([typeof(Box), typeof(Text)], ("at", "left")),
        ["icon"] = new([typeof(Box), typeof(Image)], ("whole", "yes")),
        ["button"] = new([typeof(Box), typeof(Button)]),
        ["bar"] = new([typeof(Box), typeof(Bar)]),
        ["field"] = new([typeof(Box), typeof(Field)], ("at", "left")),
        ["choice"] = new([typeof(Box), typeof(Choice)]),
        ["hole"] = new([typeof(Box), typeof(Hole)], ("w", "fill"), ("h", "fill")),
    };

    /// <summary>Attributes that need a component which their element does not have by itself.</summary>
    static readonly Dictionary<string, Type> bringers = new()
    {
        ["sprite"] = typeof(Image), ["click"] = typeof(Button), ["alpha"] = typeof(Fade),
    };

    static readonly ConcurrentDictionary<Assembly, ILookup<string, Type>> classes = [];

    static readonly ConcurrentDictionary<Type, Dictionary<string, PropertyInfo>> properties = [];
    static readonly ConcurrentDictionary<Type, FieldInfo[]> boundFields = [];

    public static bool Knows(string element, out Kind kind) => kinds.TryGetValue(element, out kind);

    public static Type? Bringer(string word) => bringers.GetValueOrDefault(word);

    /// <summary>The component class of that name, wherever it lives.</summary>
    public static Type Class(string name)
    {
        // The assemblies are asked each time: one is loaded only when its code first runs.
        var found = AppDomain.CurrentDomain.GetAssemblies().SelectMany(a => classes.GetOrAdd(a, Components)[name]).ToArray();
        return found.Length == 1 ? found[0] : throw new FormatException(found.Length == 0
            ? $"there is no component '{name}'" : $"there are {found.Length} components named '{name}'");
    }

    static ILookup<string, Type> Components(Assembly assembly)
    {
        var engine = typeof(Component).Assembly;
        bool mayHaveSome = assembly == engine || assembly.GetReferencedAssemblies().Any(r => r.Name == engine.GetName().Name);
        return (mayHaveSome ? assembly.GetTypes() : []).Where(t => t.IsSubclassOf(typeof(Component)) && !t.IsAbstract).ToLookup(t => t.Name);
    }

    /// <summary>What an attribute can set on a component.</summary>
    public static PropertyInfo? Property(Type component, string word) =>
        properties.GetOrAdd(component, static type =>
        {
            var words = new Dictionary<string, PropertyInfo>(StringComparer.OrdinalIgnoreCase);
            foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
                if (property.SetMethod is { IsPublic: true } && property.DeclaringType != typeof(Component))
                    words[property.GetCustomAttribute<WordAttribute>()?.Word ?? property.Name] = property;
            return words;
        }).GetValueOrDefault(word);

    /// <summary>The fields to be filled with nodes and components, those of base classes first.</summary>
    public static FieldInfo[] BoundFields(Type component) =>
        boundFields.GetOrAdd(component, static type =>
        {
            var fields = new List<FieldInfo>();
            for (var t = type; t != typeof(Component) && t != null; t = t.BaseType)
                fields.InsertRange(0, t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                    .Where(f => f.IsDefined(typeof(BindAttribute))));
            return [.. fields];
        });

    public static object Value(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return IsYes(text);
        if (type == typeof(float)) return Number(text);
        if (type == typeof(int)) return int.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(Vector2)) return Numbers(text) is [var x, .. var rest] ? new Vector2(x, rest is [var y] ? y : x) : default;
        if (type == typeof(Vector3)) return Numbers(text) is [var x, .. var rest] ? rest is [var y, var z] ? new(x, y, z) : new Vector3(x) : default;
        if (type == typeof(Colour)) return Colour.Parse(text, App.Interface.Theme.Colours);
        if (type == typeof(TextStyle)) return App.Interface.Theme.Style(text);
        if (type.IsEnum)
            return Enum.TryParse(type, text, true, out object? value) ? value
                : throw new FormatException($"'{text}' should be one of {string.Join(", ", Enum.GetNames(type)).ToLowerInvariant()}");
        if (type.GetMethod("Parse", [typeof(string)]) is { } parse) return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null)!;
        throw new FormatException($"a {type.Name} cannot be written in a file");
    }

    /// <summary>Everything but nothing, "no", "false" and "0": so a template's empty parameter can hide something.</summary>
    public static bool IsYes(string text) => text is not ("" or "no" or "false" or "0");

    static float[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number)];
    static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number
        : throw new FormatException($"'{text}' is no number");
}
