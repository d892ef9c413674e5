using System.Numerics;
using Game.Characters;
using Game.Data;
using Game.Economy;
using Game.Traits;
using Game.World;
using Tests.Game.World;

namespace Tests.Game.Economy;

/// <summary>
/// Every step of a student's way, reckoned by hand. What somebody has is written as "whose attribute value", with % behind the attribute
/// for ten-thousandths more, and + for what comes on top.
/// </summary>
public class SettlementTests : IDisposable
{
    readonly FirstSchool grounds = new();
    readonly BuildingItem room, shop;
    readonly StudentRole student;
    readonly AbilityMaster master;

    public SettlementTests()
    {
        GameDataMgr.Instance.Init();
        room = FirstSchool.Buildings.GetBuildingsByID(1001)[0];
        shop = grounds.Build(BuildingType.Tea, 20, 8);
        student = RoleManager.Instance.CreateRole(1)!;
        master = RoleManager.Instance.CreateRole(new RoleLocalData { Id = 1 << 30, TableId = 101 })!;
        student.RoleInfo.WXSXList.Clear();
        foreach (var holder in (IAttribute[])[room, shop, student, master])
            foreach (var attribute in Enum.GetValues<AttributeEnum>())
                foreach (var part in Enum.GetValues<AttributeDataType>()) holder.SetAttriButeData(attribute, part, default, 0);
        GlobalAttriBute.Instance.GlobalData.Clear();
    }

    public void Dispose() => grounds.Dispose();

    void Given(string facts)
    {
        foreach (string fact in facts.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            if (fact.Split(' ') is not [var who, var what, var value]) throw new ArgumentException(fact);
            var part = (AttributeDataType)(" %+".IndexOf(what[^1]) is >= 0 and var sign ? sign : 0);
            var attribute = Enum.Parse<AttributeEnum>(what.TrimEnd('%', '+'));
            if (who is "all" or "classrooms" or "shops")
            {
                var all = GlobalAttriBute.Instance;
                var tab = who == "classrooms" ? TypeFlag.Classroom : TypeFlag.Special;
                var data = who == "all" ? all.GlobalData : all.BuildTypeFlagAttribute(tab);
                data.SetAttriButeData(attribute, part, default, BigInteger.Parse(value));
            }
            else Holder(who).SetAttriButeData(attribute, part, default, BigInteger.Parse(value));
        }
    }

    IAttribute Holder(string who) => who switch { "room" => room, "shop" => shop, "student" => student, _ => master };

    BigInteger Reckon(CountType step, BuildingItem? building = null) =>
        GameDataMgr.Instance.Computer(step, building ?? room, [student], step is CountType.Rest or CountType.Line ? null : [master]);

    [Theory]
    [InlineData(CountType.Line, "", 0)]
    [InlineData(CountType.Line, "student WaitTime 60, all WaitTime 500, all WaitTime% 1000", 66)]                  // patience is one's own
    [InlineData(CountType.StartWork, "room WorkTime 20, all WorkTime% 5000", 30)]
    [InlineData(CountType.StartWork, "room WorkTime 100, room WorkTime% 5000, student WorkTime% 14999", 249)]      // but not a room's
    [InlineData(CountType.StartWork, "room WorkTime 20, master WorkTime% -2000, student WorkTime+ 2", 18)]
    [InlineData(CountType.StartShopping, "room ShoppingTime 6, student ShoppingTime 2, all ShoppingTime 9", 8)]
    [InlineData(CountType.GetPhy, "room MasterPhysical 20, all MasterPhysical% 999, master MasterPhysical 9, all MasterPhysical+ 4", 25)]
    [InlineData(CountType.Rest, "room MasterPhysical 4, all MasterPhysical 1, master MasterPhysical 50, all MasterPhysical+ 2", 7)]
    [InlineData(CountType.GetBuild, "student ShoppingPercent 300, all ShoppingPercent 40", 2340)]
    [InlineData(CountType.MasterWages, "room Coin 10", 0)]
    public void Times_chances_and_efforts(CountType step, string given, int expected)
    {
        Given(given);
        Assert.Equal(expected, Reckon(step));
    }

