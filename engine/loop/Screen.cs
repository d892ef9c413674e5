using System.Numerics;

namespace Engine;

/// <summary>The window's size in real pixels. Without a window a test sets it.</summary>
public sealed class Screen
{
    public Vector2 Size { get; set; } = new(540, 960);
    public float Aspect => Size.X / Size.Y;
}
