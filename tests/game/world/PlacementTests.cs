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
        CameraController.Instance.Node.GetBelow<Engine.Render.Camera>()!.Node.Active = true;
        Ground.Open.Show();
        User.Coin = BigInteger.Pow(10, 30);
        User.Medal = 1_000_000;
    }

    static GameManager Hand => GameManager.Instance;
    static SceneMapData Map => MapMgr.Instance.Map;

    public void Dispose() => school.Dispose();

    /// <summary>
    /// Whatever the player does, in whatever order: what was refused changes nothing, and what was done costs what was shown before.
    /// </summary>
    [Fact]
    public void Ten_thousand_acts_leave_every_cell_and_every_coin_in_its_place()
    {
        User.UserData.SceneMap[1002] = User.UserData.SceneMap[1003] = new();                  // some kinds come from there
        var kinds = DB.BuildingsInfoTable.All.Where(row => row.Order > 0).ToArray();
        var special = kinds.Where(row => row.TypeFlag == TypeFlag.Special).Select(row => row.ID).ToArray();
        var done = new Dictionary<string, int>();
        for (int i = 0; i < 10_000; i++)
        {
            if (i % 1000 == 0) User.TitleId = i / 1000 + 1;
            if (i % 20 == 0) school.Pass(0.5);
            if (i % 100 == 0)
            {
                User.Coin = BigInteger.Pow(10, random.Next(3, 20));
                User.Medal = random.Next(5000);
                User.Honor += random.Next(20_000);
            }
            var (coins, medals, honour) = (User.Coin, User.Medal, HonourEver());
            var (name, act, change) = Hand.BuildingSelected is { } held ? WithFullHand(held) : WithEmptyHand();
            if (act() == null) done[name] = done.GetValueOrDefault(name) + 1;
            else change = default;
            Assert.Equal((name, coins + change.Coin, medals + change.Medal, honour + change.Honour), (name, User.Coin, User.Medal, HonourEver()));
            CheckGround();
        }
        Assert.Equal(["build", "invest", "land", "move", "put back", "put down", "sell", "star", "take", "turn", "unlock"], done.Keys.Order());
        Assert.All(done, act => Assert.True(act.Key is "land" or "star" or "unlock" || act.Value > 50, $"{act}"));

        Hand.PutBack();
        school.Pass(3);
        foreach (var building in BuildingMgr.Instance.All.ToArray()) building.DeleteBuilding();
        Assert.True(Map.GetAreaState(0, 0, Map.MaxXSize, Map.MaxYSize, MapCellState.free | MapCellState.alwaysStackable));

        (string, Func<Refusal?>, Change) WithEmptyHand()
        {
            var standing = BuildingMgr.Instance.All.Where(building => building.Landed).ToArray();
            var building = standing[random.Next(standing.Length)];
            var kind = kinds[random.Next(kinds.Length)];
            int id = special[random.Next(special.Length)];
            switch (random.Next(40))
            {
                case < 16: return ("take", () => Hand.TakeNew(kind), default);
                case < 22: return ("move", () => Hand.Move(building), default);
                case < 26: return ("sell", () => Hand.Sell(building), Worth(building));
                case < 37: return ("invest", () => building.LvUp(),
                    building.MayLvUp() == null ? -Of(building.LvUpCost()!.Value, Growth.HonorOf(building.Record.ID, building.BuildingLv + 1)) : default);
                case 37 when MapMgr.Instance.NextPlot is { } plot: return ("land", () => MapMgr.Instance.Buy(plot), -Of(new(plot.UnlockPrice), Gifts(plot)));
                case 38: return ("star", () => BuildingMgr.Instance.StarUpSpecialBuild(id), Next());
                default: return ("unlock", () => BuildingMgr.Instance.UnlockSpecialBuild(id),
                    BuildingMgr.Instance.GetSpecialBuildSate(id) == SpecialBuildSate.UnLock ? Next() : default);
            }

            Change Next()
            {
                int level = BuildingMgr.Instance.GetSpecialBuildLevel(id);
                return BuildingMgr.Instance.GetSpecialBuildCost(id) is not { } cost ? default
                    : -Of(cost, Standing(id, level + 1) - (level > 0 ? Standing(id, level) : 0));
            }
        }

        (string, Func<Refusal?>, Change) WithFullHand(BuildingItem held)
        {
            switch (random.Next(8))
            {
                case < 3: return ("move", () => { held.InHand!.SetCell(4 * new Vector2(random.Next(17), random.Next(17))); return null; }, default);
                case 3: return ("turn", () => { held.InHand!.Rotate(); return null; }, default);
                case 4: return ("put back", () => { Push("BtnCancel"); return null; }, default);
                case 5: return ("sell", () => Hand.Sell(held), held.State == BuildingState.editor ? Worth(held) : default);
                default: return held.State == BuildingState.create
                    ? ("build", Hand.PutDown, -Of(held.Record.BuildCost(), held.Record.TypeFlag == TypeFlag.Special ? 0 : Standing(held.Record.ID, 1)))
                    : ("put down", Hand.PutDown, default);
            }
        }

        static Change Worth(BuildingItem building)
        {
            var (coin, medal, honour) = building.GetBuildSaleMoney();
            return new(coin, medal, -BigInteger.Min(honour, User.Honor));                     // nobody can owe honour
        }

        static BigInteger Gifts(MapInfo plot) => plot.BuildByUnlock.Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Aggregate(BigInteger.Zero, (sum, gift) => sum + Standing(int.Parse(gift.Split(',')[0]), 1));

        static BigInteger Standing(int id, int level) =>
            DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level)!.Gains.GetValueOrDefault((int)AttributeEnum.Evaluation);

        static Change Of(Price price, BigInteger honour) => new(price.Coin, price.Medal, price.Honor - honour);
    }

    readonly record struct Change(BigInteger Coin, BigInteger Medal, BigInteger Honour)
    {
        public static Change operator -(Change change) => new(-change.Coin, -change.Medal, -change.Honour);
    }

    /// <summary>With all that was spent on levels.</summary>
    static BigInteger HonourEver() => Enumerable.Range(2, User.HonorLv - 1)
        .Aggregate(User.Honor, (sum, level) => sum + DB.HonorInfoTable.FindByScenesAndHonorLevel(1001, level)!.NeedHonor);

    [Fact]
    public void Selling_mints_no_medals()
    {
        SceneMgr.Instance.Row.MedalIncreas = 250;
        var row = DB.BuildingsInfoTable.FindByID(1001)!;
        DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(1001, 1)!.MedalUse = 100;
        (User.Coin, User.Medal) = (1_000_000, 100);
        Assert.Null(Hand.TakeNew(row));
        Assert.Null(Hand.PutDown());
        Assert.Equal(0, User.Medal);
        school.Pass(5);
        Assert.Null(Hand.Sell(BuildingMgr.Instance.GetBuildingsByID(1001)[^1]));
        Assert.Equal(50, User.Medal);
    }

    /// <summary>However dear the last one was, and whichever of them goes.</summary>
    [Fact]
    public void A_sale_gives_back_half_of_what_the_last_of_its_kind_has_cost()
    {
        User.GroundLv = 4;
        var row = DB.BuildingsInfoTable.FindByBuildingType(BuildingType.ClassRoom_Quan)!;
        var paid = new Stack<BigInteger>();
        for (int i = 0; i < 4; i++)
        {
            var before = User.Coin;
            Hand.Take(row);
            Push("BtnOK");
            paid.Push(before - User.Coin);
        }
        Assert.Equal([16, 4, 1, 1], paid.Select(price => (int)(price / First(row).Price)));
        school.Pass(3);
        while (paid.TryPop(out var price))
        {
            var before = User.Coin;
            Hand.Sell(BuildingMgr.Instance.GetBuildingsByID(row.ID)[0]);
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
        var button = UIMgr.Instance.GetOpenedView<GroundTipsView>(UIDefined.GroundTipsView)!.Node.FindDeep<Button>("okBtn");
        for (int i = 0; i < 3; i++) button.Invoke();
        plot.BuildByUnlock = text;
        Assert.Equal((plot.LevelRequire, coins - plot.UnlockPrice), (User.GroundLv, User.Coin));
        Assert.Equal(all + text.Split(';').Length, BuildingMgr.Instance.All.Count);
        Complaints.Expect("Nobody can build 'nonsense'", "Nobody can build '99999,0,0,1,1'");
        CheckGround();
    }

    [Fact]
    public void Land_that_waits_for_a_lantern_is_offered_to_no_purse()
    {
        User.GroundLv = 2;
        Assert.Equal(("Opens at 3 lanterns", "button-grey"), Offer());
        User.TitleId = 3;
        Assert.Equal(("", "button-green"), Offer());

        static (string, string) Offer()
        {
            UIMgr.Instance.OpenUIPage(UIDefined.GroundTipsView, MapMgr.Instance.NextPlot!);
            var view = UIMgr.Instance.GetOpenedView<GroundTipsView>(UIDefined.GroundTipsView)!.Node;
            return (view.FindDeep<Text>("lack").Words, view.FindDeep<Image>("okBtn").Sprite);
        }
    }

    /// <summary>Every cell is as the buildings on it say, and nothing else.</summary>
    static void CheckGround()
    {
        var size = Map.GetMapSize();
        var houses = new int[(int)size.X, (int)size.Y];
        foreach (var building in BuildingMgr.Instance.All)
            if (building != Hand.BuildingSelected)
                foreach (var (x, y) in Cells(building.BuildingPos, building.Footing.Size)) houses[x, y]++;
        for (int x = 0; x < size.X; x++)
            for (int y = 0; y < size.Y; y++)
                if (houses[x, y] != (Map.GetPointState(x, y) == MapCellState.occupy ? 1 : 0))
                    Assert.Fail($"On {x}, {y} there are {houses[x, y]} buildings, and the ground says {Map.GetPointState(x, y)}.");
        if (Hand.BuildingSelected is { State: BuildingState.editor } held)
            Assert.Equal(held.InHand!.Home.Cell, new(held.Data.Pos.X, held.Data.Pos.Y));             // if the player leaves the game now
        var saved = User.SceneData.BuildList;
        Assert.Equal(BuildingMgr.Instance.All.Count(b => b != Hand.BuildingSelected || b.State == BuildingState.editor), saved.Count);
    }

    static IEnumerable<(int X, int Y)> Cells(Vector2 from, Vector2 size)
    {
        for (int x = 0; x < size.X; x++)
            for (int y = 0; y < size.Y; y++) yield return ((int)from.X + x, (int)from.Y + y);
    }

    static BuildUpgradeInfo First(BuildingsInfo row) => DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, 1)!;
    static void Push(string button) => Hand.BuildingSelected!.InHand!.Panel.Node.FindDeep<Button>(button).Invoke();
}
