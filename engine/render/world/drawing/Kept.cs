using System.Numerics;

namespace Engine.Render;

/// <summary>The still world as it looked from one place.</summary>
sealed class Kept(Target target, bool fine)
{
    public readonly Target Target = target;
    public readonly bool Fine = fine;                 // larger than the window, so that its edges are smooth
    public Matrix4x4 View;                            // of the camera, without its lens
    public Vector2 Lens;
    public Season? Season;                            // none: there is no picture yet
    public Colour Sunlight;
    public int Version;                               // another number whenever something in it has changed

    public Gaze Gaze => new(View, Lens);
    public Matrix4x4 Space => Gaze.Space;
}
