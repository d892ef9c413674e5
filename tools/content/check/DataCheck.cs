using System.Collections;
using System.Numerics;
using Game.Data;

namespace Game.Content;

/// <summary>
/// Finds what would break the game or bore its players: names without a row, numbers out of range, texts of the wrong form, tasks
/// that nobody can finish. The fields' own rules stand at the fields; the others here, by subject.
/// </summary>
public sealed partial class DataCheck
{
    /// <summary>Told of each mistake: the table, the row's ID if one row is to blame, and the reason.</summary>
    public delegate void Report(Type table, int? row, string reason);

    readonly MemoryDatabase data;
    readonly Global settings;
    readonly string content, models, effects;
    readonly HashSet<string> pictures, clips, figures;
    readonly Report report;
    readonly Dictionary<Type, Dictionary<int, IRow>> tables;
    readonly HashSet<Type> missed = [];

    DataCheck(MemoryDatabase data, string content, Report report)
    {
        this.data = data;
        this.content = content;
        models = Path.Combine(content, "models");
        effects = Path.Combine(content, "effects");
        pictures = Pictures(Path.Combine(content, "sprites"));
        clips = Clips(Path.Combine(models, "people.glb"));
        figures = Figures(models);
        settings = data.GlobalSetting;
        this.report = report;
        tables = data.Tables.ToDictionary(table => table.RowType, table => table.Rows.ToDictionary(row => row.ID));
    }

    /// <param name="content">The folder of all content, for the models and pictures that rows name.</param>
    public static void Run(MemoryDatabase data, string content, Report report)
    {
        var check = new DataCheck(data, content, report);
        foreach (var (row, reason) in data.Validate()) check.Wrong(row, reason);
        check.Fields();
        check.Settings();
        check.Schools();
        check.Buildings();
        check.Behaviour();
        check.Acting();
        check.People();
        check.Tasks();
        check.Progress();
        check.Rewards();
        check.Texts();
        check.Names();
    }

    // How rules speak

    void Wrong(IRow row, string reason) => report(row.GetType(), row.ID, reason);

    void Need(bool condition, IRow row, string reason)
    {
        if (!condition) Wrong(row, reason);
    }

    /// <summary>For rules that no single row breaks.</summary>
    void NeedIn<T>(bool condition, string reason) where T : IRow
    {
        if (!condition) report(typeof(T), null, reason);
    }

    void NeedRow<T>(IRow row, string field, BigInteger id) where T : IRow => NeedRow(typeof(T), row, field, id);

    void NeedRow(Type table, IRow row, string field, BigInteger id)
    {
        if (tables[table].Count > 0)
            Need(id <= int.MaxValue && tables[table].ContainsKey((int)id), row, $"{field}: there is no {table.Name} {id}");
        else if (missed.Add(table)) report(table, null, $"it has no rows yet, but {row.GetType().Name} needs some");
    }

    void NeedRows<T>(string why, params IEnumerable<int> ids) where T : IRow
    {
        foreach (int id in ids) NeedIn<T>(tables[typeof(T)].ContainsKey(id), $"row {id} is missing: {why}");
    }

    void NeedUnique<T, K>(IEnumerable<T> rows, string fields, Func<T, K> key) where T : IRow
    {
        foreach (var group in rows.GroupBy(key))
            foreach (var again in group.Skip(1)) Wrong(again, $"{fields}: row {group.First().ID} has {group.Key} already");
    }

    /// <summary>The numbers go first, first + 1 and on, in the order of the rows.</summary>
    void NeedSteps<T>(IEnumerable<T> rows, string field, int first, Func<T, int> number) where T : IRow
    {
        foreach (var row in rows)
        {
            Need(number(row) == first, row, $"{field}: {number(row)} stands where {first} belongs");
            first = number(row) + 1;
        }
    }

