using System.Reflection;
using System.Text.Json;
using Engine;

namespace Kembrel;

/// <summary>
/// An object whose public fields last. It is kept under a name, or without one under that of its type, and only an object of the same type
/// takes its place.
/// </summary>
public abstract class SavableObj
{
    sealed class Instances : Dictionary<string, SavableObj>;

    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    public static string GetDataKey(string name) => $"save:{name}:data";
    public static string GetTypeKey(string name) => $"save:{name}:type";

    FieldInfo[] Fields => GetType().GetFields(BindingFlags.Instance | BindingFlags.Public);

    public string ToJson() =>
        JsonSerializer.Serialize(Fields.ToDictionary(field => field.Name, field => field.GetValue(this)), options);

    /// <summary>Fields of which the text says nothing stay as they are.</summary>
    public void FromJson(string json)
    {
        using var read = JsonDocument.Parse(json);
        foreach (var field in Fields)
            if (read.RootElement.TryGetProperty(field.Name, out var value))
                field.SetValue(this, value.Deserialize(field.FieldType, options));
    }

    public override string ToString() => ToJson();

    public void Save(string? name = null)
    {
        string key = KeyName(name, GetType()), type = GetType().FullName!, stored = KeyValues.Inst[GetTypeKey(key)];
        if (stored != "" && stored != type)
            throw new InvalidOperationException($"SavableObj.Save Error: data type not match {stored} => {type}");
        string json = ToJson();
        Log.Info($"SavableObj.Save |\nkey:{key} \n=> {json}");
        KeyValues.Inst.Set((GetDataKey(key), json), (GetTypeKey(key), type));
    }

    public SavableObj Load(string? name = null)
    {
        string json = KeyValues.Inst[GetDataKey(KeyName(name, GetType()))];
        if (json != "") FromJson(json);
        return this;
    }

    public static void Remove(string name) => KeyValues.Inst.Remove(GetDataKey(name), GetTypeKey(name));

    /// <summary>All that were asked for by <see cref="Inst"/>.</summary>
    public static void SaveAll()
    {
        foreach (var (name, shared) in App.Single<Instances>()) shared.Save(name);
    }

    /// <summary>A new one, as it was saved.</summary>
    public static T Get<T>(string? name = null) where T : SavableObj, new() => (T)new T().Load(name);

    /// <summary>The one that all share; nothing if the name belongs to another type.</summary>
    public static T? Inst<T>(string? name = null) where T : SavableObj, new() =>
        App.Single<Instances>().ReadCache(KeyName(name, typeof(T)), Get<T>) as T;

    /// <summary>Forgets what was saved, but not the one that all share. False if there is nothing of that type.</summary>
    public static bool RemoveInst<T>(string? name = null) where T : SavableObj
    {
        string key = KeyName(name, typeof(T));
        if (KeyValues.Inst[GetTypeKey(key)] != typeof(T).FullName) return false;
        Remove(key);
        return true;
    }

    static string KeyName(string? name, Type type) => name.Exists() ? name : type.FullName!;
}
