/*
 * Keeps a JSON node over two stores made on first use, a dictionary and a list; isList picks the
 * one that Count and Clone go by. Text comes in through Deserializer and leaves through
 * Serializer. Get walks from node to node by keys and indices, and GetInt and its kin convert what
 * it finds, while Int and IntByIndex hand one store straight to KJsonUtility. Appending turns a
 * node into a list, but keyed writes leave the flag alone.
 */
namespace Kembrel;

public sealed class KJsonException(string message) : Exception(message);

/// <summary>
/// A node of a JSON document: a map or a list, as <see cref="isList"/> says. Values are null, bool, numbers, texts and other nodes.
/// Whoever names a key works on the map, whoever names an index on the list.
/// </summary>
public partial class KJson
{
    public static readonly KJson Empty = new();

    /// <summary>
    /// Both stay null until Data or ListData is first read, so go through those properties. One
    /// node can hold both at once.
    /// </summary>
    Dictionary<string, object?>? data;
    List<object?>? seqData;

    /// <summary>
    /// Setting this moves no values: entries in the other store stay there, but Count no longer
    /// includes them.
    /// </summary>
    public virtual bool isList { get; set; }
    public Dictionary<string, object?> Data => data ??= [];
    public List<object?> ListData => seqData ??= [];
    public int Count => isList ? ListData.Count : Data.Count;

    public static KJson Create() => new();

    /// <summary>Reads a text; nothing unless it holds an object or an array.</summary>
    public static KJson? Create(string code) => Deserializer.Deserialize(code) as KJson;

    /// <summary>
    /// The node works on the given dictionary itself, so changes made on either side show on the
    /// other.
    /// </summary>
    public static KJson Create(Dictionary<string, object?> _data) => new() { data = _data };
    public static KJson Create(List<object?> _seqData) => new() { isList = true, seqData = _seqData };

    public static implicit operator KJson(Dictionary<string, object?> data) => Create(data);
    /// <summary>
    /// The spread builds a new list, so later additions to the caller's list do not reach the node.
    /// The dictionary conversion shares its argument instead.
    /// </summary>
    public static implicit operator KJson(List<object?> list) => Create([.. list]);

    public KJson CreateChild(string key, bool _isList = false)
    {
        var child = new KJson { isList = _isList };
        return Data.TryAdd(key, child) ? child : throw new KJsonException($"[Json CreateChild] the key ({key}) is already exist. ");
    }

    /// <summary>
    /// Appends an empty node and so makes this one a list. The child itself starts as a map and
    /// becomes a list only once something is appended to it or its flag is set.
    /// </summary>
    public KJson CreateListChild()
    {
        var child = new KJson();
        Add(child);
        return child;
    }

    /// <summary>
    /// A name already there keeps its old value and the call throws; the indexer and SetValue
    /// replace it instead.
    /// </summary>
    public KJson Add(string name, object? value) =>
        Data.TryAdd(name, value) ? this : throw new KJsonException($"[Json Add] the Name ({name}) is already exist. ");

    public KJson Add(object? value)
    {
        isList = true;
        ListData.Add(value);
        return this;
    }

    public bool Del(string key) => !isList && Data.Remove(key);

    /// <summary>
    /// An index at or past the end gives false, whereas a negative one throws in RemoveAt.
    /// </summary>
    public bool Del(int ind)
    {
        if (!isList || ind >= ListData.Count) return false;
        ListData.RemoveAt(ind);
        return true;
    }

    public virtual object? this[string key] { get => GetByKey(key); set => Data[key] = value; }
    /// <summary>
    /// The setter only replaces an element that exists; appending takes Add or SetValue.
    /// </summary>
    public virtual object? this[int index] { get => GetByIndex(index); set => ListData[index] = value; }

    /// <summary>
    /// The string indexer, and through it Get, reads here, so an override changes them too. A key
    /// stored with null is returned as null; only a missing one throws.
    /// </summary>
    public virtual object? GetByKey(string key) =>
        Data.TryGetValue(key, out object? value) ? value : throw new KJsonException($"[Json GetByKey] key({key}) is out of range. ");

    public virtual object? GetByIndex(int index) => ListData[index];
    public virtual bool HasChild(string key) => Data.ContainsKey(key);
    /// <summary>
    /// True for a missing key as well as for a stored null; HasChild tells the two apart.
    /// </summary>
    public virtual bool Null(string key) => Data.GetValueOrDefault(key) == null;

    public virtual KJson SetValue(string key, object? value)
    {
        this[key] = value;
        return this;
    }

    /// <summary>An index right behind the last element appends.</summary>
    public virtual KJson SetValue(int index, object? value)
    {
        // In a list of two, index 1 replaces, 2 appends and 3 throws. A fresh node is still a map,
        // so there even index 0 goes on to the indexer and throws: set isList or call Add first.
        if (index > Count) throw new KJsonException($"SetValue Index {index} is Larger than Count {Count}");
        if (isList && index == Count) return Add(value);
        this[index] = value;
        return this;
    }

    /// <summary>Of a map a copy, of a list another node over the same elements.</summary>
    public virtual KJson Clone => isList ? Create(ListData) : Create(Data.Clone());

