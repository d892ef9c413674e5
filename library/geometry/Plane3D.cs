using System.Numerics;
using Engine;

namespace Kembrel;

/// <summary>A plane; the ground, unless told otherwise. A ray along it has its meeting point at infinity.</summary>
public sealed class Plane3D
{
    public Vector3 origin, normal = Vector3.UnitY;

    public Vector3 IntersectWithRay(Ray ray) => IntersectWithRay(ray.From, ray.Direction);

    /// <summary>Also behind the ray's beginning.</summary>
    public Vector3 IntersectWithRay(Vector3 rayOrigin, Vector3 rayDirection)
    {
        float approach = Vector3.Dot(normal, rayDirection);
        return MathF.Abs(approach) <= float.Epsilon ? Vector3.PositiveInfinity
            : rayOrigin - rayDirection * (Vector3.Dot(normal, rayOrigin - origin) / approach);
    }

    /// <summary>The nearest point of the plane.</summary>
    public Vector3 Projection(Vector3 p)
    {
        float length = normal.LengthSquared();
        return length <= float.Epsilon ? Vector3.PositiveInfinity : p - normal * (Vector3.Dot(normal, p - origin) / length);
    }
}
