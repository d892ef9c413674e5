using Game.Traits;

namespace Game.World;

/// <summary>What happens to the buildings of the school. Who has to do with it listens at the <see cref="Dispatcher"/>.</summary>
public static class BuildingNews
{
    /// <summary>It stands from now on: it was there when the school opened, came with the land, or was built.</summary>
    public static readonly News<BuildingItem> Stands = new("Building" + nameof(Stands));

    /// <summary>It is being built, and one can no longer walk there.</summary>
    public static readonly News<BuildingItem> Begun = new("Building" + nameof(Begun));

    /// <summary>It has a new level.</summary>
    public static readonly News<BuildingItem> Grown = new("Building" + nameof(Grown));

    /// <summary>The player has picked it up; then it stands again, perhaps where it was.</summary>
    public static readonly News<BuildingItem> Lifted = new("Building" + nameof(Lifted));
    public static readonly News<BuildingItem> Landed = new("Building" + nameof(Landed));

    /// <summary>It has left the school.</summary>
    public static readonly News<BuildingItem> Gone = new("Building" + nameof(Gone));

    /// <summary>Somebody begins to use it as a guest.</summary>
    public static readonly News<(BuildingItem Building, IAITarget Person)> Used = new("Building" + nameof(Used));
}