    [Theory]
    [InlineData(CountType.Enter, "room Coin 10, classrooms Coin 5, student Coin 4", 39, 0, 0)]       // five houses stand under this tab
    [InlineData(CountType.Enter, "room Coin 10, room Coin% 5000, student Coin% 1000, all Coin% 2000, all Coin+ 3, room Coin+ 50", 21, 0, 0)]
    [InlineData(CountType.Enter, "student Honor 2, all Honor 3, room Honor 50", 0, 5, 0)]
    [InlineData(CountType.Finish, "room Coin 10, classrooms Coin 5, student Coin 4", 35, 0, 1)]
    [InlineData(CountType.Finish, "room Coin 10, room Coin% 99, student FinishMoney% 5000, all FinishMoney+ 2", 17, 0, 1)]
    [InlineData(CountType.Finish, "room FinishHonor 5, student FinishHonor+ 2, all FinishHonor% 10000", 0, 12, 1)]
    [InlineData(CountType.Finish, "student Medal 2, all Medal 1, master Medal 50, master Medal% 5000, master Medal+ 3, all Medal+ 1", 0, 0, 8)]
    public void What_lies_at_the_gate_and_before_the_hall(CountType step, string given, int coins, int honour, int medals)
    {
        student.RoleInfo.InSchool = true;
        Given(given);
        if (step == CountType.Finish && !given.Contains("Medal")) Given("student Medal 1");
        User.HonorLv = GlobalSetting.LevelLine;       // where honour is no longer spent on levels
        var before = (User.Coin, User.Honor, User.Medal);
        Reckon(step);
        MoneyMgr.Instance.GetAllProfit();
        Assert.Equal((before.Coin + coins, before.Honor + honour, before.Medal + medals), (User.Coin, User.Honor, User.Medal));
    }

    [Theory]
    [InlineData("room Coin 100, student WorkMoney% 10000, all WorkMoney% 5000", 250, 0)]
    [InlineData("room Coin 100, room WorkMoney% 9, room WorkMoney+ 1, student WorkMoney+ 2, master WorkMoney+ 3, all WorkMoney+ 9", 106, 0)]
    [InlineData("room StudyHonor 1, student StudyHonor 1, master StudyHonor 1, all StudyHonor 1, all StudyHonor+ 2", 0, 6)]
    public void A_lesson_pays_double_or_nothing(string given, int coins, int honour)
    {
        Given(given);
        var seen = new HashSet<(int, int)>();
        for (int i = 0; i < 50; i++)
        {
            Reckon(CountType.EndWork);
            seen.Add(((int)student.CoinData!.Value.Coin, (int)student.CoinData.Value.Honor));
        }
        Assert.Equal([(0, 0), (2 * coins, 2 * honour)], seen.Order());
        Assert.True(student.RoleInfo.IsClass);
    }

    [Fact]
    public void Students_learn_what_their_masters_can_do()
    {
        foreach (var (talent, value) in ((int, int)[])[(6, 10), (5, 1), (4, 0)]) student.RoleInfo.AddTalent(talent, value);
        foreach (var (talent, value) in ((int, int)[])[(4, 30), (6, 35)]) master.RoleInfo.AddTalent(talent, value);
        Given("student Physical% 3000, all Power% 500, room Power% 1000, master Power+ 2, master Bone+ 9, all Bone+ 1");
        Given("room WX_Base 7, all WX_Base% 12000");
        Reckon(CountType.EndWork);
        Assert.Equal([(6, 52), (5, 2), (4, 39)], Enumerable.Range(0, 3).Select(student.RoleInfo.GetTalent));
        Assert.Equal((10, 42), student.ComputerData);
        Assert.Equal((9, 1), ((int)User.GetTypeOfWuXueZaoYi(1).Value, (int)User.GetTypeOfWuXueZaoYi(2).Value));
    }

