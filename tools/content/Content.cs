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
    static readonly Type[] RowTypes = [.. typeof(IRow).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IRow)))];

    readonly DatabaseBuilder _builder = new();
    readonly Dictionary<Type, Dictionary<int, int>> _lines = [];

    public List<Mistake> Mistakes { get; } = [];
    public byte[] File => _builder.Build();

    public Content(string folder)
    {
        foreach (string path in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            string table = Path.GetFileNameWithoutExtension(path);
            if (Array.Find(RowTypes, type => type.Name == table) is { } rowType) Compile(rowType, path);
            else Mistakes.Add(new(path, 1, $"there is no table {table}"));
        }
    }

    void Compile(Type rowType, string path) =>
        typeof(Content).GetMethod(nameof(CompileTable), BindingFlags.NonPublic | BindingFlags.Instance)!
            .MakeGenericMethod(rowType).Invoke(this, [path]);

    void CompileTable<T>(string path) where T : class, IRow, new()
    {
        var table = new TableCompiler<T>(System.IO.File.ReadAllLines(path), (line, reason) => Mistakes.Add(new(path, line, reason)));
        _lines[typeof(T)] = table.LineOfID;
        _builder.Append(table.Rows);
    }
}
