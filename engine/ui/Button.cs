using System.Reflection;

namespace Engine.Ui;

/// <summary>
/// Answers taps on its node and everything on it that has no button of its own. A tap is pressed and released over the
/// same button; dragging a list under it is none.
/// </summary>
public class Button : Widget, IChecked
{
    /// <summary>The method that the screen file names. It belongs to a component on the node or above it.</summary>
    [Word("click")] public string Method { get; set; } = "";

    /// <summary>A button that is not still sinks, but nothing happens.</summary>
    [Word("works")] public bool IsInteractable { get; set; } = true;

    /// <summary>Gives way under the finger. What fills the whole screen should not.</summary>
    public bool Sinks { get; set; } = true;

    readonly List<Action> handlers = [];
    Action[]? now;                                    // as called: a handler may change the list
    Action? method;

    internal override bool Catches => true;

    public void Add(Action handler)
    {
        handlers.Add(handler);
        now = null;
    }

    /// <summary>Removes what code has added; the method named in the screen file stays.</summary>
    public void RemoveAll()
    {
        handlers.Clear();
        now = null;
    }

    /// <summary>Does what a tap does, even where nobody could tap.</summary>
    public void Invoke()
    {
        if (Method != "")
        {
            method ??= Find();
            if (method == null) App.Log.WarnOnce($"Nobody at or above '{Node}' has a method '{Method}'.");
            Call(method);
        }
        foreach (var handler in now ??= [.. handlers]) Call(handler);
    }

    /// <summary>A finger went down on the button, or left it: lifted, or gone on to drag a list.</summary>
    protected internal virtual void Press(bool down) { }

    /// <summary>A player's tap.</summary>
    protected internal virtual void Tap()
    {
        if (IsInteractable) Invoke();
    }

    void Call(Action? handler)
    {
        try { handler?.Invoke(); }
        catch (Exception e) { App.Log.Failure($"a click on '{Node}'", e); }
    }

    Action? Find()
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        for (var node = Node; node != null; node = node.Parent)
            foreach (var component in node.Components)
                if (component.GetType().GetMethod(Method, any, []) is { } found)
                    return found.CreateDelegate<Action>(component);
        return null;
    }

    public virtual void Check(Action<string> report)
    {
        if (Method != "" && Find() == null) report($"no component here or above has a method '{Method}'");
    }
}
