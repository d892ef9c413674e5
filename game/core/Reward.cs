namespace Game.Core;

public enum RewardKind { Currency = 1, Master, Building, Title = 100 }

/// <summary>Something that the player is given: so much of a <see cref="Currency"/>, or a row of the other kinds' tables.</summary>
public readonly record struct Reward(RewardKind Kind, int Id, BigInteger Amount)
{
    public Reward(Currency currency, BigInteger amount) : this(RewardKind.Currency, (int)currency, amount) { }
}
