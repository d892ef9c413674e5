using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Tells who comes and who goes, once each fixed step. Everybody who entered also leaves: when they walk out, when they are
/// hidden or removed inside, and when the trigger itself is. It may change its size at any time.
/// </summary>
public sealed class Trigger : Volume
{
    readonly List<Collider> inside = [];

    /// <summary>Whom it notices.</summary>
    public Layers Layers { get; set; } = Layers.All;

    public event Action<Collider>? Entered, Left;

    /// <summary>Who is inside now, in the order in which they came.</summary>
    public IReadOnlyList<Collider> Inside => inside;

    protected override void OnEnable() => App.Space.Add(this);

    protected override void OnDisable()
    {
        App.Space.Remove(this);
        while (inside.Count > 0) Leave(inside[0]);
    }

    internal void FindChanges(List<Body> all, int pass, List<(Trigger, Collider, bool Enters)> changes)
    {
        ref readonly var space = ref Extent;
        foreach (var collider in inside)
        {
            if (collider.IsLive && Layers.Has(collider.Node.Layer) && space.Touches(collider.Extent)) collider.SeenInside = pass;
            else changes.Add((this, collider, false));
        }
        foreach (ref readonly var body in CollectionsMarshal.AsSpan(all))
            if (Layers.Has(body.Layer) && space.Touches(body.Extent) && body.Collider.SeenInside != pass)
                changes.Add((this, body.Collider, true));
    }

    /// <summary>An earlier listener may have hidden one of the two meanwhile.</summary>
    internal void Enter(Collider body)
    {
        if (!IsLive || !body.IsLive) return;
        inside.Add(body);
        Entered.Tell(body);
    }

    internal void Leave(Collider body)
    {
        if (inside.Remove(body)) Left.Tell(body);
    }
}

/// <summary>A collider as it is in one fixed step, side by side with the others so that every trigger looks through them quickly.</summary>
readonly record struct Body(Extent Extent, Layers Layer, Collider Collider);
