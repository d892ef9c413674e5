using System.Reflection;
using Game.Data;

namespace Game.Content;

/// <summary>A mistake in the content. Its text has the form that compilers use, so that editors lead to the line.</summary>
public sealed record Mistake(string File, int Line, string Reason)
{
    public override string ToString() => $"{File}({Line}): error: {Reason}";
}

/// <summary>The tables of a folder, made into the master-data file.</summary>
public sealed class Content
{
    static readonly Type[] RowTypes =
        [.. typeof(IRow).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IRow)))];

    readonly string folder;
    readonly DatabaseBuilder builder = new();
    readonly Dictionary<Type, Dictionary<int, int>> lines = [];

    /// <summary>What could not be read. The file is worth nothing until there are none.</summary>
    public List<Mistake> Mistakes { get; } = [];
    public byte[] File => builder.Build();

    public Content(string folder)
    {
        this.folder = folder;
        foreach (string path in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            string table = Path.GetFileNameWithoutExtension(path);
            if (Array.Find(RowTypes, type => type.Name == table) is { } rowType) Compile(rowType);
            else Mistakes.Add(new(path, 1, $"there is no table {table}"));
        }
        foreach (var rowType in RowTypes)
            if (!lines.ContainsKey(rowType) && !rowType.IsAssignableTo(typeof(ISpareRow)))
                Mistakes.Add(new(PathOf(rowType), 1, "the game needs this table, and it is missing or has no rows"));
    }

    /// <summary>What can be read but would not play well. A mistake that many rows share, because they have it from one line, is told once.</summary>
    public List<Mistake> Check()
    {
        var found = new List<(Type Table, int? Row, string Reason)>();
        try
        {
            DataCheck.Run(new MemoryDatabase(File), Path.Combine(folder, ".."), (table, row, reason) => found.Add((table, row, reason)));
        }
        catch (InvalidDataException error)
        {
            return [new(folder, 1, error.Message)];
        }
        return [.. found.Distinct().GroupBy(mistake => (mistake.Table, mistake.Reason)).Select(same =>
        {
            var first = same.First();
            string others = same.Count() > 1 ? $" and {same.Count() - 1} more" : "";
            string where = first.Row is { } row ? $"row {row}{others}: " : "";
            return new Mistake(PathOf(first.Table), LineOf(first.Table, first.Row), where + first.Reason);
        })];
    }

    string PathOf(Type rowType) => Path.Combine(folder, $"{rowType.Name}.txt");

    int LineOf(Type rowType, int? row) => lines.GetValueOrDefault(rowType)?.GetValueOrDefault(row ?? 0, 1) ?? 1;

    void Compile(Type rowType) =>
        typeof(Content).GetMethod(nameof(CompileTable), BindingFlags.NonPublic | BindingFlags.Instance)!
            .MakeGenericMethod(rowType).Invoke(this, null);

    void CompileTable<T>() where T : class, IRow, new()
    {
        string path = PathOf(typeof(T));
        var table = new TableCompiler<T>(System.IO.File.ReadAllLines(path), (line, reason) => Mistakes.Add(new(path, line, reason)));
        if (table.Rows.Count > 0) lines[typeof(T)] = table.LineOfID;
        builder.Append(table.Rows);
    }
}
