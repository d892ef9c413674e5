using System.Numerics;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.UI;
using Game.World;

namespace Tests.Game.World;

/// <summary>Plays with the real tables and the buttons over the building in the hand.</summary>
public sealed class PlacementTests : IDisposable
{
    readonly FirstSchool school = new();
    readonly Random random = new(11);

    public PlacementTests()
    {
        CameraController.Instance.Node.GetBelow<Engine.Render.Eye>()!.Enabled = true;
        Ground.Open.Show();
        User.Coin = BigInteger.Pow(10, 30);
        User.Medal = 1_000_000;
    }

    static UserInfo User => UserInfo.Instance;
    static GameManager Hand => GameManager.Instance;
    static SceneMapData Map => MapMgr.Instance.Map;

    public void Dispose() => school.Dispose();

    [Fact]
    public void Ten_thousand_hasty_moves_leave_every_cell_and_every_coin_in_its_place()
    {
        var kinds = TableManager.Instance.DB.BuildingsInfoTable.All.Where(row => row.Order > 0).ToArray();
        int built = 0, sold = 0;
        for (int i = 0; i < 10_000; i++)
        {
            if (i % 2500 == 0) User.GroundLv = i / 2500 + 1;
            if (i % 20 == 0) school.Pass(0.5);
            BigInteger coins = User.Coin, medals = User.Medal, expected = coins;
            if (Hand.BuildingSelected is not { } building)
            {
                Hand.IsLayoutEditor = random.Next(4) > 0;
                var standing = BuildingMgr.Instance.All.Where(b => b.Landed).ToArray();
                if (standing.Length < 12 || random.Next(3) == 0) Hand.TakeNew(kinds[random.Next(kinds.Length)]);
                else standing[random.Next(standing.Length)].OnBuildSelect();
            }
            else switch (random.Next(8))
            {
                case < 3:
                    building.SetCell(4 * new Vector2(random.Next(17), random.Next(17)));
                    break;
                case 3:
                    Push("BtnRotate");
                    break;
                case 4:
                    var home = (building.OldCell, building.OldRotation + 1);
                    Push("BtnCancel");
                    if (building.Node.Exists) Assert.Equal(home, (building.BuildingPos, building.BuildingRotate));
                    break;
                case 5 when building.State == BuildingState.editor:
                    expected += building.GetBuildSaleMoney().Coin;
                    Hand.BuildingDelete(true);
                    sold++;
                    break;
                default:
                    if (building.State == BuildingState.create && building.Landable)
                    {
                        expected -= building.Record.BuildCost()!.Value.Coin;
                        built++;
                    }
                    Push("BtnOK");
                    break;
            }
            Assert.Equal(expected, User.Coin);
            CheckGround();
        }
        Assert.InRange(built, 300, 9999);
        Assert.InRange(sold, 300, 9999);

        if (Hand.BuildingSelected != null) Push("BtnCancel");
        school.Pass(3);
        foreach (var building in BuildingMgr.Instance.All.ToArray())
        {
            building.OnBuildSelect();
            Hand.BuildingDelete(true);
        }
        Assert.True(Map.GetAreaState(0, 0, Map.MaxXSize, Map.MaxYSize, MapCellState.free | MapCellState.alwaysStackable));
    }

    /// <summary>However dear the last one was, and whichever of them goes.</summary>
    [Fact]
    public void A_sale_gives_back_half_of_what_the_last_of_its_kind_has_cost()
    {
        User.GroundLv = 4;
        var row = TableManager.Instance.DB.BuildingsInfoTable.FindByBuildingType(BuildingType.ClassRoom_Quan)!;
        var paid = new Stack<BigInteger>();
        for (int i = 0; i < 4; i++)
        {
            var before = User.Coin;
            Hand.TakeNew(row);
            Push("BtnOK");
            paid.Push(before - User.Coin);
        }
        Assert.Equal([16, 4, 1, 1], paid.Select(price => (int)(price / First(row).Price)));
        school.Pass(3);
        while (paid.TryPop(out var price))
        {
            var before = User.Coin;
            BuildingMgr.Instance.GetBuildingsByID(row.ID)[0].OnBuildSelect();
            Hand.BuildingDelete(true);
            Assert.Equal(price / 2, User.Coin - before);
        }
    }

    [Fact]
    public void A_plot_is_bought_once_however_often_the_button_is_pressed_and_nonsense_does_not_come_with_it()
    {
        var plot = MapMgr.Instance.NextPlot!;
        var (text, coins, all) = (plot.BuildByUnlock, User.Coin, BuildingMgr.Instance.All.Count);
        plot.BuildByUnlock = "nonsense;99999,0,0,1,1;" + text;
        UIMgr.Instance.OpenUIPage(UIDefined.GroundTipsView, plot);
        var button = UIMgr.Instance.GetOpenedView<GroundTipsView>(UIDefined.GroundTipsView)!.Node.FindDeep("okBtn")!.Get<Button>()!;
        for (int i = 0; i < 3; i++) button.Invoke();
        plot.BuildByUnlock = text;
        Assert.Equal((plot.LevelRequire, coins - plot.UnlockPrice), (User.GroundLv, User.Coin));
        Assert.Equal(all + text.Split(';').Length, BuildingMgr.Instance.All.Count);
        Complaints.Expect("Nobody can build 'nonsense'", "Nobody can build '99999,0,0,1,1'");
        CheckGround();
    }

    /// <summary>Every cell is as the buildings on it say, and nothing else.</summary>
    static void CheckGround()
    {
        var size = Map.GetMapSize();
        var houses = new int[(int)size.X, (int)size.Y];
        foreach (var building in BuildingMgr.Instance.All)
            if (building != Hand.BuildingSelected)
                foreach (var (x, y) in Cells(building.BuildingPos, building.GetRotatedSize())) houses[x, y]++;
        for (int x = 0; x < size.X; x++)
            for (int y = 0; y < size.Y; y++)
                if (houses[x, y] != (Map.GetPointState(x, y) == MapCellState.occupy ? 1 : 0))
                    Assert.Fail($"On {x}, {y} there are {houses[x, y]} buildings, and the ground says {Map.GetPointState(x, y)}.");
        if (Hand.BuildingSelected is { State: BuildingState.editor } held)
            Assert.Equal(held.OldCell, new(held.Data.Pos.X, held.Data.Pos.Y));             // if the player leaves the game now
        var saved = User.SceneData.BuildList;
        Assert.Equal(BuildingMgr.Instance.All.Count(b => b != Hand.BuildingSelected || b.State == BuildingState.editor), saved.Count);
    }

    static IEnumerable<(int X, int Y)> Cells(Vector2 from, Vector2 size)
    {
        for (int x = 0; x < size.X; x++)
            for (int y = 0; y < size.Y; y++) yield return ((int)from.X + x, (int)from.Y + y);
    }

    static BuildUpgradeInfo First(BuildingsInfo row) => TableManager.Instance.DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, 1)!;
    static void Push(string button) => Hand.BuildingSelected!.UiInfo!.Node.Find(button)!.Get<Button>()!.Invoke();
}
