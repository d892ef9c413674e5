using Engine.Render;

namespace Game.World;

/// <summary>The ring on the ground that shows how far a shop tempts students, and more of it while the shop is in the hand.</summary>
public sealed class Reach : Component
{
    const byte Faint = 30;

    Model ring = null!;

    protected override void OnWake() =>
        ring = new Node("RadiusEffect", Node.Get<BuildingItem>()!.GoCenter).Add(new Model("reach") { CastsShadow = false });

    /// <summary>In cells. What is drawn on the ground is painted anew, so nothing is written that is so already.</summary>
    public void Show(float radius, bool isFaint)
    {
        if (ring.Node.Scale.X != radius) ring.Node.Scale = new(radius, 1, radius);
        ring.Colour = Colour.White with { A = isFaint ? Faint : byte.MaxValue };
    }
}
