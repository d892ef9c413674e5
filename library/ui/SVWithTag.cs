using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>On a strip of tabs (<see cref="DTabs"/>): the pages of a scroll follow the tabs, and the tabs follow the pages.</summary>
public sealed class SVWithTag : Component
{
    [Bind] public Scroll? rect;

    /// <summary>From one page to the next, where 1 is the whole way.</summary>
    public int step { get; set; } = 1;

    protected override void OnWake()
    {
        var tabs = Node.Get<DTabs>()!;
        tabs.OnSelectionChanged += (_, tab) => rect!.Position = tab * step;
        rect!.Changed += at =>
        {
            if (at == MathF.Floor(at) && (int)at / step is var page && page >= 0 && page < tabs.btns.Count) tabs.Select(page);
        };
    }
}
