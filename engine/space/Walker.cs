using System.Numerics;

namespace Engine;

/// <summary>
/// Walks its node over the ground. Only the place on the ground and the way it faces are written, and nothing while the
/// component is disabled; the height is left to others.
/// </summary>
public sealed class Walker : Component, IFrame
{
    const float Turning = 10;                         // the part of a turn made in a short while, as a rate per second

    /// <summary>Units a second; at 0 it stands and keeps its way.</summary>
    public float Speed { get; set; } = 2;
    public Route Route { get; } = new();
    public bool IsWalking => Route.IsPending || Route.Next < Route.Points.Count;

    /// <summary>At the very point where it was to go.</summary>
    public event Action? Arrived;

    /// <summary>Sets out as soon as a way is found, and goes on with the old one until then. Without any way it stops.</summary>
    public void Go(Vector3 to)
    {
        if (App.Space.Paths is { } paths) paths.Find(Route, Node.WorldPosition, to);
        else Route.Set(to);
    }

    public void Frame()
    {
        float left = Speed * App.Time.Delta;
        if (left <= 0 || Route.Next >= Route.Points.Count) return;
        var place = Node.WorldPosition;
        while (Route.Next < Route.Points.Count)
        {
            var way = Route.Points[Route.Next] - place;
            way.Y = 0;
            float length = way.Length();
            if (length > left)
            {
                place += way * (left / length);
                Face(way);
                break;
            }
            place += way;
            left -= length;
            Route.Next++;
        }
        Node.WorldPosition = place;
        if (Route.Next == Route.Points.Count) Arrived.Tell();
    }

    void Face(Vector3 way)
    {
        float turn = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI - Node.Yaw;
        turn -= 360 * MathF.Round(turn / 360);
        Node.Yaw += turn * (1 - MathF.Exp(-Turning * App.Time.Delta));
    }
}
