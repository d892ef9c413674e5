namespace Game.Core;

/// <summary>
/// Why something that the player wanted was not done: a text of the Language table, and what belongs in its {0} and {1}. Every act of the
/// game answers with one, or with nothing when it is done.
/// </summary>
public sealed record Refusal(string Key, params object[] Values)
{
    public string Words => Texts.Get(Key, Values);
}
