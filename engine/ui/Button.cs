namespace Engine.Ui;

/// <summary>
/// Answers taps on its node and everything on it that has no button of its own. A tap is pressed and released over the
/// same button; dragging a list under it is none.
/// </summary>
public class Button : Widget
{
    /// <summary>A button that is not still sinks, but nothing happens.</summary>
    [Word("works")] public bool IsInteractable { get; set; } = true;

    /// <summary>Gives way under the finger. What fills the whole screen should not.</summary>
    public bool Sinks { get; set; } = true;

    readonly List<Action> handlers = [];
    Action[]? now;                                    // as called: a handler may change the list

    internal override bool Catches => true;

    public void Add(Action handler)
    {
        handlers.Add(handler);
        now = null;
    }

    public void RemoveAll()
    {
        handlers.Clear();
        now = null;
    }

    /// <summary>Does what a tap does, even where nobody could tap.</summary>
    public void Invoke()
    {
        foreach (var handler in now ??= [.. handlers])
        {
            try { handler(); }
            catch (Exception e) { App.Log.Failure($"a click on '{Node}'", e); }
        }
    }

    /// <summary>A finger went down on the button, or left it: lifted, or gone on to drag a list.</summary>
    protected internal virtual void Press(bool down) { }

    /// <summary>A player's tap.</summary>
    protected internal virtual void Tap()
    {
        if (IsInteractable) Invoke();
    }
}
