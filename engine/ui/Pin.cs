using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// Keeps a node of <see cref="Interface.World"/> standing on a point in the world, and hides it while that is out of view.
/// </summary>
public sealed class Pin : Component
{
    public Node? Target { get; set; }

    /// <summary>From the target's place, in the world's units.</summary>
    public Vector3 Above { get; set; }

    /// <summary>How far from the camera it has its own size; nearer it is larger. With 0 it never changes.</summary>
    public float Near { get; set; }

    /// <summary>Stays in the window, so far from its edges, even when the target leaves it.</summary>
    public Edges? Within { get; set; }

    const float Sizes = 20;                           // between nothing and its own size

    protected override void OnEnable() => App.Interface.Pins.Add(this);
    protected override void OnDisable() => App.Interface.Pins.Remove(this);

    /// <summary>After everything in the world has moved.</summary>
    internal void Follow(Interface ui)
    {
        if (Node.Get<Box>() is not { } box) return;
        box.IsAway = true;
        if (Target is not { IsLive: true } || App.World.Eye is not { } eye) return;
        var place = Target.WorldPosition + Above;
        var (at, window) = (eye.ToScreen(place), App.Screen.Size);
        if (at is not { } point || Within == null && (point.X < 0 || point.Y < 0 || point.X > window.X || point.Y > window.Y)) return;
        box.IsAway = false;
        // In steps: each size has letters and pictures of its own.
        if (Near > 0) Node.Scale = new(MathF.Round(Near / Vector3.Dot(place - eye.Node.WorldPosition, eye.Node.Forward) * Sizes) / Sizes);
        // On whole pixels, or words and frame would tremble against each other.
        var foot = ui.FromPixels(new(MathF.Round(point.X), MathF.Round(point.Y)));
        Node.Position = foot with { Y = foot.Y + box.Size.Y * Node.Scale.Y / 2 };
        if (Within is not { } edges) return;
        Vector2 half = ui.Canvas.Size / 2 - box.Size / 2;
        Node.Position = Vector3.Clamp(Node.Position, new(edges.Left - half.X, edges.Bottom - half.Y, 0), new(half.X - edges.Right, half.Y - edges.Top, 0));
    }
}
