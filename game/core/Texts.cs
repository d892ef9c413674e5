namespace Game.Core;

/// <summary>All words that a player reads, by their keys in the Language table.</summary>
public static class Texts
{
    /// <param name="values">What belongs in its {0} and {1}.</param>
    public static string Get(string key, params object?[] values)
    {
        string text = DB.LanguageTable.GetLangText(key);
        return values.Length == 0 ? text : string.Format(text, values);
    }

    /// <summary>Hours, minutes and seconds: "05:30:00".</summary>
    public static string Clock(TimeSpan time) => $"{(int)time.TotalHours:00}:{time:mm\\:ss}";
}
