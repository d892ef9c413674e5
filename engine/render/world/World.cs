namespace Engine.Render;

/// <summary>What there is to see in the world, whether or not a window shows it. Components enter themselves.</summary>
public sealed class World
{
    public Eye? Eye { get; internal set; }
}
