namespace Kembrel;

/// <summary>What a <see cref="View{TModel}"/> shows.</summary>
public abstract class ViewModel
{
    /// <summary>It has changed since it was last drawn.</summary>
    public bool dirty { get; set; }

    public void SetDirty() => dirty = true;
    public void MarkRendered() => dirty = false;
}

public abstract class ViewModel<TSelf> : ViewModel where TSelf : ViewModel<TSelf>
{
    /// <summary>For whoever draws it by hand.</summary>
    public TSelf PreRender()
    {
        MarkRendered();
        return (TSelf)this;
    }

    public abstract TSelf Clone();
}
