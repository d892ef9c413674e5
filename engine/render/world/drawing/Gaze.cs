using System.Numerics;

namespace Engine.Render;

/// <summary>From where one sees the world, and how much of it.</summary>
/// <param name="Lens">See <see cref="Camera.Lens"/>.</param>
readonly record struct Gaze(Matrix4x4 View, Vector2 Lens)
{
    public Matrix4x4 Space => View * Camera.Projection(Lens);

    public Vector3 Eye => Matrix4x4.Invert(View, out var place) ? place.Translation : default;
}

/// <summary>
/// Finds what one gaze sees in the picture of another. The camera never turns while it glides, so they differ by a shift along its axes.
/// </summary>
readonly struct Bend(Gaze now, Gaze before)
{
    readonly Levels levels = new(now.View);
    readonly Vector3 shift = Vector3.Transform(now.Eye, before.View);

    /// <summary>Where in the picture, from 0 to 1, something is that is seen in this place, from -1 to 1, if it lies so high.</summary>
    public Vector2 From(Vector2 place, float height)
    {
        var ray = new Vector3(place * now.Lens, -1);
        var old = ray * levels.Away(ray, height) + shift;
        return old.AsVector2() / (-old.Z * before.Lens * 2) + new Vector2(.5f);
    }
}
