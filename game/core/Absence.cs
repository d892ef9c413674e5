using System.Numerics;

namespace Game.Core;

/// <summary>What the school earned while the player was away, and who came.</summary>
public sealed record Absence(BigInteger Coin, BigInteger Honor, BigInteger Medal, int Students, TimeSpan Time);
