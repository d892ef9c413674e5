using Game.World;

namespace Game.Core;

/// <summary>The player's hand on the buildings: which one it holds, and whether it moves those that stand.</summary>
public sealed class GameManager : Mgr<GameManager>
{
    /// <summary>The one building in the hand.</summary>
    public BuildingItem? BuildingSelected { get; private set; }

    /// <summary>A tap on a building picks it up, instead of telling about it.</summary>
    public bool IsLayoutEditor { get; set; }
}
