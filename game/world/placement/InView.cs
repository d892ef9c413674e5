using Engine.Render;

namespace Game.World;

/// <summary>What the player sees of the land while a building is in the hand.</summary>
static class InView
{
    const float Edge = 0.2f, Head = 0.25f;            // of the window: its rim, and what the buttons over a building need
    const float Rim = 0.08f;                          // of the window, in which a finger takes the view along
    const float Speed = 22;                           // cells a second, at the very edge

    /// <summary>Where a finger drags something to the edge of the window, the view goes along, and says how far.</summary>
    /// <param name="from">Where the finger took it. Whoever does so at the edge and pulls it away from there wants to stay.</param>
    public static Vector2 Follow(Vector2 finger, Vector2 from)
    {
        Vector2 part = finger / App.Screen.Size, began = from / App.Screen.Size;
        var way = new Vector2(Beyond(part.X, began.X), -Beyond(part.Y, began.Y));
        if (way == default) return default;
        var rig = CameraController.Instance;
        Vector3 ahead = rig.Node.Forward, right = new(-ahead.Z, 0, ahead.X), before = rig.GetPos();
        rig.MoveTo(before + Speed * App.Time.Delta * (way.X * right + way.Y * ahead));
        var moved = rig.GetPos() - before;
        return new(moved.X, moved.Z);

        // From 0 where the rim begins to 1 at the edge.
        static float Beyond(float at, float began)
        {
            float side = MathF.Sign(at - 0.5f);
            return side * (at - began) < Rim / 4 ? 0 : side * Math.Clamp((MathF.Abs(at - 0.5f) - 0.5f + Rim) / Rim, 0, 1);
        }
    }

    /// <summary>On which side a place is too far out to be seen well: 1 to the right or ahead, -1 to the left or back, else 0.</summary>
    public static (int Right, int Ahead) Beyond(Camera eye, Vector2 place)
    {
        if (eye.ToScreen(new(place.X, 0, place.Y)) is not { } at) return (0, -1);
        var part = at / App.Screen.Size;
        return (part.X > 1 - Edge ? 1 : part.X < Edge ? -1 : 0, part.Y < Head ? 1 : part.Y > 1 - Edge ? -1 : 0);
    }
}
