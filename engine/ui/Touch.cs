using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// The player's finger on the interface. What lies on top gets the touch, and the button or list that it belongs to
/// answers. A touch that travels drags the list and is no tap any more.
/// </summary>
sealed class Touch(Interface ui)
{
    const float Slack = 14;                           // units that a finger may travel and still tap
    const double DoubleClick = 0.3;                   // seconds between its two clicks at most

    Box? touched;
    Button? pressed, pointed;
    Scroll? list;                                     // that is being dragged
    Field? writing;
    Vector2 start, last;
    Button? tapped;                                   // the last one, and when
    double tappedAt;

    /// <summary>The button under the finger.</summary>
    public Button? Pressed => pressed is { IsLive: true } ? pressed : null;

    /// <summary>The button under a mouse that only looks.</summary>
    public Button? Pointed => pointed is { IsLive: true, IsInteractable: true, Sinks: true } ? pointed : null;

    public void Listen()
    {
        var pointer = App.Pointer;
        var at = pointer.Position / App.Screen.Size * ui.Canvas.Size;
        if (pointer.WentDown) Begin(at);
        if (touched != null && (pointer.IsDown || at != last)) Travel(at);
        if (pointer.WentUp) End(at);
        if (at != last || pointer.WentUp) pointed = !pointer.IsDown && Under(at) is { } below ? ButtonOf(below) : null;
        if (pointer.Wheel != 0 && Under(at) is { } box)
        {
            var list = ListOf(box, false) ?? ListOf(box, true);
            list?.Turn(pointer.Wheel);
            if (list != null || !IsOnWorld(box)) pointer.Wheel = 0;
        }
        last = at;
    }

    public void Write() => writing?.Write(App.Keys);

    /// <summary>What is typed from now on goes there; the last line is finished.</summary>
    public void WriteIn(Field? field)
    {
        if (field != writing) writing?.Touch(false);
        writing = field;
        writing?.Touch(true);
    }

    void Begin(Vector2 at)
    {
        var below = Under(at);
        if (IsDoubleClick(at, below))
        {
            App.Pointer.IsTaken = true;
            return;
        }
        touched = below;
        WriteIn(touched?.Node.Get<Field>());
        if (touched == null) return;
        App.Pointer.IsTaken = true;
        start = last = at;
        if (!StopLists(touched)) Press(ButtonOf(touched));
    }

    /// <summary>What a tap has cleared away had something behind it, which the second click of a double click is not for.</summary>
    bool IsDoubleClick(Vector2 at, Box? below) => App.Time.Real < tappedAt + DoubleClick && Vector2.Distance(at, start) < Slack &&
        (below == null ? null : ButtonOf(below)) != tapped;

    /// <summary>A finger on lists that still fly stops them; whoever wants to tap a row waits until it can be hit. False if all were at rest.</summary>
    static bool StopLists(Box box)
    {
        bool flew = false;
        for (var node = box.Node; node != null; node = node.Parent)
        {
            if (node.Get<Scroll>() is not { } list) continue;
            flew |= list.IsFlying;
            list.Stop();
        }
        return flew;
    }

    void Travel(Vector2 at)
    {
        var way = Vector2.Abs(at - start);
        if (list == null && MathF.Max(way.X, way.Y) > Slack && ListOf(touched!, way.X > way.Y) is { } found)
        {
            list = found;
            Press(null);
            list.BeginDrag();
        }
        list?.Drag(list.IsAcross ? at.X - last.X : at.Y - last.Y);
    }

    void End(Vector2 at)
    {
        list?.EndDrag();
        var button = Pressed;
        Press(null);
        (touched, list) = (null, null);
        if (button == null || Under(at) is not { } box || ButtonOf(box) != button) return;
        (tapped, tappedAt) = (button, App.Time.Real);
        button.Guard(button.Tap);
    }

    void Press(Button? button)
    {
        pressed?.Guard(pressed.Press, false);
        pressed = button;
        pressed?.Guard(pressed.Press, true);
    }

    /// <summary>Signs in the world and the main screen around it are no obstacle for the wheel; other screens cover the world.</summary>
    bool IsOnWorld(Box box)
    {
        var root = box.Node;
        while (root.Parent != null) root = root.Parent;
        return root == ui.Canvases[0] || root == ui.Canvases[1];
    }

    /// <summary>The nearest list that can move that way: a strip may lie in a page.</summary>
    static Scroll? ListOf(Box box, bool across)
    {
        for (var node = box.Node; node != null; node = node.Parent)
            if (node.Get<Scroll>() is { Reach: > 0 } list && list.IsAcross == across) return list;
        return null;
    }

    static Button? ButtonOf(Box box) => box.Node.GetAbove<Button>();

    /// <summary>The topmost thing under a point that does not let touches through.</summary>
    public Box? Under(Vector2 at)
    {
        for (int i = ui.Roots.Count - 1; i >= 0; i--)
            if (Under(ui.Roots[i], ui.Canvas.Size / 2, at) is { } found) return found;
        return null;
    }

    static Box? Under(Box box, Vector2 centre, Vector2 at)
    {
        var node = box.Node;
        if (!node.IsLive || box.IsAway || !box.HasSize || !box.IsTouchable) return null;
        centre += Interface.Shift(node);
        if (node.Scale.X != 1 || node.Angles.Z != 0)
            at = centre + Vector2.Transform(at - centre, Matrix3x2.CreateRotation(node.Angles.Z * MathF.PI / 180)) / node.Scale.X;
        var from = Vector2.Abs(at - centre) * 2;
        bool inside = from.X <= box.Size.X && from.Y <= box.Size.Y;
        if (!inside && node.Get<Scroll>() != null) return null;       // rows outside their list are out of reach

        var hole = node.Get<Hole>();
        for (int i = box.Inside.Count - 1; i >= (hole == null ? 0 : 1); i--)      // the opening itself is only a place
            if (Under(box.Inside[i], centre, at) is { } found) return found;
        if (!inside || hole != null && hole.Opening.Contains(at)) return null;
        foreach (var component in node.Components)
            if (component is Widget { Catches: true }) return box;
        return null;
    }
}
