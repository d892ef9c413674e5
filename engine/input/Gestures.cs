using System.Numerics;

namespace Engine;

/// <summary>From where to where a finger has dragged, in pixels.</summary>
public readonly record struct Drag(Vector2 Start, Vector2 Now);

/// <summary>
/// What the player does to the world: taps, long presses, drags and pinches. A touch that began on the interface is none of
/// these. Every touch ends with <see cref="Lifted"/>, whatever it became.
/// </summary>
public sealed class Gestures
{
    const float Stillness = 0.008f;                   // of the window's height: no finger is ever quite still
    const double LongPress = 0.5, WheelRest = 0.2;    // seconds
    const float WheelStep = 20;                       // pixels that two fingers would part for one step of the wheel

    enum Touch { None, Tap, Press, Drag }

    Touch touch;
    Vector2 start, now;
    double began, wheeled;
    bool pinching;

    public event Action<Vector2>? Tapped, PressStarted, PressEnded, Lifted;
    public event Action<Drag>? DragStarted, Dragged, DragEnded;

    /// <summary>By how many pixels the fingers have parted: positive zooms in. The wheel counts as a pinch.</summary>
    public event Action<float>? Pinched;
    public event Action<Vector2>? PinchEnded;

    /// <summary>How many touch the world.</summary>
    public int Fingers => touch == Touch.None ? 0 : 1;

    /// <summary>Once a frame, after the interface had its turn.</summary>
    internal void Frame()
    {
        var pointer = App.Pointer;
        Pinch(pointer);
        if (touch == Touch.None)
        {
            if (!pointer.WentDown || pointer.IsTaken) return;
            (touch, start, now, began) = (Touch.Tap, pointer.Position, pointer.Position, App.Time.Real);
        }
        if (touch != Touch.Drag && Vector2.Distance(pointer.Position, start) > Stillness * App.Screen.Size.Y) StartDrag();
        if (touch == Touch.Drag && pointer.Position != now) Dragged.Tell(new(start, now = pointer.Position));
        if (!pointer.IsDown) Lift();
        else if (touch == Touch.Tap && App.Time.Real - began >= LongPress)
        {
            touch = Touch.Press;
            PressStarted.Tell(start);
        }
    }

    void StartDrag()
    {
        bool pressed = touch == Touch.Press;
        touch = Touch.Drag;
        if (pressed) PressEnded.Tell(start);
        DragStarted.Tell(new(start, now));
    }

    void Lift()
    {
        var ended = touch;
        touch = Touch.None;
        if (ended == Touch.Tap) Tapped.Tell(start);
        if (ended == Touch.Press) PressEnded.Tell(start);
        if (ended == Touch.Drag) DragEnded.Tell(new(start, now));
        Lifted.Tell(now);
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
