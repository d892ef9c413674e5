using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Characters;
using Game.Core;
using Game.Economy;
using Game.Framework;
using Game.Start;
using Game.World;

namespace Tests.Window;

/// <summary>A headmaster does by hand whatever one can do to a school: a mouse, a window, and nothing else.</summary>
[Collection("window")]
public sealed class FirstDayTests : IDisposable
{
    readonly string saves = Directory.CreateTempSubdirectory("lanterns").FullName;
    readonly Player player;

    public FirstDayTests() => player = new(app =>
    {
        TableManager.Instance.Init();
        Stages.Define();
        app.Begin(Stages.First);
    }, surroundings: new() { SaveFolder = saves, Random = new(1) });

    public void Dispose()
    {
        player.Dispose();
        Directory.Delete(saves, true);
    }

    static GameManager Hand => GameManager.Instance;
    static IReadOnlyList<AbilityMaster> Masters => AbilityMasterMgr.Instance.AmList;
    static List<BuildingItem> Halls => BuildingMgr.Instance.GetBuildingsByID(1001);
    static List<BuildingItem> Yards => BuildingMgr.Instance.GetBuildingsByID(1002);

    /// <summary>Nothing is given: what it costs is earned first, and Auntie Plum explains as much as she likes.</summary>
    [Fact]
    public void An_empty_save_becomes_a_school_by_mouse_alone()
    {
        Arrive();
        Earn(2500);
        Do("a yard stands", () => Yards is [{ State: BuildingState.built }], "buildBtn", "BuildView/buildBtn", "BtnOK");

        var yard = Yards[0];
        var place = yard.BuildingPos;
        while (yard.BuildingPos == place)
        {
            Do("the yard is in the hand", () => Hand.BuildingSelected == yard, yard, "BuildingLvUpView/moveBtn");
            player.Wait(1);                           // the view goes back
            Pull(yard, FreeCell(yard));
            Do("it is put down", () => Hand.BuildingSelected == null, "BtnOK");
        }

        Earn(6000);
        Do("it has a star", () => yard.StarLv == 1, yard, "BuildingLvUpView/lvUpBtn");

        var first = Masters[0];
        Do("a master has gone", () => !Masters.Contains(first),
            "masterBtn", "AbilityMasterView/1_A", "AbilityMasterView/gridType2/orderBtn",
            "MasterInfoView/RemoveMasterBtn", "MasterFireView/okBtn");
        int masters = Masters.Count;
        Earn(3000);
        Do("another one has come", () => Masters.Count > masters,
            "masterBtn", "AbilityMasterView/0_A", "AbilityMasterView/normalMasterRoot/orderBtn");

        int call = User.SceneData.UserAnnounceLv;
        Earn(Recruitment.Instance.Next!.Price);
        Do("more people hear of the school", () => User.SceneData.UserAnnounceLv > call,
            "announceBtn", "AnnounceView/lvUpBtn", "ConfirmView/okBtn");

        int claimed = User.SceneData.MainTaskFinishIDs.Count;
        Do("a task is paid", () => User.SceneData.MainTaskFinishIDs.Count > claimed, "taskBtn", "MainTaskView/goBtn");

        int land = User.GroundLv;
        Earn(MapMgr.Instance.NextPlot!.UnlockPrice);
        Look(() => Place("MapUI/click"));
        Do("the land is the school's", () => User.GroundLv > land, "MapUI/click", "GroundTipsView/okBtn");

        Do("the next school says what it waits for", () => Find("ChooseLevelView/taskDes") != null, "loadSceneBtn");
    }

    /// <summary>What takes weeks to reach is given here.</summary>
    [Fact]
    public void A_famous_school_sells_a_hall_and_sends_its_master_on_a_journey()
    {
        Arrive();
        Earn(100);
        int halls = Halls.Count;
        Do("a hall is sold", () => Halls.Count < halls, Halls[1], "BuildingLvUpView/saleBtn", "SaleView/Ok_Btn");

        var next = DB.SceneInfoTable.FindByID(1002)!;
        (User.Coin, User.Medal) = (2 * next.FirstRunMoney, next.FirstRunMedal);
        User.ShareData.LevelTaskMap[0].NowCount = User.ShareData.LevelTaskMap[0].MaxCount;
        Do("the journey begins", () => User.ShareData.Scene == next.ID,
            "loadSceneBtn", "ChooseLevelView/chooseBtn", "ChooseLevelConfirmView/okBtn");
        Arrive();
    }

