namespace Game.Core;

/// <summary>What the open school hears of the player's progress. Whoever listens goes with the school.</summary>
public sealed class ProgressNews
{
    /// <summary>The coins now, the change, and whether they were only picked up on the way out of a school.</summary>
    public Action<BigInteger, BigInteger, bool>? CoinUpdate;
    public Action<BigInteger>? OnHonorUpdate, OnMedalUpdate;
    public Action<int>? OnUserInfoLevelUpdate, OnGroundLvUpdate;
    public Action? CoinLevelUpdate, OnRoleNumberUpdate, OnTitleUpdate, OnAutoStateUpdate;

    /// <summary>A new honour level brings something to look at.</summary>
    public Action? RedPointAction;
}
