using Engine.Render;

namespace Engine.Ui;

/// <summary>
/// Darkens the screen but for the place of its first child, and lets touches through only there. While that child is
/// hidden it holds them all back.
/// </summary>
public sealed class Hole : Widget
{
    [Word("shade")] public Colour Colour { get; set; } = new(20, 8, 6, 170);

    internal override bool Catches => true;

    internal Rect Opening => Box.Inside is [{ Node.IsLive: true } opening, ..] ? opening.Place : default;

    internal override void Draw(Interface ui, Rect place) => ui.Pictures.Shade(Opening, Colour);
}
