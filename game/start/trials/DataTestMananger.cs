using Engine.Ui;
using Game.Characters;
using Game.Economy;
using Game.Traits;
using Game.World;

namespace Game.Start;

/// <summary>
/// Puts up the buildings, students and masters of its file, and tells what a step of the school's day brings them, or which of their
/// skills act.
/// </summary>
public sealed class DataTestMananger : Component
{
    [Bind("Build")] readonly Node buildGrid = null!;
    [Bind("Role")] readonly Node roleGrid = null!;
    [Bind("Master")] readonly Node masterGrid = null!;
    [Bind] readonly Button btn = null!, skillBtn = null!;
    [Bind] readonly Text report = null!;

    readonly List<BuildingItem> buildings = [];
    readonly List<StudentRole> students = [];
    readonly List<AbilityMaster> masters = [];
    int buildID = 123456789, roleId = 1 << 30;        // masters' ids begin behind those of students

    /// <summary>The step to be reckoned.</summary>
    public CountType CountType { get; set; } = CountType.EndWork;

    /// <summary>What is in the purse at each trial.</summary>
    public int Coin { get; set; }
    public int Honor { get; set; }

    protected override void OnWake()
    {
        btn.Add(Test);
        skillBtn.Add(TestSkill);
    }

    protected override void OnStart()
    {
        SetUp();
        if (buildings.Count > 0) CameraController.Instance.MoveToOBJ(buildings[0].Node);
    }

    void Test()
    {
        SetUp();
        if (buildings.Count == 0)
        {
            report.Words = "There must be a building.";
            return;
        }
        var before = (User.Coin, User.Honor, User.Medal);
        var result = GameDataMgr.Instance.Computer(CountType, buildings[0], students, masters);
        MoneyMgr.Instance.GetAllProfit();
        BigInteger coins = User.Coin - before.Coin, honour = User.Honor - before.Honor;
        foreach (var student in students)
            if (student.CoinData is { } paid) (coins, honour) = (coins + paid.Coin, honour + paid.Honor);
        foreach (var student in students)
            if (student.Body is Component body) EffectMgr.Instance.ShowRoleWX(body.Node, [.. student.RoleInfo.AllTalents()], 1);
        report.Words = $"{CountType} gives {result}.\nCoins {coins}, honour {honour}, medals {User.Medal - before.Medal}";
    }

    void TestSkill()
    {
        SetUp();
        var skills = new List<string>();
        ISkill[] owners = [.. buildings, .. masters, .. students];
        foreach (var owner in owners)
            foreach (var skill in owner.AllSkill)
                skills.Add($"{skill.Record.Name} {(SkillMgr.Instance.Launcher(skill) ? "acts" : "waits")}");
        foreach (int bond in owners.SelectMany(FetterMgr.Instance.GetFetter).Distinct())
            skills.Add($"{DB.FettersInfoTable.FindByID(bond)!.FettersName} {FetterMgr.Instance.GetFetterCollectData(bond)}");
        report.Words = skills.Count > 0 ? string.Join(", ", skills) : "Nobody has a skill.";
    }

    /// <summary>Everything anew, as the file has it now.</summary>
    void SetUp()
    {
        buildings.Clear();
        students.Clear();
        masters.Clear();
        foreach (var thing in Active<BuildDataTest>(buildGrid)) buildings.Add(thing.Init(buildID++));
        foreach (var thing in Active<StudentDataTest>(roleGrid)) students.Add(thing.Init(0));
        foreach (var thing in Active<MasterDataTest>(masterGrid)) masters.Add(thing.Init(roleId++));
        MoneyMgr.Instance.GetAllProfit();             // whoever stood here before has left what they had earned
        (User.Coin, User.Honor) = (Coin, Honor);
    }

    static IEnumerable<T> Active<T>(Node grid) where T : Component =>
        grid.Children.Where(child => child.Active).Select(child => child.Get<T>()).OfType<T>();
}
