using System.Numerics;

namespace Engine.Render;

/// <summary>Heights above the ground, as a camera sees them.</summary>
readonly struct Levels
{
    readonly Vector3 up;
    readonly float eye;

    public Levels(Matrix4x4 view)
    {
        Matrix4x4.Invert(view, out var place);
        (up, eye) = (new(view.M21, view.M22, view.M23), place.M42);
    }

    /// <summary>Both, for shaders.</summary>
    public Vector4 Up => new(up, eye);

    /// <summary>How far from the camera a ray comes to such a height.</summary>
    public float Away(Vector3 ray, float height) => (height - eye) / Vector3.Dot(up, ray);
}
