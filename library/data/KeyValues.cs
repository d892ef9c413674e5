using Engine;

namespace Kembrel;

/// <summary>Texts by name that are there again the next time, in one file beside the player's saves.</summary>
public sealed class KeyValues
{
    readonly string path = CacheFolderUtil.CachePath + "keyvalues.json";
    readonly KJson values;

    public KeyValues() => values = Read() ?? KJson.Create();

    /// <summary>A damaged file goes on under another name, and everything begins anew.</summary>
    KJson? Read()
    {
        if (!Files.Exist(path)) return null;
        string text = Files.ReadStringIfFileExist(path);
        try
        {
            if (KJson.Create(text) is { } kept) return kept;
        }
        catch (Exception error) { App.Log.Info($"'{path}' is damaged: {error.Message}"); }
        File.Move(path, path + ".damaged", overwrite: true);
        return null;
    }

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
