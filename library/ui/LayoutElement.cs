using System.Numerics;
using Engine;

namespace Kembrel;

/// <summary>The sizes that a child wishes for in a <see cref="LayoutGroup"/>, if not those of what it shows.</summary>
public sealed class LayoutElement : Component
{
    public Vector2 Preferred { get; set; }

    /// <summary>Its share of room to spare.</summary>
    public Vector2 Flexible { get; set; }
}
