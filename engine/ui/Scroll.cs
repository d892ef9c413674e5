using Engine.Render;

namespace Engine.Ui;

/// <summary>
/// Lets a row or column be longer than its box: the player drags it, throws it or turns the wheel over it. It gives a
/// little at its ends and comes back.
/// </summary>
public sealed class Scroll : Widget, IFrame
{
    const float Friction = 4, Return = 14, WheelSpeed = 1500;
    const float Glide = 10, Margin = 24;              // towards what shall be seen, and how far that stays from the edges
    const float Still = 8, Tappable = 160;            // units in a second below which a thrown list rests, or can be tapped
    const float Shade = 40;                           // units over which cut-off rows fade

    float offset, speed, pace;                        // how fast it was thrown, and how fast it really moves
    float? goal;                                      // where it glides to by itself
    bool isDragged;

    /// <summary>The colour into which cut-off rows fade: that of the paper behind them.</summary>
    [Word("fade")] public Colour? Paper { get; set; }

    /// <summary>How far it has been moved from its beginning, in units. Pulled past an end it leaves 0 to <see cref="Reach"/>.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            if (offset == value) return;
            offset = value;
            Box.IsStale = true;
            Changed.Tell(Position);
        }
    }

    /// <summary>How far it can be moved.</summary>
    public float Reach { get; private set; }

    /// <summary>From 0 at the left to 1 at the right; a column runs from 1 at its top to 0 at its foot.</summary>
    public float Position
    {
        get => Reach <= 0 ? (IsAcross ? 0 : 1) : IsAcross ? offset / Reach : 1 - offset / Reach;
        set
        {
            Stop();
            Offset = (IsAcross ? value : 1 - value) * Reach;
        }
    }

    public event Action<float>? Changed;
    public event Action? DragBegan, DragEnded;

    internal bool IsAcross => Box.Flow == Flow.Row;
    internal override bool Catches => true;

    /// <summary>Too fast to tap anything on it.</summary>
    internal bool IsFlying => pace > Tappable;

    public void Stop() => (speed, goal) = (0, null);

    /// <summary>Glides until a node on it, or at least its beginning, can be seen whole.</summary>
    public void BringIntoView(Node node)
    {
        App.Interface.Layout();                       // it may have just been written
        var size = node.Get<Box>()!.Size;
        var from = (Box.Size - size) / 2;
        for (; node != Node; node = node.Parent!) from += Interface.Shift(node);
        if (IsAcross) BringIntoView(from.X + offset, size.X);
        else BringIntoView(from.Y + offset, size.Y);
    }

    /// <summary>The same for a place, in units from the beginning.</summary>
    internal void BringIntoView(float from, float length)
    {
        float room = IsAcross ? Box.Size.X : Box.Size.Y, first = from + length + Margin - room, last = from - Margin;
        Stop();
        goal = MathF.Min(MathF.Max(offset, first), last);
    }

    /// <summary>What lies before the rows in view has turned out so much longer: they stay where they are.</summary>
    internal void Shift(float distance)
    {
        Offset += distance;
        goal += distance;
    }

    /// <summary>On its way to what shall be in view.</summary>
    internal bool IsGliding => goal != null;

    /// <summary>How far the layout has moved the content: by whole pixels, or frames and words would tremble.</summary>
    internal float Laid { get; private set; }

    /// <summary>Told by the layout how long the content is; says how far to move it.</summary>
    internal float Fit(float content, float room)
    {
        Reach = MathF.Max(0, content - room);
        float pixels = App.Interface.Canvas.Scale;
        return Laid = MathF.Round(offset * pixels) / pixels;
    }

    internal void BeginDrag()
    {
        Stop();
        isDragged = true;
        DragBegan.Tell();
    }

    /// <summary>The finger moved, in units since the last frame.</summary>
    internal void Drag(float distance)
    {
        bool beyond = offset < 0 || offset > Reach;
        Offset = offset - distance * (beyond ? 0.4f : 1);
        if (App.Time.Delta > 0) speed = float.Lerp(speed, -distance / App.Time.Delta, 0.5f);
    }

    internal void EndDrag()
    {
        isDragged = false;
        DragEnded.Tell();
    }

    internal void Turn(float wheel) => (speed, goal) = (-wheel * WheelSpeed, null);

    void IFrame.Frame()
    {
        float before = offset;
        if (!isDragged) Fly();
        if (App.Time.Delta > 0) pace = MathF.Abs(offset - before) / App.Time.Delta;
    }

    void Fly()
    {
        if (goal is { } wanted)
        {
            float to = Math.Clamp(wanted, 0, Reach);
            float rest = (offset - to) * MathF.Exp(-Glide * App.Time.Delta);
            if (MathF.Abs(rest) < 0.5f) (rest, goal) = (0, null);
            Offset = to + rest;
            return;
        }
        float end = Math.Clamp(offset, 0, Reach);
        if (offset != end)
        {
            speed = 0;
            float left = (offset - end) * MathF.Exp(-Return * App.Time.Delta);
            Offset = MathF.Abs(left) < 0.5f ? end : end + left;
        }
        else if (speed != 0)
        {
            speed *= MathF.Exp(-Friction * App.Time.Delta);
            if (MathF.Abs(speed) < Still) speed = 0;
            Offset = Math.Clamp(offset + speed * App.Time.Delta, -Shade, Reach + Shade);
        }
    }

    /// <summary>Rows are cut at the list's ends only: their shadows and badges may reach over its sides.</summary>
    internal override void Draw(Interface ui, Rect place) => ui.Canvas.PushClip(IsAcross
        ? place with { Y = place.Y - Shade, Height = place.Height + 2 * Shade }
        : place with { X = place.X - Shade, Width = place.Width + 2 * Shade });

    internal override void DrawOver(Interface ui, Rect place)
    {
        ui.Canvas.PopClip();
        if (Paper is not { } paper || IsAcross) return;
        var clear = paper with { A = 0 };
        float top = Math.Clamp(offset, 0, Shade), foot = Math.Clamp(Reach - offset, 0, Shade);
        if (top > 0) ui.Pictures.Fill(place with { Height = top }, paper, clear);
        if (foot > 0) ui.Pictures.Fill(place with { Y = place.Bottom - foot, Height = foot }, clear, paper);
    }
}
