using System.Numerics;

namespace Kembrel;

/// <summary>A rectangle on the ground. Its corners lie at height 0, whatever the height of its centre.</summary>
public sealed class AreaXnZ
{
    public Vector3 center;
    [Vector2Range(float.MaxValue, float.MaxValue)] public Vector2 halfSize;

    public Vector3 LB => At(-1, -1);
    public Vector3 RT => At(1, 1);
    public Vector3 LT => At(-1, 1);
    public Vector3 RB => At(1, -1);
    public Vector3 CB => At(0, -1);
    public Vector3 CT => At(0, 1);

    public Vector3 RandomPos3D() => center.AddRandom(halfSize.X, 0, halfSize.Y);

    public override string ToString() => $"Area({center.Say()}{halfSize.Say()})";

    Vector3 At(int x, int z) => new(center.X + halfSize.X * x, 0, center.Z + halfSize.Y * z);
}
