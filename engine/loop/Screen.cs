using System.Numerics;

namespace Engine;

/// <summary>The size for which the game draws, in real pixels: the window's, once it rests. Without a window a test sets it.</summary>
public sealed class Screen
{
    public Vector2 Size { get; set; } = new(540, 960);
    public float Aspect => Size.X / Size.Y;

    /// <summary>Without a frame, as large as the monitor. The window follows.</summary>
    public bool IsFull { get; set; }

    /// <summary>The player has asked to leave. The window closes after this frame.</summary>
    public bool IsLeft { get; set; }

    /// <summary>The first shader that the graphics card does not understand: what it draws is missing.</summary>
    public string? Misunderstood { get; internal set; }
}