    public virtual void SetisList(bool isList) => this.isList = isList;

    public virtual string Serialize() => Serializer.Serialize(this);
    public override string ToString() => Serialize();

    // ---- by a path of keys and indices ----

    public virtual object? Get(params object?[] keys)
    {
        // Starting at this node, each key replaces value by what lies under it. With a list under
        // "a" whose element 1 is a map holding b = 7, Get("a", 1, "b") passes the list and the map
        // and returns 7. Without keys the node itself comes back.
        object? value = this;
        for (int i = 0; i < keys.Length; i++)
        {
            // Only the last step may yield null or a plain value; any key after such a value ends
            // here.
            var node = value as KJson ?? throw new NullReferenceException($"[Json Get] there is no node to look for key {i} {keys[i]} in");
            value = keys[i] switch
            {
                string key => node[key],
                int index => node[index],
                _ => throw new KJsonException($"[Json Get] wrong input for key {i} {keys[i]}"),
            };
        }
        return value;
    }

    public virtual bool GetBool(params object?[] keys) => KJsonUtility.ObjectToBool(Get(keys));
    public virtual int GetInt(params object?[] keys) => KJsonUtility.ObjectToInt(Get(keys));
    /// <summary>
    /// The cast keeps the low eight bits in an unchecked context, so 300 becomes 44.
    /// </summary>
    public virtual byte GetByte(params object?[] keys) => (byte)GetInt(keys);
    public virtual long GetLong(params object?[] keys) => KJsonUtility.ObjectToLong(Get(keys));
    public virtual float GetFloat(params object?[] keys) => KJsonUtility.ObjectToFloat(Get(keys));
    public virtual double GetDouble(params object?[] keys) => KJsonUtility.ObjectToDouble(Get(keys));
    public virtual string GetString(params object?[] keys) => KJsonUtility.ObjectToString(Get(keys));

    // ---- of the map ----

    public virtual bool Bool(string key) => KJsonUtility.Bool(Data, key);
    /// <summary>
    /// Reads the store without GetByKey, so its exception for a missing key does not apply and
    /// KJsonUtility decides the outcome.
    /// </summary>
    public virtual int Int(string key) => KJsonUtility.Int(Data, key);
    public virtual byte Byte(string key) => (byte)Int(key);
    public virtual long Int64(string key) => KJsonUtility.Long(Data, key);
    public virtual float Float(string key) => KJsonUtility.Float(Data, key);
    public virtual double Double(string key) => KJsonUtility.Double(Data, key);
    public virtual uint Uint(string key) => KJsonUtility.Uint(Data, key);
    public virtual string String(string key, string? format = null) => KJsonUtility.String(Data, key, format);
    public KJson? Child(string key) => KJsonUtility.Json(Data, key);

    // ---- of the list ----

    public virtual bool BoolByIndex(int index) => KJsonUtility.Bool(ListData, index);
    public virtual int IntByIndex(int index) => KJsonUtility.Int(ListData, index);
    public virtual byte ByteByIndex(int index) => (byte)IntByIndex(index);
    public virtual long LongByIndex(int index) => KJsonUtility.Long(ListData, index);
    public virtual float FloatByIndex(int index) => KJsonUtility.Float(ListData, index);
    public virtual double DoubleByIndex(int index) => KJsonUtility.Double(ListData, index);
    public virtual string StringByIndex(int index, string? format = null) => KJsonUtility.String(ListData, index, format);
    public KJson? ChildByIndex(int index) => KJsonUtility.Json(ListData, index);

    // ---- one after the other ----

    public KJson DoMap(Action<string, object?> Executor) => DoMap<object>(Executor);
    public KJson DoList(Action<int, object?> Executor) => DoList<object>(Executor);

    public KJson DoMap<T>(Action<string, T?> Executor)
    {
        if (Executor == null) throw new KJsonException("[Json DoMap] empty executor");
        if (isList) throw new KJsonException("[Json DoMap] cannot apply DoMap to a seq json");
        // The dictionary is walked directly, so an Executor that adds a key to this node makes the
        // walk throw.
        foreach (var (key, value) in Data) Executor(key, As<T>(value));
        return this;
    }

    public KJson DoList<T>(Action<int, T?> Executor)
    {
        if (Executor == null) throw new KJsonException("[Json DoValue] empty executor");
        if (!isList) throw new KJsonException("[Json DoMap] cannot apply DoList to a map json");
        // Count is read anew each turn: elements appended by Executor are visited too, and
        // removing the current one skips its successor.
        for (int i = 0; i < ListData.Count; i++) Executor(i, As<T>(ListData[i]));
        return this;
    }

    public KJson ForEach<T>(Action<T?, int> Executor)
    {
        if (isList) return DoList<T>((index, value) => Executor(value, index));
        // A map has no indices, so entries are numbered from 0 in the order the dictionary yields
        // them, and their keys are dropped.
        int at = 0;
        return DoMap<T>((_, value) => Executor(value, at++));
    }

    /// <summary>
    /// Null becomes default(T), such as 0 for int. Otherwise this is a plain cast without number
    /// conversion: a boxed long read as int throws InvalidCastException.
    /// </summary>
    static T? As<T>(object? value) => value == null ? default : (T)value;
}
