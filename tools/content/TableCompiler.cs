using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;
using Game.Data;

namespace Game.Content;

/// <summary>Makes the rows of one table out of its text file.</summary>
public sealed partial class TableCompiler<T> where T : class, IRow, new()
{
    const int Many = 1000;                            // in a range: more are a slip, and would take minutes

    static readonly PropertyInfo[] Fields = typeof(T).GetProperties();
    static readonly HashSet<PropertyInfo> MayBeAbsent =
        [.. Fields.Where(field => new NullabilityInfoContext().Create(field).WriteState == NullabilityState.Nullable)];

    readonly Action<int, string> wrong;
    readonly HashSet<string> namesUsed = [];
    readonly Dictionary<string, Formula> formulas = [];
    readonly HashSet<(int Line, string Field)> faulty = []; // told already: many rows may share a formula

    public List<T> Rows { get; } = [];
    public Dictionary<int, int> LineOfID { get; } = [];

    /// <param name="wrong">Told every mistake, with its line.</param>
    public TableCompiler(string[] lines, Action<int, string> wrong)
    {
        this.wrong = wrong;
        var written = new TableText(lines, wrong).Rows;
        foreach (var row in written)
        {
            try
            {
                foreach (var single in Spread(row)) Make(single);
            }
            catch (FormulaException error)
            {
                wrong(row.Line, error.Message);
            }
        }
        CheckNames(written);
    }

    /// <summary>A range in a field that holds a single number makes one row for each of its numbers.</summary>
    IEnumerable<WrittenRow> Spread(WrittenRow row)
    {
        foreach (var (name, value) in row.Values)
        {
            if (value.Parameters != null || !value.Text.Contains("..") || !HoldsNumber(name)) continue;
            return ReadRange(new(value.Text, namesUsed), new RowScope(row, ReadFormula)).SelectMany(number =>
                Spread(row with { Own = new(row.Own) { [name] = value with { Text = number.ToString() } } }));
        }
        return [row];
    }

    /// <summary>A field of a single number, or a name of the designer's own.</summary>
    static bool HoldsNumber(string name) =>
        Array.Find(Fields, field => field.Name == name)?.PropertyType is not { } type || type.IsPrimitive || type == typeof(BigInteger);

    void Make(WrittenRow written)
    {
        if (written.Find("ID") == null) written.Own["ID"] = new($"{(Rows.Count == 0 ? 1 : Rows[^1].ID + 1)}", written.Line);
        var scope = new RowScope(written, ReadFormula);
        var row = new T();
        foreach (var field in Fields)
        {
            if (written.Find(field.Name) is not { } value) continue;
            try
            {
                field.SetValue(row, Read(field, value.Text, scope));
            }
            catch (FormulaException error)
            {
                string where = written.Own.ContainsKey(field.Name) ? "" : $", for the row in line {written.Line}";
                if (faulty.Add((value.Line, field.Name))) wrong(value.Line, $"{field.Name}: {error.Message}{where}");
            }
        }
        if (!LineOfID.TryAdd(row.ID, written.Line)) wrong(written.Line, $"line {LineOfID[row.ID]} has a row with ID {row.ID} already");
        Rows.Add(row);
    }

    /// <summary>A misspelt field would look like a name of the designer's own, which no formula uses.</summary>
    void CheckNames(List<WrittenRow> rows)
    {
        var known = namesUsed.Concat(Fields.Select(field => field.Name)).ToHashSet();
        var strangers = rows.SelectMany(row => row.Values).Where(value => !known.Contains(value.Key));
        foreach (var (name, value) in strangers.DistinctBy(value => value.Key))
            wrong(value.Line, $"{name} is no field of {typeof(T).Name}, and no formula uses it");
    }

    object? Read(PropertyInfo field, string text, IScope scope)
    {
        if (text != "none") return Read(field.PropertyType, text, scope);
        if (MayBeAbsent.Contains(field)) return null;
        throw new FormulaException("it cannot be absent: write \"\" for empty, or \"none\" for the word");
    }

