using System.Numerics;

namespace Engine.Render;

/// <summary>The camera: looks along its node's forward axis. The last one enabled is the one that sees.</summary>
public sealed class Camera : Component
{
    /// <summary>Nothing nearer or farther than this is drawn; a narrow range keeps the depth precise.</summary>
    public const float Near = 10, Far = 300;

    /// <summary>The height of the view, in degrees.</summary>
    public float Angle { get; set; } = 35;

    /// <summary>Where the flight ends on which the game has sent it, if there is one: so what is seen on the way is painted in time.</summary>
    public Vector3? Goal { get; set; }

    /// <summary>How fast time should pass for such a flight, so that the picture keeps up: less than 1 where the machine is slow.</summary>
    public float Pace { get; internal set; } = 1;

    public Matrix4x4 View => Matrix4x4.CreateLookTo(Node.WorldPosition, Node.Forward, Vector3.TransformNormal(Vector3.UnitY, Node.World));

    public Matrix4x4 ViewProjection =>
        View * Matrix4x4.CreatePerspectiveFieldOfView(Angle * MathF.PI / 180, App.Screen.Aspect, Near, Far);

    /// <summary>Like the projection above, but as the graphics card wants it: its depth runs from -1.</summary>
    internal static Matrix4x4 Projection(Vector2 lens) => new()
    {
        M11 = 1 / lens.X, M22 = 1 / lens.Y, M33 = (Far + Near) / (Near - Far), M34 = -1, M43 = 2 * Far * Near / (Near - Far),
    };

    internal Matrix4x4 Drawn(Vector2 lens) => View * Projection(lens);

    /// <summary>Half the width and height of what it sees at distance 1. The height counts down: see <see cref="Frame"/>.</summary>
    internal Vector2 Lens => new Vector2(App.Screen.Aspect, -1) * MathF.Tan(Angle * MathF.PI / 360);

    /// <summary>The ray through a point of the window, in pixels from its upper left corner.</summary>
    public Ray Through(Vector2 pixels)
    {
        var at = pixels / App.Screen.Size;
        float up = MathF.Tan(Angle * MathF.PI / 360);
        var inView = new Vector3((at.X * 2 - 1) * up * App.Screen.Aspect, (1 - at.Y * 2) * up, -1);
        Matrix4x4.Invert(View, out var toWorld);
        return new(Node.WorldPosition, Vector3.Normalize(Vector3.TransformNormal(inView, toWorld)));
    }

    /// <summary>Where a place in the world appears in the window, in pixels; nothing if it lies behind the camera.</summary>
    public Vector2? ToScreen(Vector3 place)
    {
        var clip = Vector4.Transform(new Vector4(place, 1), ViewProjection);
        return clip.W <= 0 ? null : new Vector2(clip.X / clip.W + 1, 1 - clip.Y / clip.W) / 2 * App.Screen.Size;
    }

    protected override void OnEnable() => App.World.Camera = this;

    protected override void OnDisable()
    {
        if (App.World.Camera == this) App.World.Camera = null;
    }
}
