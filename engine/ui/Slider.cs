using System.Numerics;

namespace Engine.Ui;

/// <summary>A button over a bar: the bar fills up to where the finger is.</summary>
public sealed class Slider : Button, IFrame
{
    const float Rim = 20;                             // units at both ends that mean nothing or all

    bool isHeld;

    /// <summary>What the player has chosen, from 0 to the bar's maximum, in whole steps.</summary>
    public event Action<float>? Moved;

    protected internal override void Press(bool down) => isHeld = down;

    public void Frame()
    {
        if (!isHeld) return;
        var (bar, place) = (Node.GetBelow<Bar>()!, Node.Get<Box>()!.Place);
        float at = (App.Pointer.Position.X / App.Interface.PixelsPerUnit - place.X - Rim) / (place.Width - 2 * Rim);
        float value = MathF.Round(Math.Clamp(at, 0, 1) * bar.Maximum);
        if (value == bar.Value) return;
        bar.Value = value;
        Moved.Tell(value);
    }
}