    object Read(Type type, string text, IScope scope)
    {
        if (type == typeof(string)) return ReadText(text, scope);
        if (type.IsEnum && Enum.TryParse(type, text, out var name)) return name;
        if (type.IsArray) return ReadList(type.GetElementType()!, text, scope);
        if (typeof(IDictionary).IsAssignableFrom(type)) return ReadMap(type, text, scope);
        return Convert(type, ReadFormula(text)(scope));
    }

    string ReadText(string text, IScope scope)
    {
        if (text.Count(letter => letter == '"') % 2 == 1) throw new FormulaException("a quote is not closed");
        if (text is ['"', .., '"']) text = text[1..^1];
        return Calculated().Replace(text, formula => ReadFormula(formula.Groups[1].Value)(scope).ToString());
    }

    Array ReadList(Type element, string text, IScope scope)
    {
        if (element.IsEnum && ReadNames(element, text) is { } names) return names;
        var numbers = new List<Exact>();
        if (text is not ("" or "\"\""))
        {
            var reader = new FormulaReader(text, namesUsed);
            do numbers.AddRange(ReadRange(reader, scope));
            while (reader.Take(","));
            reader.ExpectEnd();
        }
        var list = Array.CreateInstance(element, numbers.Count);
        for (int i = 0; i < numbers.Count; i++) list.SetValue(Convert(element, numbers[i]), i);
        return list;
    }

    /// <summary>Nothing if there are other words among them, or formulas.</summary>
    static Array? ReadNames(Type type, string text)
    {
        string[] words = text.Split(',');
        var names = Array.CreateInstance(type, words.Length);
        for (int i = 0; i < words.Length; i++)
        {
            if (!Enum.TryParse(type, words[i], out object? name)) return null;
            names.SetValue(name, i);
        }
        return names;
    }

    IDictionary ReadMap(Type type, string text, IScope scope)
    {
        var map = (IDictionary)Activator.CreateInstance(type)!;
        if (text is "" or "\"\"") return map;
        var (keyType, valueType) = (type.GetGenericArguments()[0], type.GetGenericArguments()[1]);
        var reader = new FormulaReader(text, namesUsed);
        do
        {
            object[] keys = keyType == typeof(string)
                ? [reader.TakeText(':')]
                : [.. ReadRange(reader, scope).Select(key => Convert(keyType, key))];
            reader.Expect(":");
            object value = valueType == typeof(string)
                ? ReadText(reader.TakeText(','), scope)
                : Convert(valueType, reader.Next()(scope));
            foreach (object key in keys)
            {
                if (map.Contains(key)) throw new FormulaException($"key {key} stands there twice");
                map.Add(key, value);
            }
        }
        while (reader.Take(","));
        reader.ExpectEnd();
        return map;
    }

    /// <summary>One number, or all those of a range such as 1..30.</summary>
    static IEnumerable<Exact> ReadRange(FormulaReader reader, IScope scope)
    {
        var first = reader.Next()(scope);
        if (!reader.Take("..")) return [first];
        var last = reader.Next()(scope);
        if (last.CompareTo(first) < 0) throw new FormulaException($"{first}..{last} holds no number");
        if ((last - first).CompareTo(Many) > 0) throw new FormulaException($"{first}..{last} holds too many numbers");
        return Enumerable.Range(0, (last - first).Count() + 1).Select(step => first + step);
    }

    static object Convert(Type type, Exact number)
    {
        if (type == typeof(BigInteger)) return number.Whole();
        if (type == typeof(float)) return (float)number.ToDouble();
        if (type == typeof(bool)) return number.CompareTo(0) != 0;
        var whole = number.Whole();
        if (whole >= int.MinValue && whole <= int.MaxValue) return type.IsEnum ? Enum.ToObject(type, (int)whole) : (int)whole;
        throw new FormulaException($"{whole} is too large for this field");
    }

    Formula ReadFormula(string text)
    {
        if (!formulas.TryGetValue(text, out var formula)) formulas[text] = formula = FormulaReader.Read(text, namesUsed);
        return formula;
    }

    [GeneratedRegex("`([^`]*)`")]
    private static partial Regex Calculated();
}
