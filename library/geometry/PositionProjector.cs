using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;

namespace Kembrel;

/// <summary>From the camera's view to places in the scene, and from there to places in the interface.</summary>
public static class PositionProjector
{
    const string Error = "Kembrel.Utils.PositionProjector ScenePositionToUILocalPosition error: ";

    /// <summary>What the camera sees of a plane.</summary>
    public static Quadrilateral3D CameraViewportToSceneQuadrilateral(Camera camera, Plane3D plane)
    {
        return new(lb: Corner(0, 0), rt: Corner(1, 1), lt: Corner(0, 1), rb: Corner(1, 0));

        Vector3 Corner(float x, float y) => CameraViewportPositionToScenePosition(camera, new(x, y), plane);
    }

    /// <summary>The viewport runs from (0, 0) at the left bottom to (1, 1).</summary>
    public static Vector3 CameraViewportPositionToScenePosition(Camera camera, Vector2 viewportPos, Plane3D plane) =>
        plane.IntersectWithRay(camera.Through(new Vector2(viewportPos.X, 1 - viewportPos.Y) * App.Screen.Size));

    /// <summary>From the middle of a box; nothing if the place lies behind the camera.</summary>
    public static Vector2? ScenePositionToUILocalPosition(Vector3 position3D, Box parentRectTransform, Camera camera)
    {
        if (parentRectTransform == null || camera == null) throw new ArgumentException(Error + "input cannot be null");
        if (camera.ToScreen(position3D) is not { } pixels) return null;
        Matrix4x4.Invert(parentRectTransform.Node.World, out var toParent);
        return Vector3.Transform(App.Interface.FromPixels(pixels), toParent).AsVector2();
    }

    public static Vector2? ScenePositionToUILocalPosition(Node targetTransform, Box parentRectTransform, Camera camera) =>
        targetTransform is { Exists: true } ? ScenePositionToUILocalPosition(targetTransform.WorldPosition, parentRectTransform, camera)
            : throw new ArgumentException(Error + "target are not exist");

    /// <summary>Stays within the box, and so far from its edges.</summary>
    public static Vector2? ScenePositionToUILocalPositionRestricted(
        Node targetTransform, Box parentRectTransform, Camera camera, Vector2 windowsShrink)
    {
        if (ScenePositionToUILocalPosition(targetTransform, parentRectTransform, camera) is not { } place) return null;
        var size = parentRectTransform.Size;
        return new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y).GetProjectionOf(place, windowsShrink);
    }
}
