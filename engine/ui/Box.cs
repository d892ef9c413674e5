using System.Numerics;
using Engine.Render;

namespace Engine.Ui;

/// <summary>How a box arranges its children.</summary>
public enum Flow { Stack, Row, Column, Grid }

/// <summary>
/// The place of an interface node. Every node below a canvas has one. Children lie over each other, each at its
/// <see cref="At"/>, or one after the other. Children of scale 0 take no room, inactive ones are not there at all.
/// Works from sizes to places only when something below has changed.
/// </summary>
public sealed class Box : Component
{
    const float LeastView = 120;                      // of a list, however little room there is

    readonly List<Box> inside = [];
    bool isPlaced, isShown, hasRoom;
    Vector2 measuredFor, wanted;

    public Flow Flow { get; set => Change(ref field, value); }
    [Word("w")] public Length Width { get; set => Change(ref field, value); } = Length.Fit;
    [Word("h")] public Length Height { get; set => Change(ref field, value); } = Length.Fit;

    /// <summary>However much room there is to fill, it grows no wider.</summary>
    [Word("most")] public float MostWidth { get; set => Change(ref field, value); } = float.PositiveInfinity;

    [Word("pad")] public Edges Padding { get; set => Change(ref field, value); }

    /// <summary>Between children that follow each other.</summary>
    public float Gap { get; set => Change(ref field, value); }

    /// <summary>Of a grid.</summary>
    [Word("cols")] public int Columns { get; set => Change(ref field, value); } = 2;

    /// <summary>The size of a grid's cells. Where it is 0, they share the width, and a line is as high as its tallest.</summary>
    public Vector2 Cell { get; set => Change(ref field, value); }

    /// <summary>Where the box lies in the room that its parent gives it, and its words inside.</summary>
    public Anchor At { get; set => Change(ref field, value); } = Anchor.Middle;

    /// <summary>From there, in units; up is positive. For the author of the screen: code moves the node's Position.</summary>
    [Word("move")] public Vector2 Offset { get; set => Change(ref field, value); }

    /// <summary>Off: touches go through the box and all that is in it.</summary>
    [Word("touch")] public bool IsTouchable { get; set; } = true;

    /// <summary>Drawn so much larger or smaller; layout and touches know nothing of it.</summary>
    public float Zoom { get; set; } = 1;

    /// <summary>As it was laid out last, in units. Setting it fixes both sides.</summary>
    public Vector2 Size { get => size; set => (Width, Height) = (value.X, value.Y); }
    Vector2 size;

    /// <summary>Out of sight for a reason of its own, such as a pin whose place in the world is not in view.</summary>
    internal bool IsAway { get; set; }

    /// <summary>Something that the layout depends on has changed.</summary>
    internal bool IsStale { get; set; } = true;

    internal List<Box> Inside => inside;

    /// <summary>The place in the window as drawn, in units from its upper left corner. Of a turned box: what surrounds it.</summary>
    public Rect Place
    {
        get
        {
            var (least, most) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
            for (int corner = 0; corner < 4; corner++)
            {
                var at = Vector3.Transform(new(Size.X * ((corner & 1) - 0.5f), Size.Y * ((corner >> 1) - 0.5f), 0), Node.World);
                (least, most) = (Vector2.Min(least, new(at.X, -at.Y)), Vector2.Max(most, new(at.X, -at.Y)));
            }
            var middle = App.Interface.Canvas.Size / 2;
            return new(middle.X + least.X, middle.Y + least.Y, most.X - least.X, most.Y - least.Y);
        }
    }

    /// <summary>The same in pixels.</summary>
    public Rect Pixels
    {
        get
        {
            var (place, scale) = (Place, App.Interface.PixelsPerUnit);
            return new(place.X * scale, place.Y * scale, place.Width * scale, place.Height * scale);
        }
    }

