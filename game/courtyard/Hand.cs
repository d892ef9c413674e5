using System.Numerics;
using Engine;

namespace Game.Courtyard;

/// <summary>The player's hand on the school: a tapped house tells about itself.</summary>
sealed class Hand : Component
{
    Node hud = null!;
    HouseSheet sheet = null!;

    protected override void OnWake()
    {
        hud = App.Templates.Make("screens/hud", App.Interface.Canvases[1]);
        var house = App.Templates.Make("screens/house", App.Interface.Canvases[2]);
        sheet = house.Get<HouseSheet>()!;
        house.Active = false;
    }

    protected override void OnEnable() => App.Gestures.Tapped += Tap;
    protected override void OnDisable() => App.Gestures.Tapped -= Tap;

    protected override void OnRemove()
    {
        hud.Remove();
        sheet.Node.Remove();
    }

    void Tap(Vector2 at)
    {
        if (App.World.Eye is { } eye && App.Space.Hit(eye.Through(at), Building.Layer)?.Node.Get<Building>() is { } building) sheet.Open(building);
    }
}
