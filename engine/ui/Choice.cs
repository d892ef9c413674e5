namespace Engine.Ui;

/// <summary>One of several words; a tap goes on to the next.</summary>
public sealed class Choice : Button
{
    /// <summary>What there is to choose from.</summary>
    public IReadOnlyList<string> Options { get; set => (field, Value) = (value, 0); } = [];

    public int Value
    {
        get;
        set
        {
            field = value;
            if (Node.GetBelow<Text>() is { } text) text.Words = value < Options.Count ? Options[value] : "";
        }
    }

    protected internal override void Tap()
    {
        if (!IsInteractable || Options.Count == 0) return;
        Value = (Value + 1) % Options.Count;
        Invoke();
    }
}
