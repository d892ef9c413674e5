using System.Numerics;

namespace Engine;

/// <summary>
/// Makes its node something that taps and searches can meet: a box, or something round, in its node's space. In the world it stands upright
/// and along the axes: it turns with its node in quarter turns, and in between it is the box around the turned one. Its layer and tag are
/// the node's.
/// </summary>
public sealed class Collider : Component
{
    int moves;                                        // of the node, when the extent was worked out
    Extent extent;

    public Vector3 Centre { get; set { field = value; moves = 0; } }
    public Vector3 Size { get; set { field = value; moves = 0; } } = Vector3.One;

    /// <summary>An upright capsule as wide as the size; a ball if that is as high as it is wide.</summary>
    public bool IsRound { get; set { field = value; moves = 0; } }

    internal ref readonly Extent Extent
    {
        get
        {
            if (moves != Node.Moves)
            {
                moves = Node.Moves;
                extent = WorkOut(Node.World);
            }
            return ref extent;
        }
    }

    Extent WorkOut(in Matrix4x4 world)
    {
        var half = Size / 2;
        var centre = Vector3.Transform(Centre, world);
        Vector3 x = world.X.AsVector3() * half.X, y = world.Y.AsVector3() * half.Y, z = world.Z.AsVector3() * half.Z;
        if (!IsRound) return Extent.Box(centre, 2 * (Vector3.Abs(x) + Vector3.Abs(y) + Vector3.Abs(z)));
        float radius = MathF.Max(x.Length(), z.Length()), up = MathF.Max(0, y.Length() - radius);
        return new(centre - up * Vector3.UnitY, centre + up * Vector3.UnitY, radius);
    }

    protected override void OnEnable() => App.Space.Add(this);
    protected override void OnDisable() => App.Space.Remove(this);
}
