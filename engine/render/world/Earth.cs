namespace Engine.Render;

/// <summary>
/// The ground of the whole land. Set new lists to change it, also while the game runs: when a plot leaves
/// <see cref="Closed"/>, its mist lifts.
/// <code>ground.Closed = [.. ground.Closed.Where(plot => plot != bought)];</code>
/// </summary>
public sealed class Earth : Component
{
    /// <summary>What belongs to the school, and its garden.</summary>
    public Area Land { get; set { field = value; Version++; } } = new(0, 0, 64, 64);

    /// <summary>The country around it, as far as any camera looks. It grows dim with the distance.</summary>
    public Area Country { get; set { field = value; Version++; } } = new(-24, -24, 112, 112);

    /// <summary>
    /// Where there is ground, if it does not go on for ever: around it lies air, and clouds so far below. This, water and the pattern of
    /// the slabs belong to a place from the beginning.
    /// </summary>
    public List<Area> Peaks { get; } = [];
    public const float CloudsBelow = 14;

    /// <summary>Lakes and canals. The ground falls away into them, and what stands beside them is seen in them.</summary>
    public List<Area> Water { get; } = [];
    public const float WaterLevel = -.5f;

    /// <summary>The slabs are narrow ones and lie like woven mats.</summary>
    public bool IsWoven { get; set; }

    /// <summary>Plots not yet bought: wild and under mist. At most 16.</summary>
    public IReadOnlyList<Area> Closed { get; set { field = value; Version++; } } = [];

    /// <summary>Courtyards of stone slabs inside a kerb.</summary>
    public IReadOnlyList<Area> Paving { get; set { field = value; Version++; } } = [];

    /// <summary>Stepping stones in sand.</summary>
    public IReadOnlyList<Area> Paths { get; set { field = value; Version++; } } = [];

    internal int Version { get; private set; }

    protected override void OnEnable() => App.World.Earth = this;

    protected override void OnDisable()
    {
        if (App.World.Earth == this) App.World.Earth = null;
    }
}
