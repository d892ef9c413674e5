using System.Buffers;
using MessagePack;
using MessagePack.Formatters;

namespace Game.Data;

// The master-data file: a header that says where each table stands, then the tables. A table is an array of rows, each a map
// from field to value, packed when that saves room. Offsets count from the end of the header.

/// <summary>Reads tables out of a master-data file.</summary>
public sealed class MasterDataReader
{
    readonly Dictionary<string, (int Offset, int Length)> places = [];
    readonly ReadOnlyMemory<byte> body;

    public MasterDataReader(ReadOnlyMemory<byte> file)
    {
        var reader = new MessagePackReader(file);
        try
        {
            for (int left = reader.ReadMapHeader(); left > 0; left--)
            {
                string name = reader.ReadString() ?? throw Damaged("a table has no name");
                if (reader.ReadArrayHeader() != 2) throw Damaged($"the place of table {name} is not two numbers");
                if (!places.TryAdd(name, (reader.ReadInt32(), reader.ReadInt32()))) throw Damaged($"table {name} stands there twice");
            }
        }
        catch (Exception error) when (error is MessagePackSerializationException or EndOfStreamException or OverflowException)
        {
            throw Damaged("its header cannot be read", error);
        }
        body = file[(int)reader.Consumed..];
    }

    /// <summary>The rows of a table; none when the file does not have it.</summary>
    public T[] Rows<T>() where T : class, IRow
    {
        string name = MasterData.NameOf<T>();
        if (!places.TryGetValue(name, out var place)) return [];
        if ((uint)place.Offset > (uint)body.Length || (uint)place.Length > (uint)(body.Length - place.Offset))
            throw Damaged($"table {name} lies outside the file");
        T?[]? rows;
        try
        {
            rows = MessagePackSerializer.Deserialize<T?[]?>(body.Slice(place.Offset, place.Length), MasterData.FormatOf<T>());
        }
        catch (MessagePackSerializationException error)
        {
            throw Damaged($"table {name} cannot be read", error);
        }
        if (rows == null || Array.IndexOf(rows, null) >= 0) throw Damaged($"table {name} lacks rows");
        return rows!;
    }

    static InvalidDataException Damaged(string reason, Exception? cause = null) =>
        new($"The master data is damaged: {reason}.", cause);
}

/// <summary>Writes a master-data file.</summary>
public sealed class DatabaseBuilder
{
    readonly List<(string Name, int Offset, int Length)> tables = [];
    readonly ArrayBufferWriter<byte> body = new();

    public DatabaseBuilder Append<T>(IEnumerable<T>? rows) where T : class, IRow
    {
        string name = MasterData.NameOf<T>();
        if (tables.Exists(table => table.Name == name))
            throw new InvalidOperationException($"TableName is already appended in builder. TableName: {name} Type:{typeof(T).FullName}");
        if (rows == null) return this;
        int offset = body.WrittenCount;
        MessagePackSerializer.Serialize(body, rows.OrderBy(row => row.ID).ToArray(), MasterData.FormatOf<T>());
        tables.Add((name, offset, body.WrittenCount - offset));
        return this;
    }

    public byte[] Build()
    {
        var file = new MemoryStream();
        WriteToStream(file);
        return file.ToArray();
    }

    public void WriteToStream(Stream file)
    {
        var start = new ArrayBufferWriter<byte>();
        var header = new MessagePackWriter(start);
        header.WriteMapHeader(tables.Count);
        foreach (var (name, offset, length) in tables)
        {
            header.Write(name);
            header.WriteArrayHeader(2);
            header.WriteInt32(offset);
            header.WriteInt32(length);
        }
        header.Flush();
        file.Write(start.WrittenSpan);
        file.Write(body.WrittenSpan);
    }
}

static class MasterData
{
    static readonly MessagePackSerializerOptions Format =
        new MessagePackSerializerOptions(new Formatters()).WithCompression(MessagePackCompression.Lz4Block);

    internal static string NameOf<T>() => typeof(T).Name.ToLowerInvariant();

    /// <summary>How an array of rows is written.</summary>
    internal static MessagePackSerializerOptions FormatOf<T>()
    {
        Chosen<T[]?>.Formatter ??= new ArrayFormatter<T>();
        return Format;
    }

    /// <summary>
    /// Knows what rows are made of and nothing else: the package's own list takes longer to set up than the tables to read.
    /// </summary>
    sealed class Formatters : IFormatterResolver
    {
        public IMessagePackFormatter<T>? GetFormatter<T>() => Chosen<T>.Formatter;
    }

    static class Chosen<T>
    {
        internal static IMessagePackFormatter<T>? Formatter =
            Array.Find(Parts, part => part is IMessagePackFormatter<T>) as IMessagePackFormatter<T>
            ?? GeneratedMessagePackResolver.Instance.GetFormatter<T>();
    }

    static readonly object[] Parts =
    [
        new PooledText(), Int32Formatter.Instance, SingleFormatter.Instance, BigIntegerFormatter.Instance,
        Int32ArrayFormatter.Instance, SingleArrayFormatter.Instance,
    ];

    /// <summary>Names, icons and parameters repeat a lot, so equal texts share one copy.</summary>
    [ExcludeFormatterFromSourceGeneratedResolver]
    internal sealed class PooledText : IMessagePackFormatter<string?>
    {
        public void Serialize(ref MessagePackWriter writer, string? value, MessagePackSerializerOptions options) => writer.Write(value);

        public string? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
            reader.ReadString() is { } text ? string.Intern(text) : null;
    }
}
