using System.Numerics;
using Engine;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>Coins, honour or a medal on the ground. A tap takes everything that lies around along.</summary>
public sealed class EffectClick : Component, ITouch
{
    static readonly Layers pickups = "EffectPickUp";

    readonly Collider[] colliders = new Collider[15];

    /// <summary>Its number among those of its currency.</summary>
    public int id;
    public Currency type;
    public Vector3 pos;
    public BigInteger number;

    public EffectClick Init(int id, Vector3 pos, BigInteger number, Currency type)
    {
        (this.id, this.pos, this.number, this.type) = (id, pos, number, type);
        return this;
    }

    public void GetTouchOrder(ReactionInfo info) => OnClick(true);

    /// <summary>By the player's hand with all around it, or alone because it has been paid.</summary>
    public void OnClick(bool trueClick)
    {
        if (!trueClick)
        {
            EffectMgr.Instance.Recycle(Node);
            return;
        }
        int count = App.Space.FindInBall(Node.WorldPosition, GlobalSetting.Collect_Radius, pickups, colliders);
        MoneyMgr.Instance.Sweep(pos, colliders.AsSpan(0, count));
    }
}
