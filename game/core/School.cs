namespace Game.Core;

/// <summary>
/// The school in which the player is. Whatever belongs to it alone is a part of it: its managers, with their clocks, buildings and
/// people, its news and its luck. When the player leaves it is thrown away whole, so nobody has to remember what to forget.
/// </summary>
public sealed class School
{
    object?[] parts = new object?[64];

    /// <summary>The one that is open, or that is being put up.</summary>
    public static School Open => SceneMgr.Instance.Open;

    /// <summary>The one part of its type, made when it is first asked for.</summary>
    public T Part<T>() where T : class, new()
    {
        int place = Place<T>.Number;
        if (place >= parts.Length) Array.Resize(ref parts, place * 2);
        return (T)(parts[place] ??= new T());
    }

    /// <summary>People ask for their managers all the time: each type keeps its own place in every school.</summary>
    static class Place<T>
    {
        public static readonly int Number = Interlocked.Increment(ref places);
    }

    static int places;
}
