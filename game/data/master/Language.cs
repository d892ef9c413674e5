using MessagePack;

namespace Game.Data;

/// <summary>A text of the interface, found by its key.</summary>
[MessagePackObject(true)]
public sealed class Language : IRow
{
    public int ID { get; set; }
    public string Index { get; set; } = ""; // key
    public string Value { get; set; } = "";
}
