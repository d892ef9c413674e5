using System.Numerics;

namespace Engine.Render;

/// <summary>A second colour, into which the first one runs.</summary>
/// <param name="Way">Where to, and how fast: from one end of the picture to the other it comes to 1.</param>
readonly record struct Dye(Vector2 Way, Colour Far, Func<float, float> Along, Vector2 Middle = default)
{
    /// <summary>The same, counted in pixels of the window.</summary>
    public Dye In(Vector2 middle, float scale) => this with { Way = Way / scale, Middle = middle };

    public Colour Of(Vector2 place, Colour near) => Colour.Mix(near, Far, Along(Vector2.Dot(place - Middle, Way) + 0.5f));
}
