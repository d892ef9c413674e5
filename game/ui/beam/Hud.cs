using Engine;

namespace Game.UI;

/// <summary>Brings the head of the screen with the school, and takes it away with it.</summary>
sealed class Hud : Component
{
    Node hud = null!;

    protected override void OnWake() => hud = App.Templates.Make("screens/hud", App.Interface.Canvases[1]);
    protected override void OnRemove() => hud.Remove();
}
