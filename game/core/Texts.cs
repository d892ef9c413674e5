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

    /// <summary>One of the texts whose keys go on with _1, _2 and so on: another one every minute.</summary>
    public static string Varied(string key)
    {
        int count = 1;
        while (DB.LanguageTable.FindByIndex($"{key}_{count + 1}") != null) count++;
        return Get($"{key}_{1 + App.Surroundings.LocalNow.Minute % count}");
    }

    /// <summary>Hours, minutes and seconds: "05:30:00".</summary>
    public static string Clock(TimeSpan time) => $"{(int)time.TotalHours:00}:{time:mm\\:ss}";
}
