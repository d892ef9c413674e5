using System.Numerics;

namespace Engine;

/// <summary>The size for which the game draws, in real pixels: the window's, once it rests. Without a window a test sets it.</summary>
public sealed class Screen
{
    public Vector2 Size { get; set; } = new(540, 960);
    public float Aspect => Size.X / Size.Y;
}
