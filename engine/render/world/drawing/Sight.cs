using System.Numerics;

namespace Engine.Render;

/// <summary>What a camera, or the sun, sees: everything, or what lies in a part of its picture.</summary>
readonly struct Sight(Matrix4x4 view, Vector4 part)
{
    /// <summary>Left, bottom, right and top, from -1 to 1.</summary>
    public readonly Vector4 Part = part;

    readonly Matrix4x4 view = view;
    readonly Vector4 reach = Reach(view);             // of a ball of radius 1, to all four sides

    public Sight(Matrix4x4 view) : this(view, new(-1, -1, 1, 1)) { }

    static Vector4 Reach(Matrix4x4 view)
    {
        float wide = new Vector3(view.M11, view.M21, view.M31).Length(), high = new Vector3(view.M12, view.M22, view.M32).Length();
        return new(-wide, -high, wide, high);
    }

    /// <summary>Whether a ball may be visible.</summary>
    public bool Sees(Vector3 centre, float radius)
    {
        var seen = PartOf(centre, radius);
        return seen.Z > Part.X && seen.X < Part.Z && seen.W > Part.Y && seen.Y < Part.W;
    }

    /// <summary>The part of the picture that a ball covers.</summary>
    public Vector4 PartOf(Vector3 centre, float radius)
    {
        var p = Vector4.Transform(new Vector4(centre, 1), view);
        return (new Vector4(p.X, p.Y, p.X, p.Y) + reach * radius) / p.W;
    }
}
