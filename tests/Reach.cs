using System.Reflection;
using Engine;

namespace Tests;

/// <summary>What the running game holds on to.</summary>
static class Reach
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>How many objects of each of our types can be reached, and how many listeners, by the method that would be called.</summary>
    public static Dictionary<string, int> OfGame()
    {
        var counts = new Dictionary<string, int>();
        var fields = new Dictionary<Type, FieldInfo[]>();
        var known = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var open = new Stack<object>();
        Follow(typeof(App).GetField("running", BindingFlags.Static | BindingFlags.NonPublic)!.GetValue(null));
        while (open.TryPop(out var thing))
        {
            if (thing is Delegate { HasSingleTarget: true } listener) Count($"{listener.Method.DeclaringType}.{listener.Method.Name}()");
            else if (thing is not ValueType && thing.GetType().Namespace?.Split('.')[0] is "Engine" or "Game") Count($"{thing.GetType()}");

            if (thing is Array array && !array.GetType().GetElementType()!.IsPrimitive)
                foreach (var item in array) Follow(item);
            else
                foreach (var field in Fields(thing.GetType())) Follow(field.GetValue(thing));
        }
        return counts;

        void Count(string name) => counts[name] = counts.GetValueOrDefault(name) + 1;

        void Follow(object? thing)
        {
            if (thing is null or string or MemberInfo or Assembly or System.Reflection.Pointer) return;
            if (thing is ExecutionContext or Thread || thing.GetType().Namespace?.StartsWith("Xunit") == true) return;   // these lead to other tests
            if (thing is ValueType || known.Add(thing)) open.Push(thing);
        }

        FieldInfo[] Fields(Type type)
        {
            if (fields.TryGetValue(type, out var all)) return all;
            var found = new List<FieldInfo>();
            for (var part = type; part != null; part = part.BaseType)
                found.AddRange(part.GetFields(Own).Where(field => field.FieldType is { IsPrimitive: false, IsEnum: false, IsPointer: false }));
            return fields[type] = [.. found.Where(field => field.FieldType != typeof(string))];
        }
    }
}
