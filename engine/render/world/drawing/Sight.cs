using System.Numerics;

namespace Engine.Render;

/// <summary>What a camera, or the sun, sees: everything, or what lies in a part of its picture.</summary>
readonly record struct Sight(Matrix4x4 View, Vector4 Part)
{
    static readonly Vector4 whole = new(-1, -1, 1, 1);          // left, bottom, right, top

    public Sight(Matrix4x4 view) : this(view, whole) { }

    /// <summary>Whether a ball may be visible.</summary>
    public bool Sees(Vector3 centre, float radius)
    {
        var p = Vector4.Transform(new Vector4(centre, 1), View);
        float wide = radius * new Vector3(View.M11, View.M21, View.M31).Length(), high = radius * new Vector3(View.M12, View.M22, View.M32).Length();
        return p.X + wide > Part.X * p.W && p.X - wide < Part.Z * p.W && p.Y + high > Part.Y * p.W && p.Y - high < Part.W * p.W;
    }

    /// <summary>The part of the picture that a ball covers.</summary>
    public Vector4 PartOf(Vector3 centre, float radius)
    {
        var p = Vector4.Transform(new Vector4(centre, 1), View);
        float wide = radius * new Vector3(View.M11, View.M21, View.M31).Length(), high = radius * new Vector3(View.M12, View.M22, View.M32).Length();
        return new Vector4(p.X - wide, p.Y - high, p.X + wide, p.Y + high) / p.W;
    }
}
