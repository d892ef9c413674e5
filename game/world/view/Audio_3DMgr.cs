namespace Game.World;

/// <summary>The sounds of a place in the school. Nobody hears them whose view is elsewhere, and from above they are fainter.</summary>
public sealed class Audio_3DMgr : Component
{
    const float Near = 85;                            // cells to the eye at the usual height

    public void PlayAudio(string audioName)
    {
        if (App.World.Camera is not { } eye || eye.ToScreen(Node.WorldPosition) is not { } at) return;
        if (at.X < 0 || at.Y < 0 || at.X > App.Screen.Size.X || at.Y > App.Screen.Size.Y) return;
        App.Speaker.PlayAt(Node.WorldPosition, audioName, MathF.Min(1, Near / Vector3.Distance(eye.Node.WorldPosition, Node.WorldPosition)));
    }
}
