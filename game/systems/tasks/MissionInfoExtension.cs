namespace Game.Systems;

/// <summary>A task as the player reads it.</summary>
public static class MissionInfoExtension
{
    public static string NameInWords(this MissionInfo task) => InWords(task, task.QuestName);
    public static string ContentInWords(this MissionInfo task) => InWords(task, task.QuestContent);

    /// <summary>How far it is: "3/5".</summary>
    public static string CountInWords(this TaskMapData task) => $"{task.NowCount.ToBigInteger()}/{task.MaxCount.ToBigInteger()}";

    /// <summary>The same from 0 to 1.</summary>
    public static float PartDone(this TaskMapData task) =>
        TaskMgr.IsReached(task) ? 1 : (float)((double)task.NowCount.ToBigInteger() / (double)task.MaxCount.ToBigInteger());

    public static IEnumerable<Reward> Rewards(this MissionInfo task)
    {
        string[] words = task.QuestReward.Split(',', StringSplitOptions.RemoveEmptyEntries);
        for (int i = 0; i + 1 < words.Length; i += 2)
            if (Enum.TryParse<GiftCurrency>(words[i], out var kind) && Enum.IsDefined(kind))
                yield return new(kind.ToCurrency(), BigInteger.Parse(words[i + 1]));
    }

    static string InWords(MissionInfo task, string text)
    {
        var values = task.LanguageID.Skip(1).Cast<object>().Append(task.Params);
        if (task.LanguageID is [> 0 and var name, ..])
            values = values.Prepend(DB.LanguageTable.FindByID(name)?.Value ?? "");
        return string.Format(text, [.. values]);
    }
}
