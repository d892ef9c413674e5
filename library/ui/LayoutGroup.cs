using System.Numerics;
using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>
/// Gives boxes on its node their places, in ways that the engine's own flows don't know. The margins are the box's padding, and its
/// flow has to be a stack. Looks once a frame, and writes only what is different.
/// </summary>
public abstract class LayoutGroup : Component, IFrame
{
    public Box Box => field ??= Node.Get<Box>() ?? Node.Add<Box>();

    public void Frame() => Arrange();

    protected abstract void Arrange();

    /// <summary>Puts the middle of a child at a place that counts from the lower left corner of the group.</summary>
    protected void Put(Box child, Vector2 middle, Vector2 size)
    {
        var pad = Box.Padding;
        child.At = Anchor.Middle;
        child.Offset = middle - size / 2 - new Vector2(pad.Left - pad.Right, pad.Bottom - pad.Top) / 2;
    }
}
