namespace Game.Core;

/// <summary>What something costs. It is paid whole or not at all: <see cref="UserInfo.Pay"/>.</summary>
/// <param name="Fragments">So many pieces of a building's plan, by their item.</param>
public readonly record struct Price(BigInteger Coin, BigInteger Medal = default, BigInteger Diamond = default, BigInteger Honor = default,
    (int Item, int Number) Fragments = default, BigInteger Franc = default);
