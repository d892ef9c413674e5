using Engine.Render;

namespace Game.World;

/// <summary>The ring on the ground that shows how far a shop tempts students, and more of it while the shop is in the hand.</summary>
public sealed class Reach : Component
{
    const float Lift = .06f;                          // cells: the ground is darker below what stands right on it, here in the whole ring

    Model ring = null!;

    protected override void OnWake() =>
        ring = new Node("RadiusEffect", Node.Get<BuildingItem>()!.GoCenter) { Position = new(0, Lift, 0) }.Add(new Model { CastsShadow = false });

    /// <summary>In cells.</summary>
    public void Show(float radius, bool isFaint)
    {
        ring.Node.Scale = new(radius, 1, radius);
        ring.Name = isFaint ? "reach-half" : "reach";
    }
}
