using System.Numerics;

namespace Engine.Render;

/// <summary>
/// Sparks, petals or dust at the node, as content/effects/NAME.txt describes them:
/// <code>node.Add(new Particles("sparkle"));</code>
/// They begin by themselves. What already flies goes on when the node moves, unless it follows; all vanish when it is hidden.
/// </summary>
public sealed class Particles(string effect) : Component
{
    public Particles() : this("") { }

    public string Effect { get; set; } = effect;

    /// <summary>Where in the world it throws things from that will lie at the node; without it, from right above.</summary>
    public Vector3? Source { get; set; }

    /// <summary>Seconds until it throws, so that many are thrown one after the other.</summary>
    public float Lag { get; set; }

    /// <summary>The number of the run; bursts go off once in each.</summary>
    internal int Turn { get; private set; }

    /// <summary>Those of older runs are gone.</summary>
    internal int OldestTurn { get; private set; }

    /// <summary>How far the picture has come with each part of the effect; nothing without a window.</summary>
    internal Emission? Emission;

    /// <summary>From the start; what still flies may end.</summary>
    public void Play() => Turn++;

    protected override void OnEnable()
    {
        Turn++;
        App.World.Particles.Add(this);
    }

    protected override void OnDisable()
    {
        OldestTurn = ++Turn;
        App.World.Particles.Remove(this);
    }
}
