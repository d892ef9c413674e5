using Engine;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>The buttons at which a lesson can point. The numbers in GuideInfo say first the screen and then the button there.</summary>
static class GuideTargets
{
    const int MainScreen = 1, Placement = 3, Plot = 7;

    /// <summary>A screen, the button of the main screen that leads there, and what can be pointed at, from 1 on.</summary>
    sealed record Screen(AnyPage Page, int Way, params string[] Buttons);

    static readonly Dictionary<int, Screen> screens = new()
    {
        [MainScreen] = new(UIDefined.MainUI, 0, "buildBtn", "masterBtn", "announceBtn", "actionBtn", "autoBtn", "loadSceneBtn",
            "showCoinBtn", "openSateView", "openInfoView", "taskBtn", "userInfoBtn"),
        [4] = new(UIDefined.AbilityMasterView, 2, "defaultMasterRoot/orderBtn", "closeBtn", "ReFreshBtn", "normalMasterRoot/orderBtn"),
        [5] = new(UIDefined.ConfirmView, 0, "Btn", "closeBtn", "okBtn"),
        [6] = new(UIDefined.GroundTipsView, 0, "okBtn", "closeBtn"),
        [8] = new(UIDefined.UserMessageView, 4, "root/actionBtn", "closeBtn"),
        [9] = new(UIDefined.UserMessageConfirm, 0, "confirmBtn", "closeBtn"),
        [10] = new(UIDefined.YearConfirmView2, 0, "answers/OK_Btn", "closeBtn"),
        [11] = new(UIDefined.YearConfirmView1, 0, "answers/Ok_Btn", "closeBtn"),
        [12] = new(UIDefined.YearConfirmView3, 9, "panel/Mark_Btn", "closeBtn"),
        [13] = new(UIDefined.AnnounceView, 3, "lvUpBtn", "closeBtn"),
        [15] = new(UIDefined.ShowMoneyTypeView, 0, "btn", "closeBtn"),
        [16] = new(UIDefined.BuildingLvUpView, 0, "lvUpBtn", "bond"),
        [17] = new(UIDefined.MainTaskView, 10, "root/goBtn", "closeBtn"),
        [18] = new(UIDefined.ChooseLevelConfirmView, 0, "okBtn", "backBtn", "closeBtn"),
    };

    /// <summary>The button, if it is there. <c>IsWay</c>: its screen is shut, and this one leads there.</summary>
    public static (DBtn? Button, bool IsWay) Find(int[] parms, int[]? card = null) => parms switch
    {
        [2, 1, var tab, ..] => InCatalogue(view => view.FindDeep("TagContainer")?.Get<TagContainer>()?.GetButton(tab)),
        [2, 2, var list, var index, var button, ..] => InCatalogue(view =>
            Nth(view.FindDeep(list == 0 ? "NormalBuildRoot" : "SpecialBuildRoot"), button == 1 ? "buildBtn" : "StarUpBtn", index)),
        [Placement, var button, ..] => GameManager.Instance.BuildingSelected is { State: BuildingState.create, InHand.Panel: var panel }
            ? (button switch { 1 => panel.BtnOK, 2 => panel.BtnRotate, 3 => panel.BtnCancel, _ => null }, false)
            : Find(card ?? [2, 2, 0, 0, 1]) with { IsWay = true },
        [Plot, ..] => (App.Interface.World.GetBelow<MapUI>()?.Node.FindDeep("click")?.Get<DBtn>(), false),
        [14, var school, ..] => On(UIDefined.ChooseLevelView, 6, view => Nth(view, "chooseBtn", school)),
        [var screen, var button, .. var rest] when screens.TryGetValue(screen, out var known) &&
            known.Buttons.ElementAtOrDefault(button - 1) is { } name =>
            On(known.Page, name == "closeBtn" ? 0 : known.Way, view => name.Split('/') is [var list, var inRow]
                ? Nth(view.FindDeep(list), inRow, rest.FirstOrDefault()) : Nth(view, name)),
        _ => default,
    };

    static (DBtn?, bool) InCatalogue(Func<Node, DBtn?> find) => On(UIDefined.BuildView, 1, find);

    static (DBtn? Button, bool IsWay) On(AnyPage page, int way, Func<Node, DBtn?> find)
    {
        if (UIMgr.Instance.GetOpenedView<ViewBase>(page) is { } view)
            return (find(view.Node) is { Node.IsLive: true } button ? button : null, false);
        return way > 0 ? Find([MainScreen, way]) with { IsWay = true } : default;
    }

    /// <summary>Of all buttons with a name, one that can be seen: the first, or that of a later row.</summary>
    static DBtn? Nth(Node? list, string button, int index = 0)
    {
        DBtn? found = null;
        list?.ForAll(node =>
        {
            if (node.IsLive && node.Name == button && node.Get<DBtn>() is { } one && index-- == 0) found = one;
        });
        return found;
    }
}
