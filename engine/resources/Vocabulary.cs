using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Engine.Render;
using Engine.Ui;

namespace Engine.Resources;

/// <summary>An attribute, with the values of a template's parameters in place.</summary>
readonly record struct Word(string Name, string Value);

/// <summary>What the words in files mean: elements, component classes, their properties, and how values are written.</summary>
static class Vocabulary
{
    /// <summary>An element: the components it has from the start, and what it says about them.</summary>
    internal readonly record struct Kind(Type[] Components, params Word[] Words);

    static readonly Dictionary<string, Kind> kinds = new()
    {
        ["node"] = new([]),
        ["stack"] = new([typeof(Box)]),
        ["row"] = new([typeof(Box)], new Word("flow", "row")),
        ["col"] = new([typeof(Box)], new Word("flow", "column")),
        ["grid"] = new([typeof(Box)], new Word("flow", "grid")),
        ["scroll"] = new([typeof(Box), typeof(Scroll)], new Word("flow", "column")),
        ["text"] = new([typeof(Box), typeof(Text)], new Word("at", "left")),
        ["icon"] = new([typeof(Box), typeof(Image)], new Word("whole", "yes")),
        ["button"] = new([typeof(Box), typeof(Button)]),
        ["bar"] = new([typeof(Box), typeof(Bar)]),
        ["field"] = new([typeof(Box), typeof(Field)], new Word("at", "left")),
        ["choice"] = new([typeof(Box), typeof(Choice)]),
        ["burst"] = new([typeof(Box), typeof(Burst)]),
        ["hole"] = new([typeof(Box), typeof(Hole)], new Word("w", "fill"), new Word("h", "fill")),
    };

    /// <summary>Attributes that need a component which their element does not have by itself.</summary>
    static readonly Dictionary<string, Type> bringers = new()
    {
        ["sprite"] = typeof(Image), ["alpha"] = typeof(Fade),
    };

    static readonly ConcurrentDictionary<Assembly, ILookup<string, Type>> classes = [];

    static readonly ConcurrentDictionary<Type, Dictionary<string, PropertyInfo>> properties = [];
    static readonly ConcurrentDictionary<Type, FieldInfo[]> boundFields = [];

    public static bool Knows(string element, out Kind kind) => kinds.TryGetValue(element, out kind);

    public static Type? Bringer(string word) => bringers.GetValueOrDefault(word);

    /// <summary>The component class of that name, wherever it lives.</summary>
    public static Type Class(string name)
    {
        var found = Find(name);
        if (found.Length == 0)
        {
            // An assembly is loaded only when its code first runs, which may be later than its screens are read.
            foreach (var user in AppDomain.CurrentDomain.GetAssemblies().Where(UsesEngine))
                foreach (var used in user.GetReferencedAssemblies()) Assembly.Load(used);
            found = Find(name);
        }
        return found.Length == 1 ? found[0] : throw new FormatException(found.Length == 0
            ? $"there is no component '{name}'" : $"there are {found.Length} components named '{name}'");
    }

    static Type[] Find(string name) =>
        [.. AppDomain.CurrentDomain.GetAssemblies().SelectMany(assembly => classes.GetOrAdd(assembly, Components)[name])];

    static ILookup<string, Type> Components(Assembly assembly) =>
        (UsesEngine(assembly) ? assembly.GetTypes() : [])
            .Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract).ToLookup(type => type.Name);

    static bool UsesEngine(Assembly assembly)
    {
        var engine = typeof(Component).Assembly;
        return assembly == engine || assembly.GetReferencedAssemblies().Any(r => r.Name == engine.GetName().Name);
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
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            var fields = new List<FieldInfo>();
            for (var t = type; t != typeof(Component) && t != null; t = t.BaseType)
                fields.InsertRange(0, t.GetFields(own).Where(f => f.IsDefined(typeof(BindAttribute))));
            return [.. fields];
        });

    public static object Value(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text is ['#', .. var key] ? App.Templates.Text(key) : text;
        if (type == typeof(bool)) return IsYes(text);
        if (type == typeof(float)) return Number(text);
        if (type == typeof(int)) return (int)Number(text);
        if (type == typeof(Vector2))
            return Numbers(text) switch
            {
                [var both] => new Vector2(both),
                [var x, var y] => new(x, y),
                _ => throw new FormatException($"'{text}' should be one or two numbers"),
            };
        if (type == typeof(Vector3)) return Vector(text);
        if (type == typeof(Colour)) return Colour.Parse(text, App.Interface.Theme.Colours);
        if (type == typeof(Func<float, float>))
            return typeof(Ease).GetField(text)?.GetValue(null) ?? throw new FormatException($"there is no curve '{text}'");
        if (type == typeof(TextStyle)) return App.Interface.Theme.Style(text);
        if (type.IsEnum)
            return Enum.TryParse(type, text, true, out object? value) ? value
                : throw new FormatException($"'{text}' should be one of {string.Join(", ", Enum.GetNames(type)).ToLowerInvariant()}");
        if (type.GetMethod("Parse", [typeof(string)]) is { } parse)
            return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null)!;
        throw new FormatException($"a {type.Name} cannot be written in a file");
    }

    public static Vector3 Vector(string text) => Numbers(text) switch
    {
        [var all] => new(all),
        [var x, var y, var z] => new(x, y, z),
        _ => throw new FormatException($"'{text}' should be one or three numbers"),
    };

    /// <summary>Everything but nothing, "no", "false" and "0": so a template's empty parameter can hide something.</summary>
    public static bool IsYes(string text) => text is not ("" or "no" or "false" or "0");

    public static float[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number)];
    public static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number
        : throw new FormatException($"'{text}' is no number");
}
