namespace Game.Systems;

/// <summary>
/// Draws cards (GachaInfo) from two pools. Luck remembers: each draw that passes a card over makes it heavier, until it comes. Every so many draws
/// other cards are in the pool. Nothing is paid for a draw or comes of it here.
/// </summary>
public sealed class DrawCardMgr : SchoolMgr<DrawCardMgr>
{
    const int Diamonds = 1, Medals = 2;               // the pools
    const int Regular = 1, Special = 2;               // the draws in which a card takes part; 0 is all

    static ShareData Player => User.ShareData;

    public int Medal_DrawCard() => Draw(Medals, Player.MedalTimes++);
    public int Diamond_DrawCard() => Draw(Diamonds, Player.DiamondTimes++);

    public List<int> Medal_DrawCards(int times) => [.. Enumerable.Range(0, times).Select(_ => Medal_DrawCard())];
    public List<int> Diamond_DrawCards(int times) => [.. Enumerable.Range(0, times).Select(_ => Diamond_DrawCard())];

    /// <summary>One of a pool; 0 if it is empty.</summary>
    static int Draw(int pool, int drawnBefore)
    {
        int period = GlobalSetting.special_Lottery, other = period > 0 && drawnBefore % period != 0 ? Special : Regular;
        var cards = DB.GachaInfoTable.All.Where(card => card.GachaPool == pool && card.Type != other).ToArray();
        int drawn = GetRandomCard(cards);
        foreach (var card in cards) Player.CardInfo[card.ID] = card.ID == drawn ? 0 : Misses(card.ID) + 1;
        return drawn;
    }

    /// <summary>By weight. The first has one chance more, since a draw of 0 counts for it, too.</summary>
    static int GetRandomCard(GachaInfo[] cards)
    {
        int draw = RandomMgr.Instance.Next(cards.Sum(Weight));
        return Array.Find(cards, card => (draw -= Weight(card)) <= 0)?.ID ?? 0;
    }

    static int Weight(GachaInfo card) => card.Weight[0] + Misses(card.ID) * card.Weight[1];
    static int Misses(int card) => Player.CardInfo.TryGetValue(card, out int misses) ? misses : 0;
}
