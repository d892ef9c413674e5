namespace Game.Data;

// The progress keeps moments in ticks. These, and when the shop's goods change, were read off the wall clock where the player is; all others go by
// UTC or by the schools' own time.

public sealed partial class ShareData
{
    /// <summary>When the player was last here.</summary>
    public DateTime LastDay { get => WallClock.Read(LastLoginTicks); set => LastLoginTicks = value.Ticks; }

    /// <summary>Since when the plays count that a pack asks for.</summary>
    public DateTime PacksSince { get => WallClock.Read(RechargeDay); set => RechargeDay = value.Ticks; }
}

public sealed partial class TaskMapData
{
    /// <summary>When the task was set.</summary>
    public DateTime Since { get => WallClock.Read(StartTime); set => StartTime = value.Ticks; }
}

static class WallClock
{
    /// <summary>Whatever stands in an old or damaged save.</summary>
    public static DateTime Read(long ticks) => new(Math.Clamp(ticks, DateTime.MinValue.Ticks, DateTime.MaxValue.Ticks), DateTimeKind.Local);
}
