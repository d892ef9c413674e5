namespace Game.Core;

/// <summary>A line on the board in the hall.</summary>
public sealed record HallMessgae(int Type, string TimeStr, string Msg)
{
    /// <summary>What came with it has been taken.</summary>
    public bool IsTaken { get; set; }
}
