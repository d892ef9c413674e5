using System.Numerics;
using Engine;
using Engine.Render;

namespace Game.World;

/// <summary>What the player sees of the land while a building is in the hand.</summary>
static class InView
{
    const float Edge = 0.2f, Head = 0.25f;            // of the window: its rim, and what the buttons over a building need

    /// <summary>Where a building comes too near to the edge of the window, the camera goes along, a step at a time.</summary>
    public static void Follow(Vector2 place, float seconds)
    {
        if (App.World.Camera is not { } eye) return;
        var (right, ahead) = Beyond(eye, place);
        if (right == 0 && ahead == 0) return;
        var (forward, left) = (eye.Node.Parent!.Forward, Vector3.TransformNormal(Vector3.UnitX, eye.Node.World));
        CameraController.Instance.MoveOffset(Footing.Step * (ahead * forward - right * left), seconds);
    }

    /// <summary>On which side a place is too far out to be seen well: 1 to the right or ahead, -1 to the left or back, else 0.</summary>
    public static (int Right, int Ahead) Beyond(Camera eye, Vector2 place)
    {
        if (eye.ToScreen(new(place.X, 0, place.Y)) is not { } at) return (0, -1);
        var part = at / App.Screen.Size;
        return (part.X > 1 - Edge ? 1 : part.X < Edge ? -1 : 0, part.Y < Head ? 1 : part.Y > 1 - Edge ? -1 : 0);
    }
}
