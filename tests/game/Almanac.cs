using Engine;

namespace Tests.Game;

/// <summary>A calendar that goes with the game's seconds, can leap over a night, and rolls the same dice in every run.</summary>
public sealed class Almanac : Surroundings
{
    public Almanac() => Random = new(7);

    public DateTime Start { get; init; } = new(2026, 3, 1, 8, 0, 0, DateTimeKind.Local);
    public TimeSpan Skipped { get; set; }

    /// <summary>By which the computer's clock is wrong.</summary>
    public TimeSpan Mistake { get; set; }
    public TimeSpan Zone { get; set; } = TimeSpan.FromHours(2);

    /// <summary>Nothing more can be saved, as on a device that Linux has for such tests.</summary>
    public bool IsDiskFull { get; set; }

    public override FileStream CreateFile(string path) => IsDiskFull ? File.OpenWrite("/dev/full") : base.CreateFile(path);

    public override DateTime LocalNow => Start + Uptime + Mistake;
    public override DateTime UtcNow => DateTime.SpecifyKind(LocalNow - Zone, DateTimeKind.Utc);
    public override TimeSpan Uptime => Skipped + TimeSpan.FromSeconds(App.Time.Real);
}
