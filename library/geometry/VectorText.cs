/*
 * Formats vectors as bracketed coordinates, which LineSeg3D and Quadrilateral3D join into their
 * texts.
 */
using System.Numerics;

namespace Kembrel;

static class VectorText
{
    public static string Say(this Vector2 v) => $"({v.X}, {v.Y})";
    public static string Say(this Vector3 v) => $"({v.X}, {v.Y}, {v.Z})";
}
