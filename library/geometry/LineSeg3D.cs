/*
 * Holds two changeable end points, from which Direction is worked out anew at each reading.
 */
using System.Numerics;

namespace Kembrel;

public sealed class LineSeg3D(Vector3 origin, Vector3 to)
{
    public Vector3 origin = origin, to = to;

    /// <summary>As long as the segment.</summary>
    public Vector3 Direction => to - origin;

    public override string ToString() => $"LineSeg3D({origin.Say()}{to.Say()})";
}
