namespace Game.World;

/// <summary>Shaken, it drops coins for the time that it was left alone.</summary>
sealed class WishingTree : Toy
{
    const int Shaken = 150, Rustling = 151;           // EffectInfo
    const float Crown = 2;                            // cells
    const int Heaps = 4;

    protected override (int Ready, int Resting) Signs => (149, 0);

    protected override void OnUse(BigInteger idle)
    {
        var numbers = Array.ConvertAll(Params, BigInteger.Parse);
        var (income, gift, longest, coins) = (numbers[0], numbers[1], numbers[2], numbers[3]);
        var worth = (income * User.GetMoneySpeed + gift) * BigInteger.Min(idle, longest) / coins / Share;
        EffectMgr.Instance.ShowEffectById(Shaken, Node, default);
        App.Speaker.PlayAt(Node.WorldPosition, "lucky");
        for (int i = 0; i < coins; i++) MoneyMgr.Instance.ComputerEffect(worth, Currency.Coin, Node.WorldPosition, Crown, heaps: Heaps);
    }

    /// <summary>Shaking it counts even if nothing falls.</summary>
    protected override void OnRest()
    {
        EffectMgr.Instance.ShowEffectById(Rustling, Node, default);
        Tell();
    }
}
