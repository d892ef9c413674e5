using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Start;
using Game.Systems;
using Game.World;

namespace Tests.Window;

/// <summary>A new headmaster does by hand whatever one can do to a school: a mouse, a window, and nothing else.</summary>
[Collection("window")]
public sealed class FirstDayTests : IDisposable
{
    readonly string saves = Directory.CreateTempSubdirectory("lanterns").FullName;
    readonly Player player;

    public FirstDayTests() => player = new(app =>
    {
        TableManager.Instance.Init();
        var tables = TableManager.Instance.DB.ToImmutableBuilder();
        tables.ReplaceAll<GuideInfo>([]);             // nobody holds the hand
        TableManager.Instance.DB = tables.Build();
        Stages.Define();
        app.Begin(Stages.First);
    }, surroundings: new() { SaveFolder = saves });

    public void Dispose()
    {
        player.Dispose();
        Directory.Delete(saves, true);
    }

    static UserInfo User => UserInfo.Instance;
    static GameManager Hand => GameManager.Instance;
    static List<BuildingItem> Halls => BuildingMgr.Instance.GetBuildingsByID(1001);

    [Fact]
    public void Builds_collects_moves_sells_buys_land_and_travels()
    {
        Arrive();
        Press("buildBtn");
        Press("BuildView", "buildBtn");
        player.Until(() => Hand.BuildingSelected != null, "a hall is in the hand");
        Press("BtnOK");
        Assert.Equal((2, 300), (Halls.Count, User.Coin));

        var task = TaskMgr.Instance.MainTask.First();
        player.Until(() => TaskMgr.IsReached(task), "the scaffold comes down");
        Press("taskBtn");
        Assert.True(task.IsGetReward);

        var hall = Halls[1];
        var place = hall.BuildingPos;
        Press("layOutBtn");
        player.Tap(On(hall));
        player.Until(() => Hand.BuildingSelected == hall, "the hall is in the hand");
        Pull(hall, FreeCell(hall));
        Press("BtnOK");
        Press("OpenLayOutBtn");
        Assert.NotEqual(place, hall.BuildingPos);

        player.Tap(On(hall));
        Press("saleBtn");
        Press("SaleView", "Ok_Btn");
        Assert.Single(Halls);

        // Weeks later
        var next = DB.SceneInfoTable.FindByID(1002)!;
        (User.Coin, User.Medal) = (2 * next.FirstRunMoney, next.FirstRunMedal);
        User.ShareData.LevelTaskMap[0].NowCount = User.ShareData.LevelTaskMap[0].MaxCount;
        int land = User.GroundLv;
        Press("MapUI", "click");
        Press("GroundTipsView", "okBtn");
        player.Until(() => User.GroundLv > land, "the land is the school's");

        Press("loadSceneBtn");
        Press("ChooseLevelView", "chooseBtn");
        Press("ChooseLevelConfirmView", "okBtn");
        Arrive();
        Assert.Equal(1002, User.ShareData.Scene);
    }

    [Fact]
    public void Hires_dismisses_invests_up_to_a_star_and_calls_for_students()
    {
        var masters = AbilityMasterMgr.Instance.AmList;
        Arrive();
        Press("masterBtn");
        Press("AbilityMasterView", "orderBtn");
        Assert.Equal((3, 350), (masters.Count, User.Coin));
        Press("AbilityMasterView", "1_A");
        Press("AbilityMasterView", "orderBtn");
        Press("MasterInfoView", "RemoveMasterBtn");
        Press("MasterFireView", "okBtn");
        Assert.Equal(2, masters.Count);
        Press("AbilityMasterView", "closeBtn");

        // When people have begun to talk about the school
        (User.Coin, User.Medal) = (10_000, 100);
        User.Honor += 100;
        Press("CallLvUpView", "enterBtn");
        var hall = Halls[0];
        player.Wait(1);
        player.Tap(On(hall));
        for (int level = 2; level <= 6; level++)
        {
            Press("BuildingLvUpView", "lvUpBtn");
            Assert.Equal(level, hall.BuildingLv);
        }
        Press("BuildingLvUpConfirmView", "SureBtn");
        Assert.Equal(1, hall.StarLv);
        Press("BuildingLvUpView", "closeBtn");

        Press("announceBtn");
        Press("AnnounceView", "lvUpBtn");
        Press("ConfirmView", "okBtn");
        Assert.Equal(2, User.SceneData.UserAnnounceLv);
    }

    static MemoryDatabase DB => TableManager.Instance.DB;

    void Arrive() => player.Until(() => Find("MainUI") != null && App.Scenes.Find(Stages.Loading) == null, "the school stands");

    /// <summary>Waits until a button is there and at rest: one within another thing, if it has several names.</summary>
    void Press(params string[] names)
    {
        Vector2 before = default;
        player.Until(() =>
        {
            var at = Find(names)?.Get<Box>()!.Pixels.Centre ?? default;
            bool rests = at != default && at == before;
            before = at;
            return rests;
        }, string.Join('/', names) + " can be tapped");
        player.Tap(before);
        player.Wait(0.1);
    }

    /// <summary>The topmost thing on the screen with these names around it.</summary>
    static Node? Find(params string[] names) =>
        App.Interface.Canvases.Reverse().Select(canvas => Below(canvas, names)).FirstOrDefault(found => found != null);

    static Node? Below(Node node, ReadOnlySpan<string> names)
    {
        if (!node.IsLive || node.Scale.X == 0) return null;
        if (node.Name == names[0] && (names = names[1..]).IsEmpty) return node;
        foreach (var child in node.Children)
            if (Below(child, names) is { } found) return found;
        return null;
    }

    /// <summary>The view moves along, so a hand looks again after each pull.</summary>
    void Pull(BuildingItem hall, Vector2 cell)
    {
        for (int pulls = 0; pulls < 8 && hall.BuildingPos != cell; pulls++)
        {
            var way = cell - hall.BuildingPos;
            player.Drag(On(hall), App.World.Camera!.ToScreen(hall.GoMesh.WorldPosition + new Vector3(way.X, 0, way.Y))!.Value);
            player.Wait(0.5);
        }
    }

    /// <summary>The nearest one on which it does not stand.</summary>
    static Vector2 FreeCell(BuildingItem hall) =>
        (from x in Enumerable.Range(0, 10) from y in Enumerable.Range(0, 10) select 4 * new Vector2(x, y))
        .Where(cell => cell != hall.BuildingPos && hall.Footing.IsFreeAt(cell, hall.Footing.Rotate))
        .MinBy(cell => Vector2.Distance(cell, hall.BuildingPos));

    static Vector2 On(BuildingItem hall) => App.World.Camera!.ToScreen(hall.GoMesh.WorldPosition)!.Value;
}
