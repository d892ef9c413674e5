using Game.Characters;
using Game.Data;
using Game.Economy;
using Game.World;

namespace Tests.Game.Characters;

/// <summary>Everybody lives on, whatever a player does who turns the school upside down, and then lets it be for half an hour.</summary>
public class LongDayTests
{
    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 20)];

    [Theory]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    public void Nobody_is_lost_or_forgotten_whatever_the_player_does(int seed) => Live(minutes: 40, seed);

    [Theory(Explicit = true)]                         // a minute each: ./test -class '*LongDayTests' -explicit only
    [MemberData(nameof(Seeds))]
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
        using var game = new Playthrough();
        var player = new Restless(game, seed);
        game.GoTo(1001 + seed % 3);
        User.IsRehearsal = true;                      // nothing is written before the player leaves
        var audit = new Audit();
        int graduates = User.FinishRoleNumber;
        const int round = 40, busy = 10;              // minutes
        for (int minute = 1; minute <= minutes; minute++)
        {
            for (int i = 1; i <= 12; i++)
            {
                game.Pass(5, 1 / 8f);
                audit.LookAtIdlers();
                if (i % 2 == 0 && (minute % round < busy || GameManager.Instance.BuildingSelected != null)) player.Act();
            }
            audit.GoRound();
        }
        Assert.Empty(player.Slips.Concat(audit.Slips));
        Assert.True(User.FinishRoleNumber > graduates + minutes / 4, $"Only {User.FinishRoleNumber - graduates} have graduated.");
        User.IsRehearsal = false;
        game.Stop();
        return File.ReadAllText(Path.Combine(game.Almanac.SaveFolder, "user.json"));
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