    void Arrive() => player.Until(() => Find("MainUI") != null && App.Scenes.Find(Stages.Loading) == null, "the school stands");

    /// <summary>Lets the school work until it has so many coins and a little more for wages.</summary>
    void Earn(BigInteger coins)
    {
        for (int waits = 0; Listen() || User.Coin < coins * 5 / 4; waits++)
        {
            Assert.True(waits < 1000, $"The school never has {coins} coins.");
            if (UIMgr.Topmost() == null) player.Wait(60);
        }
    }

    /// <summary>
    /// Presses whatever leads on: of several buttons, named with what is around them, the last that is there and at rest. So it does
    /// not matter who interrupts, or closes a screen meanwhile.
    /// </summary>
    void Do(string what, Func<bool> isDone, params string[] buttons) => Do(what, isDone, null, buttons);

    /// <param name="building">Tapped as long as there is no button.</param>
    void Do(string what, Func<bool> isDone, BuildingItem? building, params string[] buttons)
    {
        Vector2 before = default;
        string[] screens = [.. buttons.Select(button => button.Split('/')[0])];
        player.Until(() =>
        {
            if (isDone()) return true;
            var at = Listen(screens) ? default : buttons.Reverse().Select(Place).FirstOrDefault(place => place != default);
            if (at != default && at == before) player.Tap(at);
            else if (at == default && building != null)
            {
                Look(() => On(building));
                player.Tap(On(building));
            }
            before = at;
            return false;
        }, what);
    }

    /// <summary>Auntie Plum and the news come when they like, and want an answer, as does every screen that is not expected.</summary>
    bool Listen(params string[] expected)
    {
        string[] answers = ["closeBtn", "enterBtn", "SureBtn", "OK_Btn"];
        var screen = UIMgr.Topmost()?.Node;
        if (screen == null || expected.Contains(screen.Name)) return false;
        if (screen.Name == "GuideView") answers = ["whiteMask", "guideBtn"];
        var at = answers.Select(answer => Place($"{screen.Name}/{answer}")).FirstOrDefault(place => place != default);
        if (at != default) player.Tap(at);
        player.Wait(0.5);
        return true;
    }

    static Vector2 Place(string names) => Find(names)?.Get<Box>()!.Pixels.Centre ?? default;

    /// <summary>The topmost thing on the screen with this name, and these names around it.</summary>
    static Node? Find(string names) =>
        App.Interface.Canvases.Reverse().Select(canvas => Below(canvas, names.Split('/'))).FirstOrDefault(found => found != null);

    static Node? Below(Node node, ReadOnlySpan<string> names)
    {
        if (!node.IsLive || node.Scale.X == 0) return null;
        if (node.Name == names[0] && (names = names[1..]).IsEmpty) return node;
        foreach (var child in node.Children)
            if (Below(child, names) is { } found) return found;
        return null;
    }

    // ---- the land ----

    /// <summary>Pulls the land along until a place lies in the middle.</summary>
    void Look(Func<Vector2> place) => player.Until(() =>
    {
        var (middle, hand) = (App.Screen.Size / 2, App.Screen.Size / 4);
        if (Listen()) return false;
        var way = middle - place();
        if (Vector2.Abs(way) is var far && far.X < hand.X && far.Y < hand.Y) return true;
        player.Drag(middle, middle + Vector2.Clamp(way, -hand, hand));
        return false;
    }, "it is in view");

    /// <summary>The view moves along, so a hand looks again after each pull.</summary>
    void Pull(BuildingItem building, Vector2 cell)
    {
        for (int pulls = 0; pulls < 8 && building.BuildingPos != cell; pulls++)
        {
            var way = cell - building.BuildingPos;
            player.Drag(On(building), App.World.Camera!.ToScreen(building.GoMesh.WorldPosition + new Vector3(way.X, 0, way.Y))!.Value);
            player.Wait(0.5);
        }
    }

    /// <summary>The nearest one on which it does not stand.</summary>
    static Vector2 FreeCell(BuildingItem building) =>
        (from x in Enumerable.Range(0, 10) from y in Enumerable.Range(0, 10) select 4 * new Vector2(x, y))
        .Where(cell => cell != building.BuildingPos && building.Footing.IsFreeAt(cell, building.Footing.Rotate))
        .MinBy(cell => Vector2.Distance(cell, building.BuildingPos));

    static Vector2 On(BuildingItem building) => App.World.Camera!.ToScreen(building.GoMesh.WorldPosition)!.Value;
}
