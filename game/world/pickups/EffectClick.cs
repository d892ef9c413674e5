namespace Game.World;

/// <summary>Coins, honour or a medal on the ground. A tap takes everything that lies around along.</summary>
public sealed class EffectClick : Component, ITouch
{
    /// <summary>Its number among those of its currency.</summary>
    public int id;
    public Currency type;
    public Vector3 pos;
    public BigInteger number;

    public EffectClick Init(int id, Vector3 pos, BigInteger number, Currency type)
    {
        this.id = id;
        this.pos = pos;
        this.number = number;
        this.type = type;
        return this;
    }

    public void GetTouchOrder(ReactionInfo info) => MoneyMgr.Instance.Sweep(pos);
}
