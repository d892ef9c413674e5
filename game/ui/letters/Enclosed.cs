using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Systems;

namespace Game.UI;

/// <summary>What lies in a letter besides words.</summary>
static class Enclosed
{
    /// <summary>The first two things; there is room for no more. Those that have been taken out have no colour.</summary>
    public static void Show(MessageInfo message, HappenInfo letter, params Node[] places)
    {
        Reward[] gifts = [.. letter.Rewards()];
        for (int i = 0; i < places.Length; i++)
        {
            places[i].Active = i < gifts.Length;
            if (i >= gifts.Length) continue;
            var (icon, amount) = UserInfo.Instance.GetCoinIcon((Currency)gifts[i].Id, gifts[i].Amount);
            var sign = places[i].Find("key")!.Get<Image>()!;
            (sign.Sprite, sign.IsGrey, places[i].Find("value")!.Get<Text>()!.Words) = (icon, UserMessageMgr.IsRead(message), "+" + amount);
        }
    }

    /// <summary>The letter is read, and what was in it flies to the beam.</summary>
    public static void Take(MessageInfo message, Node from)
    {
        Reward[] gifts = [.. TableManager.Instance.DB.HappenInfoTable.FindByID(message.Id)!.Rewards()];
        if (UserMessageMgr.Instance.GetReward(message) == null) Gathering.Instance.Pay(from, gifts);
    }
}