    /// <summary>Looks for changes in the tree, and tells whether there are any here or below.</summary>
    internal bool Check()
    {
        var nodes = Node.Children;
        bool same = nodes.Count == inside.Count;
        for (int i = 0; same && i < inside.Count; i++) same = inside[i].Node == nodes[i];
        if (!same)
        {
            inside.Clear();
            for (int i = 0; i < nodes.Count; i++) inside.Add(nodes[i].GetOrAdd<Box>());
            IsStale = true;
        }
        foreach (var child in inside)
        {
            bool shown = child.Node.Active, room = shown && child.HasSize;
            if (shown != child.isShown || room != child.hasRoom) (child.isShown, child.hasRoom, IsStale) = (shown, room, true);
            if (shown && child.Check()) IsStale = true;
        }
        return IsStale;
    }

    /// <summary>Not of scale 0.</summary>
    internal bool HasSize => Node.Scale.X != 0 && Node.Scale.Y != 0;

    /// <summary>The size that this box wants, given the room that its parent can offer.</summary>
    internal Vector2 Measure(Vector2 room)
    {
        if (!IsStale && room == measuredFor) return wanted;
        (measuredFor, isPlaced) = (room, false);
        room.X = MathF.Min(room.X, MostWidth);
        bool endless = Flow == Flow.Row && Node.Get<Scroll>() != null;
        bool scrolls = Flow == Flow.Column && Node.Get<Scroll>() != null;
        var inner = new Vector2((endless ? float.PositiveInfinity : Width.IsFixed ? Width.Units : room.X) - Padding.Across,
            (scrolls ? float.PositiveInfinity : Height.IsFixed ? Height.Units : room.Y) - Padding.Down);
        var content = Flow switch
        {
            Flow.Row => MeasureRow(inner),
            Flow.Column => MeasureColumn(inner),
            Flow.Grid => MeasureGrid(inner),
            _ => MeasureStack(inner),
        };
        foreach (var component in Node.Components)
            if (component is Widget widget) content = Vector2.Max(content, widget.Measure(inner));
        if (scrolls) content.Y = Math.Clamp(room.Y - Padding.Down, MathF.Min(content.Y, LeastView), content.Y);
        return wanted = new(
            Width.IsFixed ? Width.Units : Width.IsFill && float.IsFinite(room.X) ? room.X : content.X + Padding.Across,
            Height.IsFixed ? Height.Units : content.Y + Padding.Down);
    }

    Vector2 MeasureStack(Vector2 inner)
    {
        var content = Vector2.Zero;
        foreach (var child in inside)
        {
            if (!child.isShown) continue;
            var wants = child.Measure(inner);
            if (child.hasRoom) content = Vector2.Max(content, wants);
        }
        return content;
    }

    /// <summary>Those with a size of their own come first; the ones that fill share the rest.</summary>
    Vector2 MeasureRow(Vector2 inner)
    {
        float gaps = Gaps(), rest = inner.X - gaps, used = gaps, tallest = 0;
        int sharing = 0;
        foreach (var child in inside)
        {
            if (!child.isShown) continue;
            if (child.Width.IsFill)
            {
                if (child.hasRoom) sharing++;
                continue;
            }
            var wants = child.Measure(inner with { X = rest });
            if (!child.hasRoom) continue;
            rest -= wants.X;
            used += wants.X;
            tallest = MathF.Max(tallest, wants.Y);
        }
        foreach (var child in inside)
        {
            if (!child.isShown || !child.Width.IsFill) continue;
            var wants = child.Measure(inner with { X = MathF.Max(0, rest / Math.Max(1, sharing)) });
            if (child.hasRoom) (used, tallest) = (used + wants.X, MathF.Max(tallest, wants.Y));
        }
        return new(used, tallest);
    }

    Vector2 MeasureColumn(Vector2 inner)
    {
        float used = Gaps(), widest = 0;
        foreach (var child in inside)
        {
            if (!child.isShown) continue;
            var wants = child.Measure(inner);
            if (child.hasRoom) (used, widest) = (used + wants.Y, MathF.Max(widest, wants.X));
        }
        // What does not fit is taken from those that can do with less: lists.
        for (int i = 0; used > inner.Y && i < inside.Count; i++)
        {
            if (!inside[i].isShown || !inside[i].hasRoom) continue;
            float before = inside[i].wanted.Y;
            used += inside[i].Measure(inner with { Y = MathF.Max(0, before + inner.Y - used) }).Y - before;
        }
        return new(widest, used);
    }

