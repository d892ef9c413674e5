using System.Numerics;

namespace Engine.Render;

// Where the game flies the camera is known, and nobody waits for the ground to follow a finger. So pictures are painted along the way, as far apart
// as they can be bent before roofs tear, and a machine that cannot paint them in time gets a slower flight.
sealed partial class StillWorld
{
    const float SlowestPace = .25f;
    const float Deep = .3f;                           // what a cell nearer or farther counts: it bends less than one sideways
    const float Foreground = 2;                       // it moves so much faster than the middle of the window

    Vector3? way;                                     // to the end of the flight, along the camera's own axes
    float speed;                                      // in a frame

    /// <summary>See <see cref="Camera.Pace"/>.</summary>
    public float Pace { get; private set; } = 1;

    /// <summary>The picture will be left as far behind as it bears when the next one is done, and no sooner.</summary>
    void FollowFlight(Matrix4x4 view, Vector3? goal)
    {
        way = goal is { } end ? -Vector3.TransformNormal(end, view) - view.Translation : null;
        speed = Bent(view.Translation - camera.View.Translation).Length();
        int left = Math.Max(framesToPaint - (painting?.Frames ?? 0), 2);
        Pace = way == null || speed == 0 ? 1 : Math.Clamp((MostBent(view) - Past(view)) / left / speed * Pace, SlowestPace, 1);
    }

    /// <summary>
    /// Moves the next picture to the middle of where it will be shown, but no farther than where the shown one bears no more. It sees so much
    /// more to the sides that it fills the window from the first moment to the last.
    /// </summary>
    void PutAhead(Kept picture)
    {
        float far = Bent(way!.Value).Length(), most = MostBent(picture.View), stage = speed / Pace * framesToPaint;
        if (far == 0) return;
        float ahead = MathF.Min(1.5f * stage, MathF.Max(2 * most - Past(picture.View), most));
        var (over, rising) = Split(way.Value / far);
        var up = new Levels(picture.View).Up;
        var sides = Vector2.Abs(over.AsVector2()) * MathF.Min(stage / 2, most) * up.Z / up.W * Foreground;
        picture.Lens += new Vector2(sides.X, -sides.Y);
        picture.View.Translation += MathF.Min(ahead, far) * (over + MathF.Min(rising, 0) * Vector3.UnitZ);       // from nearer one would see less
    }

    /// <summary>How far the flight has gone on from the shown picture, or has yet to go to it if that is less than 0.</summary>
    float Past(Matrix4x4 view)
    {
        var ahead = Bent(way!.Value);
        return ahead == default ? 0 : Vector3.Dot(Bent(view.Translation - Shown.View.Translation), Vector3.Normalize(ahead));
    }

    /// <summary>What a movement of the camera does to the picture.</summary>
    Vector3 Bent(Vector3 shift)
    {
        var (over, rising) = Split(shift);
        return over + Deep * rising * Vector3.UnitZ;
    }

    static float MostBent(Matrix4x4 view) => MostAhead * ReachOf(view);
}
