namespace Game.World;

/// <summary>Keeps a thing on the ground in the middle of the view.</summary>
public sealed class CenterScreen : Component, IFrame
{
    public void Frame()
    {
        if (App.World.Camera?.Through(App.Screen.Size / 2).AtHeight(0) is { } middle) Node.WorldPosition = middle;
    }
}