    Vector2 MeasureGrid(Vector2 inner)
    {
        float width = CellWidth(inner.X), used = 0, tallest = Cell.Y;
        int column = 0;
        foreach (var child in inside)
        {
            if (!child.isShown) continue;
            var wants = child.Measure(inner with { X = width });
            if (!child.hasRoom) continue;
            if (column == Columns) (used, tallest, column) = (used + tallest + Gap, Cell.Y, 0);
            (tallest, column) = (Cell.Y > 0 ? Cell.Y : MathF.Max(tallest, wants.Y), column + 1);
        }
        return new(width * Columns + Gap * (Columns - 1), used + tallest);
    }

    float CellWidth(float inner) => Cell.X > 0 ? Cell.X : (inner - Gap * (Columns - 1)) / Columns;

    float Gaps()
    {
        int count = 0;
        foreach (var child in inside)
            if (child.hasRoom) count++;
        return Gap * Math.Max(0, count - 1);
    }

    /// <summary>Takes the size that the parent decided on and shares it out.</summary>
    internal void Arrange(Vector2 size)
    {
        if (isPlaced && !IsStale && size == this.size) return;
        this.size = size;
        // From here on places count from the box's upper left corner, with y running down.
        var inner = new Rect(Padding.Left, Padding.Top, size.X - Padding.Across, size.Y - Padding.Down);
        if (Flow == Flow.Stack)
        {
            foreach (var child in inside)
                if (child.isShown) Put(child, inner);
        }
        else if (Flow == Flow.Grid) ArrangeGrid(inner);
        else ArrangeLine(inner, Flow == Flow.Row);
        (IsStale, isPlaced) = (false, true);
    }

    void ArrangeLine(Rect inner, bool across)
    {
        float used = Gaps(), room = across ? inner.Width : inner.Height;
        var scroll = Node.Get<Scroll>();              // there is no end to its room, so nothing fills it
        int sharing = 0;
        foreach (var child in inside)
        {
            if (!child.hasRoom) continue;
            if (scroll == null && child.Fills(across)) sharing++;
            else used += across ? child.wanted.X : child.wanted.Y;
        }
        float share = MathF.Max(0, room - used) / Math.Max(1, sharing);
        float at = (across ? inner.X : inner.Y) - (scroll?.Fit(used, room) ?? 0);
        foreach (var child in inside)
        {
            if (!child.isShown) continue;
            float length = scroll == null && child.Fills(across) ? share : across ? child.wanted.X : child.wanted.Y;
            Put(child, across ? inner with { X = at, Width = length } : inner with { Y = at, Height = length });
            if (child.hasRoom) at += length + Gap;
        }
    }

    void ArrangeGrid(Rect inner)
    {
        float width = CellWidth(inner.Width), y = inner.Y;
        for (int first = 0, next; first < inside.Count; first = next)
        {
            float tallest = Cell.Y;
            int column = 0;
            for (next = first; next < inside.Count && (column < Columns || !inside[next].hasRoom); next++)
                if (inside[next].hasRoom) (tallest, column) = (Cell.Y > 0 ? Cell.Y : MathF.Max(tallest, inside[next].wanted.Y), column + 1);
            column = 0;
            for (int i = first; i < next; i++)
            {
                if (!inside[i].isShown) continue;
                Put(inside[i], new(inner.X + column * (width + Gap), y, width, tallest));
                if (inside[i].hasRoom) column++;
            }
            y += tallest + Gap;
        }
    }

    bool Fills(bool across) => (across ? Width : Height).IsFill;

    void Put(Box child, Rect room)
    {
        var size = child.wanted;
        if (child.Width.IsFill) size.X = MathF.Min(room.Width, child.MostWidth);
        if (child.Height.IsFill) size.Y = room.Height;
        float x = room.X + (room.Width - size.X) * child.At.X, y = room.Y + (room.Height - size.Y) * child.At.Y;
        child.Node.Origin = new(x + (size.X - this.size.X) / 2 + child.Offset.X, (this.size.Y - size.Y) / 2 - y + child.Offset.Y, 0);
        child.Arrange(size);
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        IsStale = true;
    }
}
