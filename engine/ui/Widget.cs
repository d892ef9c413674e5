using System.Numerics;
using Engine.Render;

namespace Engine.Ui;

/// <summary>What an interface node shows inside its <see cref="Ui.Box"/>.</summary>
public abstract class Widget : Component
{
    public Box Box => field ??= Node.GetOrAdd<Box>();

    /// <summary>Touches end here instead of going on to what lies behind.</summary>
    internal virtual bool Catches => false;

    /// <summary>The size that the content wants, given the room inside the box (infinite where it may choose).</summary>
    internal virtual Vector2 Measure(Vector2 room) => default;

    /// <summary>Below the node's children.</summary>
    internal virtual void Draw(Interface ui, Rect place) { }

    /// <summary>Above the node's children.</summary>
    internal virtual void DrawOver(Interface ui, Rect place) { }

    /// <summary>Writes a value that the size depends on.</summary>
    protected void Resize<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Node != null) Box.IsStale = true;
    }
}
