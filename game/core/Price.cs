using System.Numerics;

namespace Game.Core;

/// <summary>What something costs. It is paid whole or not at all: <see cref="UserInfo.Pay"/>.</summary>
public readonly record struct Price(BigInteger Coin, BigInteger Medal = default, BigInteger Diamond = default);
