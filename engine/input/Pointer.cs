using System.Numerics;

namespace Engine;

/// <summary>
/// The mouse or finger as the window or a test reports it, in pixels from the window's upper left corner. A frame goes through all
/// that has happened since the last one, in order; components hear of it from <see cref="Gestures"/> and buttons.
/// </summary>
public sealed class Pointer
{
    readonly record struct Act(Vector2 Position, bool IsDown, float Wheel);

    readonly Queue<Act> acts = new();

    public Vector2 Position { get; private set; }
    public bool IsDown { get; private set; }

    /// <summary>How often the player has touched anything.</summary>
    public int Touches { get; private set; }

    internal bool WentDown { get; private set; }
    internal bool WentUp { get; private set; }

    /// <summary>Steps of the wheel, up is positive. Whoever scrolls by them sets them to 0, so that nobody else does.</summary>
    internal float Wheel { get; set; }

    /// <summary>The touch began on the interface, so the world behind it must not hear of it.</summary>
    internal bool IsTaken { get; set; }

    /// <summary>As often as something happens, and once before each frame.</summary>
    public void Report(Vector2 position, bool down, float wheel = 0) => acts.Enqueue(new(position, down, wheel));

    /// <summary>More has happened than <see cref="GoOn"/> has told.</summary>
    internal bool HasMore => acts.Count > 0;

    /// <summary>Goes on to the next thing that has happened. Without one everything stays as it is, and that is no news.</summary>
    internal void GoOn()
    {
        var act = acts.Count > 0 ? acts.Dequeue() : new(Position, IsDown, 0);
        (WentDown, WentUp) = (act.IsDown && !IsDown, !act.IsDown && IsDown);
        (Position, IsDown, Wheel) = act;
        if (!WentDown) return;
        IsTaken = false;
        Touches++;
    }
}
