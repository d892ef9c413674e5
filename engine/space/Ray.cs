using System.Numerics;

namespace Engine;

/// <summary>A line from a point in a direction of length 1.</summary>
public readonly record struct Ray(Vector3 From, Vector3 Direction)
{
    public Vector3 At(float distance) => From + Direction * distance;

    /// <summary>Where the ray meets the level plane at a height, if it points that way.</summary>
    public Vector3? AtHeight(float height)
    {
        float distance = (height - From.Y) / Direction.Y;
        return float.IsFinite(distance) && distance >= 0 ? At(distance) : null;
    }
}
