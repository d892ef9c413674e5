using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>What the game takes from the machine it runs on. A test brings its own, and owns time and chance.</summary>
public class Surroundings
{
    static readonly string inBundle = Path.GetFullPath("../Resources/content", AppContext.BaseDirectory);

    public virtual DateTime UtcNow => DateTime.UtcNow;
    public virtual DateTime LocalNow => DateTime.Now;

    /// <summary>Since the computer was started. It goes on while the computer sleeps, and nobody can set it, as they can the clock.</summary>
    public virtual TimeSpan Uptime => Engine.Uptime.Now;

    /// <summary>Of the open window. macOS measures windows and the mouse in points, of which each has four pixels on a fine screen.</summary>
    public virtual Vector2 WindowPixels => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    public Random Random { get; init; } = new();

    /// <summary>Where the player's progress lives. A new user's folder may not be there yet.</summary>
    public string SaveFolder { get; init; } = Path.Combine(Environment.GetFolderPath(
        Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "NineLanterns");

    /// <summary>A new file, for the player's progress.</summary>
    public virtual FileStream CreateFile(string path) => new(path, FileMode.CreateNew, FileAccess.Write);

    /// <summary>Beside the program, or where macOS wants it.</summary>
    public string ContentFolder { get; init; } = Directory.Exists(inBundle) ? inBundle : Path.Combine(AppContext.BaseDirectory, "content");
}
