namespace Engine.Render;

/// <summary>
/// The ground of the whole land. Set new lists to change it, also while the game runs: when a plot leaves
/// <see cref="Closed"/>, its mist lifts.
/// <code>ground.Closed = [.. ground.Closed.Where(plot => plot != bought)];</code>
/// </summary>
public sealed class Ground : Component
{
    /// <summary>What belongs to the school; mist lies beyond.</summary>
    public Area Land { get; set { field = value; Version++; } } = new(0, 0, 64, 64);

    /// <summary>Plots not yet bought: wild and under mist. At most 16.</summary>
    public IReadOnlyList<Area> Closed { get; set { field = value; Version++; } } = [];

    /// <summary>Courtyards of stone slabs inside a kerb.</summary>
    public IReadOnlyList<Area> Paving { get; set { field = value; Version++; } } = [];

    /// <summary>Stepping stones in sand.</summary>
    public IReadOnlyList<Area> Paths { get; set { field = value; Version++; } } = [];

    internal int Version { get; private set; }

    protected override void OnEnable() => App.World.Ground = this;

    protected override void OnDisable()
    {
        if (App.World.Ground == this) App.World.Ground = null;
    }
}
