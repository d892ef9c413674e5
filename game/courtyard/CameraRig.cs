using System.Numerics;
using Engine;
using Engine.Render;

namespace Game.Courtyard;

/// <summary>Looks down on the school at 45 degrees. Dragging keeps the ground under the finger; the wheel goes nearer and farther.</summary>
sealed class CameraRig : Component, IFrame
{
    const float Lowest = 50, Highest = 110, PixelsToHeight = 0.25f;

    Node eye = null!;
    Vector3 grabbed;
    float height = 60, wanted = 60;

    /// <summary>How far the middle of the view may go, as opposite corners.</summary>
    public (Vector2 Min, Vector2 Max) Bounds { get; set; } = (new(0, 0), new(64, 64));

    protected override void OnWake()
    {
        eye = new Node("Eye", Node) { Angles = new(45, 0, 0) };
        eye.Add<Eye>();
        Place();
    }

    protected override void OnEnable()
    {
        App.Gestures.Pinched += Zoom;
    }

    protected override void OnDisable()
    {
        App.Gestures.Pinched -= Zoom;
    }

    public void Frame()
    {
        if (MathF.Abs(wanted - height) < 0.01f) return;
        height += (wanted - height) * (1 - MathF.Exp(-14 * App.Time.Delta));
        Place();
    }

    public void Grab(Drag drag) => grabbed = GroundAt(drag.Start);

    public void Pull(Drag drag)
    {
        var moved = Node.Position + grabbed - GroundAt(drag.Now);
        var (min, max) = Bounds;
        Node.Position = new(Math.Clamp(moved.X, min.X, max.X), 0, Math.Clamp(moved.Z, min.Y, max.Y));
    }

    void Zoom(float pixels) => wanted = Math.Clamp(wanted - pixels * PixelsToHeight, Lowest, Highest);

    void Place() => eye.Position = new(0, height, -height);

    Vector3 GroundAt(Vector2 pixels) => App.World.Eye?.Through(pixels).AtHeight(0) ?? grabbed;
}
