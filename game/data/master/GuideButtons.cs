namespace Game.Data;

/// <summary>
/// The buttons at which a lesson can point. GuideInfo gives the number of a screen, and that of a button there, from 1 on. A name with a
/// slash is a button in a row of a list, whose number follows.
/// </summary>
public static class GuideButtons
{
    public const int MainScreen = 1, Catalogue = 2, Placement = 3, Plot = 7, Schools = 14;

    /// <summary>What the catalogue has: tabs, and on each some cards with their buttons.</summary>
    public const int Tab = 1, Card = 2;

    /// <summary>Those that have a screen of a fixed form.</summary>
    public static readonly IReadOnlyDictionary<int, string[]> Names = new Dictionary<int, string[]>
    {
        [MainScreen] = ["buildBtn", "masterBtn", "announceBtn", "actionBtn", "autoBtn", "loadSceneBtn", "showCoinBtn", "openSateView",
            "openInfoView", "taskBtn", "userInfoBtn"],
        [4] = ["defaultMasterRoot/orderBtn", "closeBtn", "ReFreshBtn", "normalMasterRoot/orderBtn"],
        [5] = ["Btn", "closeBtn", "okBtn"],
        [6] = ["okBtn", "closeBtn"],
        [8] = ["root/actionBtn", "closeBtn"],
        [9] = ["confirmBtn", "closeBtn"],
        [10] = ["answers/OK_Btn", "closeBtn"],
        [11] = ["answers/Ok_Btn", "closeBtn"],
        [12] = ["panel/Mark_Btn", "closeBtn"],
        [13] = ["lvUpBtn", "closeBtn"],
        [15] = ["btn", "closeBtn"],
        [16] = ["lvUpBtn", "bond"],
        [17] = ["root/goBtn", "closeBtn"],
        [18] = ["okBtn", "backBtn", "closeBtn"],
    };

    public static bool Has(int[] target) => target switch
    {
        [Catalogue, Tab, >= 0] or [Catalogue, Card, 0 or 1, >= 0, 0 or 1] => true,
        [Placement, >= 1 and <= 3] or [Plot, ..] or [Schools, >= 0] => true,
        [var screen, >= 1 and var button, ..] => Names.TryGetValue(screen, out var buttons) && button <= buttons.Length,
        _ => false,
    };
}
