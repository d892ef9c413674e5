using Engine;

namespace Kembrel;

/// <summary>A strip of tabs, each child a button, that shows one panel at a time.</summary>
public sealed class DTabs : BetterBehavior
{
    /// <summary>From which tab to which; from -1 the first time.</summary>
    public event Action<int, int>? OnSelectionChanged;

    /// <summary>In the order of the tabs. The last tabs may have none.</summary>
    public List<Node> panels { get; set; } = [];
    public List<DTabsItem> btns { get; } = [];
    public int selectedTabIndex { get; private set; } = -1;

    /// <summary>Chosen at the start; none if it is -1.</summary>
    public int defaultSelection { get; set; } = -1;

    protected override void OnInit()
    {
        for (int i = 0; i < Node.Children.Count; i++)
        {
            int index = i;
            var item = Node.Children[i].Get<DTabsItem>() ?? throw new InvalidOperationException($"'{Node.Children[i]}' is no tab.");
            item.Add(() => Select(index));
            btns.Add(item);
        }
        foreach (var item in btns) item.UsingActiveState(false);
        foreach (var panel in panels) panel.Active = false;
        Select(defaultSelection);
    }

    public void Select(int index)
    {
        if (index < 0) return;
        if (index == selectedTabIndex)
        {
            Show(index, true);
            return;
        }
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, btns.Count);
        int previous = selectedTabIndex;
        selectedTabIndex = index;
        if (previous >= 0) Show(previous, false);
        Show(index, true);
        OnSelectionChanged?.Invoke(previous, index);
    }

    void Show(int index, bool active)
    {
        if (!btns[index].Node.Exists) return;
        btns[index].UsingActiveState(active);
        if (index < panels.Count) panels[index].Active = active;
    }
}
