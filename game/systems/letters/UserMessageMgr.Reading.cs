namespace Game.Systems;

// Opening letters. What is enclosed is taken out once: the letter counts as read before the purse is filled, and both are saved together.
public sealed partial class UserMessageMgr
{
    const int Read = 1;                               // the state of a letter

    /// <summary>How many letters are unread.</summary>
    public event Action<int>? OnMessageCountChange;

    public int MessageCount => User.SceneData.MessageInfos.Count(message => !IsRead(message));

    /// <summary>The letter (instanceID) that lies on top, until somebody has looked; -1 if none does.</summary>
    public int UnlockEventId { get; set; } = -1;

    public static bool IsRead(MessageInfo message) => message.State == Read;

    /// <summary>The player has read a letter, and takes what is enclosed.</summary>
    public Refusal? GetReward(MessageInfo message)
    {
        if (IsRead(message)) return new("Event_Btn_HaveRead");
        var gifts = DB.HappenInfoTable.FindByID(message.Id)?.Rewards().ToArray() ?? [];
        SetMessageState(message.InstanceID);
        foreach (var gift in gifts) Guard.Call(gift, one => User.Give((Currency)one.Id, one.Amount));
        foreach (string[] gift in DB.HappenInfoTable.FindByID(message.Id).Enclosed()) RvReporter.GetMsgReward(message.Id, gift[0], gift[1]);
        MessageRefresh();
        return null;
    }

    public void SetMessageState(int uid)
    {
        foreach (var message in User.SceneData.MessageInfos)
            if (message.InstanceID == uid) message.State = Read;
    }

    /// <summary>Counts what is unread, and tells everybody who shows letters.</summary>
    public void MessageRefresh()
    {
        OnMessageCountChange.Tell(MessageCount);
        Dispatcher.Instance.Dispatch(GameEventDefind.OnUserMessageRefresh);
    }
}

public static class HappenInfoExtension
{
    const string ByIncome = "11";

    /// <summary>Kinds and amounts, as the table has them.</summary>
    internal static IEnumerable<string[]> Enclosed(this HappenInfo? letter) =>
        (letter?.EventReward ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Chunk(2).Where(gift => gift.Length == 2);

    /// <summary>What is enclosed in a letter, as things stand now.</summary>
    public static IEnumerable<Reward> Rewards(this HappenInfo letter)
    {
        foreach (string[] gift in letter.Enclosed())
        {
            var amount = BigInteger.Parse(gift[1]);
            if (gift[0] == ByIncome) yield return new(Currency.Coin, User.GetMoneySpeed * amount / Share);
            else if (Enum.TryParse<Currency>(gift[0], out var currency) && currency is Currency.Coin or Currency.Honor or Currency.Medal)
                yield return new(currency, amount);
        }
    }
}
