using System.Numerics;
using Engine;

namespace Kembrel;

/// <summary>Turns on the spot, for ever.</summary>
public sealed class Rotate : Component, IFrame
{
    const float Speed = 100;                          // degrees a second

    public void Frame() => Node.Angles += new Vector3(0, Speed * App.Time.Delta, 0);
}
