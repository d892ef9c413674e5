namespace Game.Framework;

/// <summary>
/// A strip of tabs. Each has two looks, buttons that lie side by side and of which one is there: those of tab 2 are named "2_"
/// and anything behind, with an "A" in it for the look of a tab that is not chosen.
/// </summary>
public sealed class TagContainer : Component
{
    readonly List<DBtn> objList = [];

    /// <summary>Asked before a tap changes the tab; true keeps it as it is. The screen that owns the strip sets both.</summary>
    public Func<int, bool>? OnIndexChanging { get; set; }
    public Action<int>? OnIndexChanged { get; set; }

    /// <summary>-1 until <see cref="Init"/>.</summary>
    public int SelectGroup { get; private set; } = -1;

    /// <summary>Chooses a tab, whether or not it may be chosen by a tap.</summary>
    public void Init(int group)
    {
        if (objList.Count == 0) Collect();
        Choose(group);
    }

    /// <summary>Does what a tap on the tab does.</summary>
    public void OnBtnClick(int group)
    {
        if (group != SelectGroup && OnIndexChanging?.Invoke(group) != true) Choose(group);
    }

    /// <summary>The button that the player can tap to choose a tab.</summary>
    public DBtn? GetButton(int group) => objList.Find(button => button.tagGroup == group && !IsChosenLook(button));

    void Collect()
    {
        foreach (var child in Node.Children)
        {
            int end = child.Name.IndexOf('_');
            if (end < 0 || child.Get<DBtn>() is not { } button) continue;
            int group = button.tagGroup = int.Parse(child.Name.AsSpan(0, end));
            button.Add(() => OnBtnClick(group));
            objList.Add(button);
        }
    }

    void Choose(int group)
    {
        foreach (var button in objList) button.Node.Active = IsChosenLook(button) == (button.tagGroup == group);
        if (group == SelectGroup) return;
        SelectGroup = group;
        OnIndexChanged.Tell(group);
    }

    static bool IsChosenLook(DBtn button) => !button.Node.Name.Contains('A');
}
