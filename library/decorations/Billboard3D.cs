using System.Numerics;
using Engine;

namespace Kembrel;

/// <summary>Always shows its face to the camera.</summary>
public sealed class Billboard3D : Component, IFrame
{
    /// <summary>Turns towards where the camera is, rather than against where it looks.</summary>
    public bool UsePosition { get; set; }

    public void Frame()
    {
        if (App.World.Camera is not { } cam) return;
        var ahead = Vector3.Normalize(Node.WorldPosition - cam.Node.WorldPosition);
        Node.TurnTo(UsePosition ? new Vector3(-MathF.Asin(ahead.Y), MathF.Atan2(ahead.X, ahead.Z), 0) * 180 / MathF.PI : cam.Node.WorldAngles());
    }
}
