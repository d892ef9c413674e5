namespace Game.Core;

/// <summary>
/// What a school earns by itself. A young one brings less than a medal in a minute, so its records count honour and medals in very small parts.
/// Only <see cref="EarnedIn"/> has to know in which.
/// </summary>
public static class Rates
{
    static readonly BigInteger partsOfHonour = BigInteger.Pow(Share, 2), partsOfMedal = BigInteger.Pow(Share, 4);

    /// <param name="minutes">Whole ones, or so many parts of one.</param>
    /// <param name="parts">How many of them make a minute.</param>
    public static BigInteger EarnedIn(this SceneData school, Currency type, BigInteger minutes, int parts = 1) => type switch
    {
        Currency.Coin => school.GetMoneySpeed.ToBigInteger() * minutes / parts,
        Currency.Honor => school.GetHonorSpeed.ToBigInteger() * minutes / partsOfHonour / parts,
        Currency.Medal => school.GetMedalSpeed.ToBigInteger() * minutes / partsOfMedal / parts,
        _ => 0,
    };

    /// <summary>The same in a minute, for whoever shows less than one.</summary>
    public static double EarnedInMinute(this SceneData school, Currency type) => (double)school.EarnedIn(type, Share) / Share;
}
