namespace Game.World;

/// <summary>The sounds of a place in the school.</summary>
public sealed class Audio_3DMgr : Component
{
    public void PlayAudio(string audioName) => App.Speaker.PlayAt(Node.WorldPosition, audioName);
}
