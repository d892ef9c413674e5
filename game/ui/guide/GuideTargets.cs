using Game.Framework;
using Game.World;
using static Game.Data.GuideButtons;

namespace Game.UI;

/// <summary>Finds the buttons at which a lesson points, by their numbers in <see cref="GuideButtons"/>.</summary>
static class GuideTargets
{
    /// <summary>The screens, and the button of the main screen that leads there; 0 for none.</summary>
    static readonly Dictionary<int, (AnyPage Page, int Way)> screens = new()
    {
        [MainScreen] = (UIDefined.MainUI, 0),
        [4] = (UIDefined.AbilityMasterView, 2),
        [5] = (UIDefined.ConfirmView, 0),
        [6] = (UIDefined.GroundTipsView, 0),
        [8] = (UIDefined.UserMessageView, 4),
        [9] = (UIDefined.UserMessageConfirm, 0),
        [10] = (UIDefined.YearConfirmView2, 0),
        [11] = (UIDefined.YearConfirmView1, 0),
        [12] = (UIDefined.YearConfirmView3, 9),
        [13] = (UIDefined.AnnounceView, 3),
        [15] = (UIDefined.ShowMoneyTypeView, 0),
        [16] = (UIDefined.BuildingLvUpView, 0),
        [17] = (UIDefined.MainTaskView, 10),
        [18] = (UIDefined.ChooseLevelConfirmView, 0),
    };

    /// <summary>The catalogue's first card: its button takes a building into the hand.</summary>
    public static readonly int[] FirstCard = [Catalogue, Card, 0, 0, 1];

    /// <summary>The button, if it is there. <c>IsWay</c>: its screen is shut, and this one leads there.</summary>
    /// <param name="card">The one that brings a building into the hand, if there is none.</param>
    public static (DBtn? Button, bool IsWay) Find(int[] parms, int[] card) => parms switch
    {
        [Catalogue, Tab, var tab, ..] => InCatalogue(view => view.FindDeep("TagContainer")?.Get<TagContainer>()?.GetButton(tab)),
        [Catalogue, Card, var list, var index, var button, ..] => InCatalogue(view =>
            Nth(view.FindDeep(list == 0 ? "NormalBuildRoot" : "SpecialBuildRoot"), button == 1 ? "buildBtn" : "StarUpBtn", index)),
        [Placement, var button, ..] => GameManager.Instance.BuildingSelected is { State: BuildingState.create, InHand.Panel: var panel }
            ? (button switch { 1 => panel.BtnOK, 2 => panel.BtnRotate, 3 => panel.BtnCancel, _ => null }, false)
            : Find(card, card) with { IsWay = true },
        [Plot, ..] => (App.Interface.World.GetBelow<MapUI>()?.Node.FindDeep("click")?.Get<DBtn>(), false),
        [Schools, var school, ..] => On(UIDefined.ChooseLevelView, 6, view => Nth(view, "chooseBtn", school)),
        [var screen, var button, .. var rest] when screens.TryGetValue(screen, out var known) &&
            Names[screen].ElementAtOrDefault(button - 1) is { } name =>
            On(known.Page, name == "closeBtn" ? 0 : known.Way, view => name.Split('/') is [var list, var inRow]
                ? Nth(view.FindDeep(list), inRow, rest.FirstOrDefault()) : Nth(view, name)),
        _ => default,
    };

    static (DBtn?, bool) InCatalogue(Func<Node, DBtn?> find) => On(UIDefined.BuildView, 1, find);

    static (DBtn? Button, bool IsWay) On(AnyPage page, int way, Func<Node, DBtn?> find)
    {
        if (UIMgr.Instance.GetOpenedView<ViewBase>(page) is { } view)
            return (find(view.Node) is { Node.IsLive: true } button ? button : null, false);
        return way > 0 ? Find([MainScreen, way], FirstCard) with { IsWay = true } : default;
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
