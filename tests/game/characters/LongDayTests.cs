using Game.Characters;
using Game.Data;
using Game.Economy;
using Game.World;

namespace Tests.Game.Characters;

/// <summary>A player who never rests moves, sells and builds houses, hires and dismisses, while everybody lives on.</summary>
public class LongDayTests
{
    [Fact]
    public void Nobody_is_lost_or_forgotten_whatever_the_player_does() => Live(minutes: 40, seed: 7);

    [Theory(Explicit = true)]                         // half a minute each
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(32)]
    public void Nor_in_ten_hours(int seed) => Live(minutes: 600, seed);

    [Fact]
    public void The_same_luck_and_the_same_acts_make_the_same_school()
    {
        string first = Live(minutes: 15, seed: 4);
        Assert.Equal(first, Live(minutes: 15, seed: 4));
        Assert.NotEqual(first, Live(minutes: 15, seed: 6));
    }

    /// <summary>Returns what is on disk in the end.</summary>
    static string Live(int minutes, int seed)
    {
        using var school = new LivingSchool(seed: seed);
        var (audit, dice) = (new Audit(), new Random(seed));
        int graduates = 0;
        LivingSchool.People.Left += role => graduates += role.RoleInfo.IsGraduation ? 1 : 0;
        for (int minute = 1; minute <= minutes; minute++)
        {
            for (int i = 0; i < 6; i++)
            {
                school.Pass(10);
                audit.LookAtIdlers();
            }
            Act(school, dice);
            audit.GoRound();
        }
        Assert.Empty(audit.Slips);
        // (Later such a player may well have walled in the farewell hall.)
        Assert.True(graduates > Math.Min(minutes / 2, 60), $"Only {graduates} have graduated.");
        school.Leave();
        return File.ReadAllText(Path.Combine(school.Folder, "user.json"));
    }

    static void Act(LivingSchool school, Random dice)
    {
        var (hand, masters) = (GameManager.Instance, AbilityMasterMgr.Instance);
        var building = LivingSchool.Buildings[dice.Next(LivingSchool.Buildings.Count)];
        switch (dice.Next(6))
        {
            case 0: Move(school, building, dice); break;
            case 1:
                hand.Move(building);
                hand.PutBack();
                break;
            case 2: hand.Sell(building); break;
            case 3: LivingSchool.Put(DB.BuildingsInfoTable.FindByBuildingType(building.Record.BuildingType)!); break;
            case 4 when masters.AmList.Count > 4: masters.FireMaster(masters.AmList[dice.Next(masters.AmList.Count)]); break;
            default: LivingSchool.Hire(); break;
        }
    }

    /// <summary>Holds a building in the hand for a while, and puts it down somewhere else.</summary>
    static void Move(LivingSchool school, BuildingItem building, Random dice)
    {
        if (GameManager.Instance.Move(building) != null) return;
        school.Pass(dice.Next(30));
        if (LivingSchool.FindPlace(building.Footing, dice.Next(900)) is var (x, y, rotate))
            (building.Footing.Cell, building.Footing.Rotate) = (new(x, y), rotate);
        if (GameManager.Instance.PutDown() != null) GameManager.Instance.PutBack();
    }

    [Fact]
    public void Whoever_was_let_go_teaches_no_more()
    {
        using var school = new LivingSchool(24, 10);
        school.Pass(480);
        var gone = new List<AbilityMaster>();
        for (int second = 0; second < 900; second++)
        {
            school.Pass(1);
            Assert.DoesNotContain(gone, master => master.Living && master.House?.Record.FunctionType == FunctionType.Teaching);
            var resting = AbilityMasterMgr.Instance.AmList.FirstOrDefault(master => !master.IsMoving &&
                master.GetMasterState() is MasterState.idle or MasterState.free && master.House?.Record.BuildingType == BuildingType.Lounge);
            if (second % 5 > 0 || resting == null) continue;
            AbilityMasterMgr.Instance.FireMaster(resting);
            gone.Add(resting);
            LivingSchool.Hire();
        }
        Assert.True(gone.Count > 10, $"{gone.Count}");
    }

    [Fact]
    public void A_school_without_masters_and_money_can_begin_anew()
    {
        using var school = new LivingSchool(wanted: 0, masters: 0);
        var masters = AbilityMasterMgr.Instance;
        foreach (var master in masters.AmList.ToArray()) masters.FireMaster(master);
        Assert.Null(GameManager.Instance.Sell(BuildingMgr.Instance.GetBuildingsByBuildingType(BuildingType.Lounge)[0]));
        User.Coin = 0;
        var house = DB.BuildingsInfoTable.FindByBuildingType(BuildingType.Lounge)!;
        Assert.Equal(0, house.BuildCost().Coin);
        LivingSchool.Put(house);
        masters.LoadAbilityMasterData();
        Assert.Null(masters.HireMaster(masters.WaitAMList.First(candidate => candidate.TchType == TeacherType.DefaultMaster)));
    }
}
