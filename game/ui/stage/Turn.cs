namespace Game.UI;

/// <summary>
/// When something comes on in a ceremony: after so many seconds, or as soon as the player touches anything. Nobody has to sit through it.
/// </summary>
readonly struct Turn(float after)
{
    readonly double time = App.Time.Now + after;
    readonly int touches = App.Pointer.Touches;

    public bool HasCome => App.Time.Now >= time || App.Pointer.Touches != touches;
}
