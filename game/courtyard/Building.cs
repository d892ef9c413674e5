using System.Numerics;
using Engine;
using Engine.Render;
using Game.World;

namespace Game.Courtyard;

/// <summary>A house with a door and seats. Nobody walks through its walls, and it can be tapped.</summary>
sealed class Building : Component
{
    public static readonly Layers Layer = "Building";

    public required string Kind { get; init; }
    /// <summary>"great-hall" is called "Great Hall".</summary>
    public string Title => string.Join(' ', Kind.Split('-').Select(word => char.ToUpperInvariant(word[0]) + word[1..]));

    public Plan Plan { get; private set; } = null!;

    /// <summary>In front of the door, where the ground is free.</summary>
    public Vector3 Doorstep => Vector3.Transform(Plan.Door with { Z = Plan.Size.Y / 2 + 0.7f }, Node.World);

    public Vector3 PlaceOf(Seat seat) => Vector3.Transform(seat.Place, Node.World);

    protected override void OnWake()
    {
        Plan = Plan.Of(Kind);
        Node.Layer = Layer;
        Node.Add(new Model(Kind));
        Node.Add(new Collider { Centre = new(0, 2.5f, 0), Size = new(Plan.Size.X, 5, Plan.Size.Y) });
    }
}
