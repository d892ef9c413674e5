using Engine;

namespace Kembrel;

/// <summary>Texts by name that are there again the next time, in one file beside the player's saves.</summary>
public sealed class KeyValues
{
    readonly string path = CacheFolderUtil.CachePath + "keyvalues.json";
    readonly KJson values;

    public KeyValues() => values = !Files.Exist(path) ? KJson.Create()
        : KJson.Create(Files.ReadStringIfFileExist(path)) ?? throw new InvalidDataException($"'{path}' is damaged.");

    public static KeyValues Inst => App.Single<KeyValues>();

    /// <summary>The empty text for what is not there.</summary>
    public string this[string key] => values.HasChild(key) ? values.String(key) : "";

    public void Set(params ReadOnlySpan<(string Key, string Value)> changes)
    {
        foreach (var (key, value) in changes) values[key] = value;
        Files.WriteStringIntoFile(values.Serialize(), path);
    }

    public void Remove(params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys) values.Del(key);
        Files.WriteStringIntoFile(values.Serialize(), path);
    }
}