    [Fact]
    public void A_shop_pays_by_its_own_rules_and_teaches_a_little()
    {
        foreach (int talent in (int[])[4, 6, 7, 5]) student.RoleInfo.AddTalent(talent, 100);
        Given("shop ShoppingMoney 100, shops ShoppingMoney 20, shop ShoppingMoney% 5000, shops ShoppingMoney% 1000");
        Given("student ShoppingMoney+ 7, student ShoppingMoney 99, shop Physical 3, shop Power 4, shops Power% 2500, shop ShenFa 5");
        var seen = new HashSet<int>();
        for (int i = 0; i < 50; i++)
        {
            Reckon(CountType.Shopping, shop);
            seen.Add((int)student.CoinData!.Value.Coin);
        }
        Assert.Equal([0, 2 * 199], seen.Order());
        Assert.Equal((100 + 50 * 5, 5), student.ComputerData);        // strength and footwork rise by five each: the later one is shown
    }

    [Theory]
    [InlineData("4: 100, 6: 100, 7: 100", true, true)]
    [InlineData("4: 99, 6: 99, 7: 99", false, null)]
    [InlineData("4: 300, 6: 10, 7: 0", true, true)]                   // one great talent makes up for two
    [InlineData("", false, false)]
    public void Ready_is_who_has_full_marks(string talents, bool isReady, bool? passes)
    {
        foreach (string talent in talents.Split(", ", StringSplitOptions.RemoveEmptyEntries))
            student.RoleInfo.AddTalent(int.Parse(talent.Split(": ")[0]), int.Parse(talent.Split(": ")[1]));
        Assert.Equal(isReady, Reckon(CountType.GetToAssessmentPrecent) == 1);
        Given("all AssessmentPercent 25000000");                      // luck, which nobody teaches, is a quarter of the exam
        User.RoleNumber = 5;
        var result = Reckon(CountType.Assessment);
        if (passes != null) Assert.Equal((passes, passes == true ? 4 : 5), (result == 1, User.RoleNumber));
        Assert.Equal(1, student.AssessmentTimes);
    }

    /// <summary>With the exam a student makes room for the next one.</summary>
    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 5)]
    public void Whoever_leaves_before_the_farewell_is_counted_out_once(bool hasPassed, int left)
    {
        (student.RoleInfo.PassExam, User.RoleNumber) = (hasPassed, 5);
        Reckon(CountType.Out);
        Assert.Equal(left, User.RoleNumber);
    }

    [Fact]
    public void Modest_students_walk_past_honour()
    {
        User.HonorLv = GlobalSetting.LevelLine;
        var before = User.Honor;
        var reward = DB.HonorInfoTable.FindByScenesAndHonorLevel(1001, User.HonorLv)!.RandomHonor;
        Reckon(CountType.Move);                       // nobody has taught this one anything yet
        student.RoleInfo.IsClass = true;
        Given("all MoveHonor+ 3000");                 // 7000 belong to the school
        Reckon(CountType.Move);
        Assert.Equal(before, User.Honor);
        Given("all MoveHonor+ -7001");
        Reckon(CountType.Move);
        MoneyMgr.Instance.GetAllProfit();
        Assert.Equal(before + 2 * reward, User.Honor);
    }

    [Fact]
    public void Graduates_who_stay_keep_a_part_of_their_best_talents()
    {
        TestGame.Unlock(UnlockSystemEnum.StudentToMasterSys);
        foreach (var (talent, value) in ((int, int)[])[(4, 100), (6, 200), (5, 1), (7, 150)]) student.RoleInfo.AddTalent(talent, value);
        Given("all MasterPercent 10000");
        var masters = AbilityMasterMgr.Instance;
        for (int i = 0; i < 3; i++) Assert.Equal(1, Reckon(CountType.Finish));
        Assert.Equal(0, Reckon(CountType.Finish));    // three are enough
        var record = masters.WaitAMList[0];
        Assert.Equal((3, student.RoleInfo.Name, student.GetUid()), (masters.WaitAMList.Count, record.Name, record.SceneStudnetUID));
        Assert.Equal([(6, 64), (7, 48), (4, 32)], record.AllTalents());
        Assert.Equal(2u, record.Quality);             // 144 in all: the second rank asks for 140
    }
}
