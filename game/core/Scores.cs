namespace Game.Core;

/// <summary>How the judges see the school.</summary>
public readonly record struct Scores(BigInteger Buildings, BigInteger Teaching, BigInteger Life)
{
    public BigInteger Total => Buildings + Teaching + Life;
}

/// <summary>What they would say in the middle of the year.</summary>
public sealed record HalfYear(Scores Scores, string Place, int Rank);
