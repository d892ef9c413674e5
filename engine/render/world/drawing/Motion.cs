using System.Numerics;

namespace Engine.Render;

/// <summary>Where the camera is, and how fast it glides: followed frame by frame, so that pictures can be made for where it will be.</summary>
struct Motion
{
    const float Newest = .3f;                         // what the last frame counts: a hand moves the camera unevenly

    public Matrix4x4 View { get; private set; }

    /// <summary>In cells a frame, along the camera's own axes.</summary>
    public Vector3 Pace { get; private set; }

    public bool Rests { get; private set; }

    public void Follow(Matrix4x4 view)
    {
        Rests = view == View;
        Pace = Vector3.Lerp(Pace, view.Translation - View.Translation, Newest);
        View = view;
    }

    /// <summary>However fast it came here, it begins anew.</summary>
    public void Stop() => (Pace, Rests) = (default, true);
}
