using Engine.Ui;
using Game.Systems;

namespace Game.UI;

/// <summary>What lies in a letter besides words.</summary>
static class Enclosed
{
    /// <summary>
    /// The first two things; there is room for no more. Those that have been taken out have no colour, and a tick in place of the
    /// number: what goes by the school's income was another one then.
    /// </summary>
    public static void Show(MessageInfo message, HappenInfo letter, params Node[] places)
    {
        Reward[] gifts = [.. letter.Rewards()];
        for (int i = 0; i < places.Length; i++)
        {
            places[i].Active = i < gifts.Length;
            if (i >= gifts.Length) continue;
            var (icon, amount) = User.GetCoinIcon((Currency)gifts[i].Id, gifts[i].Amount);
            var (sign, isTaken) = (places[i].Find<Image>("key"), UserMessageMgr.IsRead(message));
            sign.Sprite = icon;
            sign.IsGrey = isTaken;
            places[i].Find<Text>("value").Words = isTaken ? "[@check]" : "+" + amount;
        }
    }

    /// <summary>The letter is read, and what was in it flies to the beam.</summary>
    public static void Take(MessageInfo message, Node from) => Gathering.Instance.Pay(from, Open(message));

    /// <summary>How much one tap would settle: letters that nobody has read, and news with which something came.</summary>
    public static int Waiting => UserMessageMgr.Instance.MessageCount + News.Count();

    /// <summary>One tap for all that lies in the box and on the board. What has a page of its own can still be read.</summary>
    public static void TakeAll(Node from)
    {
        var gifts = new List<Reward>();
        foreach (var message in User.SceneData.MessageInfos.ToArray()) gifts.AddRange(Open(message));
        foreach (var news in News.ToArray())
        {
            gifts.Add(MessageMgr.RewardOf(news)!.Value);
            MessageMgr.Take(news);
        }
        Gathering.Instance.Pay(from, gifts);
    }

    static IEnumerable<HallMessgae> News => MessageMgr.Instance.HallMsgQueue.Where(news => MessageMgr.RewardOf(news) != null);

    static Reward[] Open(MessageInfo message)
    {
        Reward[] gifts = [.. DB.HappenInfoTable.FindByID(message.Id)?.Rewards() ?? []];
        return UserMessageMgr.Instance.GetReward(message) == null ? gifts : [];
    }
}
