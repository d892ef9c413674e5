using System.Numerics;

namespace Engine;

/// <summary>From where to where a finger has dragged, in pixels.</summary>
public readonly record struct Drag(Vector2 Start, Vector2 Now);

/// <summary>
/// What the player does to the world: taps, drags and pinches. A touch that began on the interface is none of these, and a finger held
/// down for long does not tap.
/// </summary>
public sealed class Gestures
{
    const float Stillness = 0.008f;                   // of the window's height: no finger is ever quite still
    const double LongestTap = 0.5, WheelRest = 0.2;   // seconds
    const float WheelStep = 20;                       // pixels that two fingers would part for one step of the wheel

    enum Touch { None, Still, Drag }

    Touch touch;
    Vector2 start, now;
    double began, wheeled;
    bool pinching;

    public event Action<Vector2>? Tapped;
    public event Action<Drag>? DragStarted, Dragged, DragEnded;

    /// <summary>By how many pixels the fingers have parted: positive zooms in. The wheel counts as a pinch.</summary>
    public event Action<float>? Pinched;

    public event Action<Vector2>? PinchEnded;

    /// <summary>Once a frame, after the interface had its turn.</summary>
    internal void Frame()
    {
        var pointer = App.Pointer;
        Pinch(pointer);
        if (touch == Touch.None)
        {
            if (!pointer.WentDown || pointer.IsTaken) return;
            touch = Touch.Still;
            start = pointer.Position;
            now = pointer.Position;
            began = App.Time.Real;
        }
        if (touch == Touch.Still && Vector2.Distance(pointer.Position, start) > Stillness * App.Screen.Size.Y)
        {
            touch = Touch.Drag;
            DragStarted.Tell(new(start, now));
        }
        if (touch == Touch.Drag && pointer.Position != now) Dragged.Tell(new(start, now = pointer.Position));
        if (!pointer.IsDown) Lift();
    }

    void Lift()
    {
        bool isDrag = touch == Touch.Drag;
        touch = Touch.None;
        if (isDrag) DragEnded.Tell(new(start, now));
        else if (App.Time.Real - began < LongestTap) Tapped.Tell(start);
    }

    void Pinch(Pointer pointer)
    {
        if (pointer.Wheel != 0)
        {
            (pinching, wheeled) = (true, App.Time.Real);
            Pinched.Tell(pointer.Wheel * WheelStep);
        }
        else if (pinching && App.Time.Real - wheeled >= WheelRest)
        {
            pinching = false;
            PinchEnded.Tell(pointer.Position);
        }
    }
}