    /// <summary>Reads a text of numbers such as "1001,10,12,1;1002,4,4,2", and passes on the entries that are sound.</summary>
    List<BigInteger[]> Entries(IRow row, string field, string text, int least, int most)
    {
        var entries = new List<BigInteger[]>();
        foreach (string entry in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = entry.Split(',');
            var numbers = parts.Select(part => BigInteger.TryParse(part, out var number) ? number : (BigInteger?)null).ToArray();
            if (numbers.Contains(null)) Wrong(row, $"{field}: \"{entry}\" is not made of numbers");
            else if (parts.Length < least || parts.Length > most)
                Wrong(row, $"{field}: \"{entry}\" has {parts.Length} numbers and not {(least == most ? least : $"{least} to {most}")}");
            else entries.Add([.. numbers.Select(number => number!.Value)]);
        }
        return entries;
    }

    /// <summary>Reads "kind,amount,kind,amount".</summary>
    void NeedReward(IRow row, string field, string text, params int[] kinds)
    {
        foreach (var entry in Entries(row, field, text, 2, 20))
        {
            Need(entry.Length % 2 == 0, row, $"{field}: a kind has no amount");
            for (int i = 0; i + 1 < entry.Length; i += 2)
            {
                Need(kinds.Any(kind => kind == entry[i]), row, $"{field}: kind {entry[i]} is not paid here");
                Need(entry[i + 1] > 0, row, $"{field}: it pays {entry[i + 1]}");
            }
        }
    }

    // The rules that stand at the fields

    void Fields()
    {
        foreach (var (table, rows) in tables)
            foreach (var field in table.GetProperties())
            {
                object[] rules = field.GetCustomAttributes(true);
                bool isSigned = rules.Any(rule => rule is SignedAttribute);
                foreach (var row in rows.Values)
                {
                    object? value = field.GetValue(row);
                    if (!isSigned)
                        foreach (object number in Numbers(value).Where(IsBelowZero)) Wrong(row, $"{field.Name}: {number} is below zero");
                    foreach (object word in Numbers(value).Where(number => number is Enum && !Enum.IsDefined(number.GetType(), number)))
                        Wrong(row, $"{field.Name}: {word} is no {word.GetType().Name}");
                    foreach (object rule in rules) Field(row, field.Name, value, rule);
                }
            }
    }

    static IEnumerable<object> Numbers(object? value) => value switch
    {
        null or string => [],
        IDictionary map => map.Keys.Cast<object>().Concat(map.Values.Cast<object>()),
        IEnumerable list => list.Cast<object>(),
        _ => [value],
    };

    static bool IsBelowZero(object number) => number is int and < 0 or float and < 0 || number is BigInteger { Sign: < 0 };

    void Field(IRow row, string name, object? value, object rule)
    {
        switch (rule)
        {
            case SpareAttribute:
                Need(value is null or "" or 0 or 0f or false or ICollection { Count: 0 } or BigInteger { IsZero: true }, row,
                    $"{name}: nothing reads this");
                break;
            case WithinAttribute within:
                foreach (int number in Numbers(value))
                    Need(number >= within.Least && number <= within.Most, row, $"{name}: {number} is not {within.Least} to {within.Most}");
                break;
            case LengthAttribute length:
                Need(((Array)value!).Length == length.Length, row,
                    $"{name}: {((Array)value).Length} numbers instead of {length.Length}");
                break;
            case PictureAttribute:
                foreach (string picture in ((string)value!).Split(';', StringSplitOptions.RemoveEmptyEntries))
                    Need(pictures.Contains(picture), row, $"{name}: there is no picture {picture}");
                break;
            default:
                if (!rule.GetType().IsGenericType) break;
                var table = rule.GetType().GetGenericArguments()[0];
                var ids = value switch
                {
                    int id => [id],
                    int[] list => list,
                    IDictionary map => map.Keys.Cast<int>(),
                    _ => [],
                };
                foreach (int id in ids.Where(id => id > 0)) NeedRow(table, row, name, id);
                break;
        }
    }
}
