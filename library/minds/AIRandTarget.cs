using Engine;

namespace Kembrel;

/// <summary>
/// For whoever strolls over a grid: with each way that is looked for there, the target of the next one moves to any free cell.
/// </summary>
public sealed class AIRandTarget : Component
{
    public Node? target { get; set; }

    /// <summary>Seconds at least for which the target stays where it is.</summary>
    public float checkTime { get; set; } = 2;

    AStar? ai;
    double lastCheckTime = -9999;

    protected override void OnEnable()
    {
        ai = Node.Get<AStar>();
        ai?.Searching += MoveTarget;
    }

    protected override void OnDisable() => ai?.Searching -= MoveTarget;

    void MoveTarget()
    {
        if (target == null || App.Time.Now < lastCheckTime + checkTime) return;
        lastCheckTime = App.Time.Now;
        if (ai!.FindEmpty(-1, -1) is { } tile) target.WorldPosition = ai.GetTilePos(tile.x, tile.y);
    }
}
