using System.Globalization;

namespace Kembrel;

/// <summary>Turns the values of a <see cref="KJson"/> into what the caller needs. Whole numbers keep their low bits.</summary>
public static class KJsonUtility
{
    public static object? Check(IReadOnlyDictionary<string, object?> map, string key) =>
        map.TryGetValue(key, out object? value) ? value : throw new KJsonException($"[KJsonUtility (Parse)Check] key {key} not exist ");

    public static object? Check(IReadOnlyList<object?> seq, int index) =>
        index >= 0 && index < seq.Count ? seq[index]
            : throw new KJsonException($"[KJsonUtility (Parse)Check] index {index} is out of range ");

    public static KJson? Json(IReadOnlyDictionary<string, object?> map, string key) => Check(map, key) as KJson;
    public static bool Bool(IReadOnlyDictionary<string, object?> map, string key) => ObjectToBool(Check(map, key));
    public static int Int(IReadOnlyDictionary<string, object?> map, string key) => ObjectToInt(Check(map, key));
    public static uint Uint(IReadOnlyDictionary<string, object?> map, string key) => ObjectToUint(Check(map, key));
    public static long Long(IReadOnlyDictionary<string, object?> map, string key) => ObjectToLong(Check(map, key));
    public static float Float(IReadOnlyDictionary<string, object?> map, string key) => ObjectToFloat(Check(map, key));
    public static double Double(IReadOnlyDictionary<string, object?> map, string key) => ObjectToDouble(Check(map, key));
    public static string String(IReadOnlyDictionary<string, object?> map, string key, string? format = null) =>
        ObjectToString(Check(map, key), format);

    public static KJson? Json(IReadOnlyList<object?> seq, int index) => Check(seq, index) as KJson;
    public static bool Bool(IReadOnlyList<object?> seq, int index) => ObjectToBool(Check(seq, index));
    public static int Int(IReadOnlyList<object?> seq, int index) => ObjectToInt(Check(seq, index));
    public static uint Uint(IReadOnlyList<object?> seq, int index) => ObjectToUint(Check(seq, index));
    public static long Long(IReadOnlyList<object?> seq, int index) => ObjectToLong(Check(seq, index));
    public static float Float(IReadOnlyList<object?> seq, int index) => ObjectToFloat(Check(seq, index));
    public static double Double(IReadOnlyList<object?> seq, int index) => ObjectToDouble(Check(seq, index));
    public static string String(IReadOnlyList<object?> seq, int index, string? format = null) => ObjectToString(Check(seq, index), format);

    public static bool ObjectToBool(object? value) => value is bool truth ? truth : throw Mismatch("Bool", value);

    public static int ObjectToInt(object? value) => value switch
    {
        int whole => whole,
        long whole => (int)whole,
        float number => (int)number,
        double number => (int)number,
        _ => throw Mismatch("Int", value),
    };

    public static uint ObjectToUint(object? value) => value switch
    {
        uint whole => whole,
        int whole => (uint)whole,
        long whole => (uint)whole,
        float number => number < 0 ? (uint)(int)number : (uint)number,
        double number => number < 0 ? (uint)(int)number : (uint)number,
        _ => throw Mismatch("Int", value),
    };

    public static long ObjectToLong(object? value) => value switch
    {
        long whole => whole,
        int whole => whole,
        float number => (long)number,
        double number => (long)number,
        _ => throw Mismatch("Long", value),
    };

    public static float ObjectToFloat(object? value) => value switch
    {
        float number => number,
        double number => (float)number,
        int whole => whole,
        long whole => whole,
        _ => throw Mismatch("Float", value),
    };

    public static double ObjectToDouble(object? value) => value switch
    {
        double number => number,
        float number => number,
        int whole => whole,
        long whole => whole,
        _ => throw Mismatch("Double", value),
    };

    /// <summary>The format has a place {0} for the value.</summary>
    public static string ObjectToString(object? value, string? format = null)
    {
        if (!string.IsNullOrWhiteSpace(format)) return string.Format(CultureInfo.InvariantCulture, format, value);
        return value?.ToString() ?? throw Mismatch("String", value);
    }

    static KJsonException Mismatch(string wanted, object? value) =>
        new($"[KJsonUtility (Parse){wanted}] type of mapitem is dismatch  ,{value ?? "null"} ({value?.GetType().Name ?? "null"})");
}
