using System.Numerics;

namespace Engine;

/// <summary>The mouse or finger as the window or a test reports it, in pixels from the window's upper left corner.</summary>
public sealed class Pointer
{
    public Vector2 Position { get; private set; }
    public bool IsDown { get; private set; }
    public bool WentDown { get; private set; }
    public bool WentUp { get; private set; }

    /// <summary>Steps of the wheel, up is positive. Whoever scrolls by them sets them to 0, so that nobody else does.</summary>
    public float Wheel { get; set; }

    /// <summary>The touch began on the interface, so the world behind it must not hear of it.</summary>
    public bool IsTaken { get; set; }

    /// <summary>Once a frame, before it.</summary>
    public void Report(Vector2 position, bool down, float wheel = 0)
    {
        Position = position;
        (WentDown, WentUp) = (down && !IsDown, !down && IsDown);
        (IsDown, Wheel) = (down, wheel);
        if (WentDown) IsTaken = false;
    }

    /// <summary>What went down or up is news for one frame only.</summary>
    internal void EndFrame() => (WentDown, WentUp, Wheel) = (false, false, 0);
}
