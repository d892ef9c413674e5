namespace Game.UI;

/// <summary>A few words that hang from the beam until the next touch, wherever it falls, or until Escape.</summary>
sealed class Leaflet : Component, IFrame
{
    int touch = -1;                                   // the one that opened or closed it

    /// <summary>What its button does.</summary>
    public void Turn()
    {
        bool isOver = touch == App.Pointer.Touches;   // the finger went down on the button, and closed it with that
        touch = App.Pointer.Touches;
        Node.Active = !Node.Active && !isOver;
    }

    public void Frame()
    {
        if (touch == App.Pointer.Touches && !App.Keys.WentDown(Key.Escape)) return;
        touch = App.Pointer.Touches;
        Node.Active = false;
    }
}
