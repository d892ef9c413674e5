using Engine.Render;

namespace Engine.Ui;

/// <summary>
/// Darkens the screen but for the place of its first child, and lets touches through only there. While that child is
/// hidden it holds them all back.
/// </summary>
public sealed class Hole : Shade
{
    internal Rect Opening => Box.Inside is [{ Node.IsLive: true } opening, ..] ? opening.Place : default;

    private protected override void Cover(Interface ui, Rect place, Colour colour) => ui.Pictures.Shade(Opening, colour);
}
