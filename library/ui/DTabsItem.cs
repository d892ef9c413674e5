using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>The button of a tab.</summary>
public sealed class DTabsItem : Button
{
    /// <summary>How it looks when it is chosen, and when it is not.</summary>
    [Bind] public Node? pActive, pUnActive;

    public void UsingActiveState(bool active)
    {
        pActive?.Active = active;
        pUnActive?.Active = !active;
    }
}
