using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Game.Content;
using Game.Data;

namespace Tests.Data;

public sealed class ContentTests
{
    static readonly string Tables = Path.GetFullPath("../../content/tables", Path.GetDirectoryName(ThisFile())!);
    static string ThisFile([CallerFilePath] string path = "") => path;

    static readonly Lazy<byte[]> compiled = new(() => new Content(Tables).File);

    /// <summary>The game's own tables, for one test to change.</summary>
    internal static MemoryDatabase Data => new(compiled.Value);

    static readonly Lazy<HashSet<string>> mistakes = new(() => Check(Data));

    static IReadOnlyList<IRow> RowsOf(MemoryDatabase data, Type rowType) =>
        data.Tables.Single(table => table.RowType == rowType).Rows;

    static HashSet<string> Check(MemoryDatabase data)
    {
        var found = new HashSet<string>();
        DataCheck.Run(data, Path.Combine(Tables, ".."), (table, row, reason) => found.Add($"{table.Name} {row}: {reason}"));
        return found;
    }

    [Fact]
    public void The_content_is_sound()
    {
        var content = new Content(Tables);
        Assert.Empty(content.Mistakes);
        Assert.Empty(content.Check());
    }

    [Fact]
    public void A_missing_table_is_named()
    {
        string folder = Directory.CreateTempSubdirectory("tables").FullName;
        foreach (string file in Directory.GetFiles(Tables, "*.txt"))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        File.Delete(Path.Combine(folder, "MapInfo.txt"));
        File.WriteAllText(Path.Combine(folder, "HonorInfo.txt"), "# later");
        var mistakes = new Content(folder).Mistakes;
        Directory.Delete(folder, true);
        Assert.Equal(["HonorInfo.txt", "MapInfo.txt"], mistakes.Select(mistake => Path.GetFileName(mistake.File)).Order());
    }

    /// <summary>What each single row allows, and the game as a whole does not.</summary>
    public static TheoryData<Action<MemoryDatabase>, string> Slips => new()
    {
        { data => School(data).InitBuildings += ";1001,12,4,3", "SceneInfo 1001: InitBuildings: Hall of First Steps at 12, 4 stands on" },
        { data => School(data).InitBuildings += ";1001,40,0,3", "SceneInfo 1001: InitBuildings: Hall of First Steps at 40, 0 stands on" },
        { data => School(data).InitBuildings += ";1001,4,12,2", "SceneInfo 1001: InitBuildings: Hall of First Steps at 4, 12 stands on" },
        { data => School(data).InitStudent = [1, 1001, 7, 0], "SceneInfo 1001: InitStudent: seat 7" },
        { data => data.BaseSkillInfoTable.FindByID(310401)!.Args = new() { [110017] = 1000 }, "BaseSkillInfo 310401: Args: most students" },
        { data => data.BaseSkillInfoTable.FindByID(503)!.EffectArgs = [], "BaseSkillInfo 503: EffectArgs: Pace wants 1" },
        { data => data.BaseSkillInfoTable.FindByID(508)!.EffectParam = [0], "BaseSkillInfo 508: EffectParam" },
        { data => data.BaseSkillInfoTable.FindByID(505)!.Rate = 0, "BaseSkillInfo 505: Rate" },
        { data => data.BuildingsInfoTable.FindByID(2003)!.PullRate = 0, "BuildUpgradeInfo 200301: Skills: 503" },
        { data => data.PriceFixInfoTable.FindByID(3)!.NextID = 0, "PriceFixInfo 3: NextID" },
        { data => School(data).GlobalData[10012] = 5, "SceneInfo 1001: GlobalData: nothing reads 10012" },
        { data => data.AIPolicyInfoTable.FindByID(24)!.TypeParms = [], "AIPolicyInfo 24: TypeParms" },
        { data => data.AIPolicyInfoTable.FindByID(24)!.JudgmentTarget = "3", "AIPolicyInfo 24: JudgmentTarget" },
        { data => Slip(data, 302, "1,1,3,3.5,0", "1,1,,3.5,0"), "AIOrderInfo 302: OrderParms: one \"step,waits,parameters" },
        { data => Slip(data, 302, "1,1,3,3.5,0", "1,1,7,3.5,0"), "AIOrderInfo 302: OrderParms: a walk" },
        { data => Slip(data, 230, "0,0,5", "0,1,5"), "AIOrderInfo 230: OrderParms: setTargetState is done at once" },
        { data => Slip(data, 228, "0,0,2,2", "0,0,2,7"), "AIOrderInfo 228: OrderParms: group 2 chooses" },
        { data => Slip(data, 228, "0,0,2,2", "0,0,1,2"), "AIInfo 2002: it chooses like another group" },
        { data => data.AIOrderInfoTable.FindByID(110)!.ExceptionState = -1, "AIOrderInfo 110: ExceptionState" },
        { data => data.AIInfoTable.FindByID(3002)!.PolicyTree = "0_1_1_0", "AIInfo 3002: PolicyTree: it may choose no orders" },
        { data => School(data).GlobalData[101] = 50_000, "SceneInfo 1001: GlobalData: 101" },
        { data => School(data).MapRes = "PlumYrad", "SceneInfo 1001: MapRes: there is no map 'PlumYrad'" },
        { data => data.SceneInfoTable.FindByID(1003)!.ID = 1004, "SceneInfo 1004: there is no text Way_1004_0 in Language" },
        { data => data.BuildingsInfoTable.FindByID(1001)!.SharedArea[4] = 2, "BuildingsInfo 1001: SharedArea: the last of five is 1" },
        { data => data.BuildUpgradeInfoTable.FindByBuildIDAndLevel(1001, 5)!.InvestLimit = 5, "BuildUpgradeInfo 100106: StarLevel" },
        { data => data.BuildUpgradeInfoTable.FindByBuildIDAndLevel(2001, 1)!.StarUpDetail = "4,1051,200107,1", "BuildUpgradeInfo 200101: StarUpDetail" },
        { data => data.MasterInfoTable.FindByType(MasterPool.Default).First.Price = 0, "MasterInfo 101: Price" },
        { data => { foreach (int id in (int[])[201, 202]) data.MasterInfoTable.FindByID(id)!.TitleUnlock = 2; }, "MasterInfo : 3 of Type Normal are on offer" },
        { data => data.AnnounceInfoTable.FindByLevel(2)!.WaveNum = new() { [2] = 1 }, "AnnounceInfo 2: WaveNum" },
        { data => data.CommercialFunctionInfoTable.FindByID(2)!.ID = 3, "CommercialFunctionInfo 3: ID" },
        { data => data.CoinInfoTable.FindByID(2)!.UnlockBuild = new() { [1004] = 99 }, "CoinInfo 2: UnlockBuild" },
        { data => data.MapInfoTable.All.Last(land => land is { SceneID: 1001, LevelRequire: 4 }).UnlockPrice = 1, "MapInfo 4: UnlockPrice" },
        { data => data.GlobalSetting.Combat_Rare = new() { [1] = 70 }, "Global 1: Combat_Rare: nothing reads this" },
        { data => School(data).InitMedal = 5, "SceneInfo 1001: InitMedal: nothing reads this" },
        { data => data.GlobalSetting.OfflineIncome = 0, "Global 1: OfflineIncome" },
        { data => Step(data).Parms = [1, 99], "GuideInfo 104: Parms" },
        { data => Step(data).Parms = [2, 2, 0], "GuideInfo 104: Parms" },
        { data => (Step(data).GuideMethod, Step(data).Parms) = (GuideMethod.Building, [50]), "GuideInfo 104: Parms" },
        { data => Step(data).StartEvent = "1,0,4,4,5", "GuideInfo 104: StartEvent: a building turns" },
        { data => Step(data).EndEvent = "8", "GuideInfo 104: EndEvent" },
        { data => Step(data).Place = "AnounceView", "GuideInfo 104: Place" },
        { data => Step(data).MaskSize = [400, 300], "GuideInfo 104: MaskSize" },
        { data => data.ReactionInfoTable.FindByType(TouchTarget.interactive)!.Reaction = "4_1|2_999", "ReactionInfo 8: Reaction: \"2_999\"" },
        { data => data.StudentInfoTable.All.First.Prefab = "stranger", $"StudentInfo {Data.StudentInfoTable.All.First.ID}: Prefab" },
        { data => data.SignInfoTable.All[9].GroupID = 3, "SignInfo 10: GroupID" },
        { data => data.MissionInfoTable.FindByID(3001)!.CounterType = TaskCounter.Logins, "MissionInfo 3001: CounterType" },
        { data => data.MissionInfoTable.FindByID(1004)!.EventID = GameEventEnum.Enrolled, "MissionInfo 1004: EventID: Enrolled does not tell" },
        { data => data.MissionInfoTable.FindByID(1009)!.RelatedID = [3007], "MissionInfo 1009: RelatedID: UseBuilding never happens" },
        { data => data.SceneInfoTable.FindByID(1002)!.LevelUnlock = 2101, "SceneInfo 1002: LevelUnlock" },
        { data => data.TomorrowInfoTable.FindByID(2)!.RewardType = RewardType.Building, "TomorrowInfo 2: RewardType" },
        { data => data.TomorrowInfoTable.FindByID(7)!.RewardID = 301, "TomorrowInfo 7: RewardID: master 301 is a gift already" },
        { data => data.ShopInfoTable.FindByID(2)!.itemNum = "", "ShopInfo 2: itemNum" },
        { data => data.HappenInfoTable.FindByID(7003)!.Params = 99, "HappenInfo 7003: Params" },
        { data => data.HappenInfoTable.FindByID(8102)!.ParamsType = 3, "HappenInfo 8102: ParamsType" },
        { data => Rename(data, "Event_Confirm", "Event_Conform"), "Language : there is no text, picture or movement Event_Confirm," },
        { data => Rename(data, "SecondGame_Title", ""), "Language : there is no text, picture or movement SecondGame_Title," },
    };

    static GuideInfo Step(MemoryDatabase data) => data.GuideInfoTable.FindByID(104)!;
    static void Slip(MemoryDatabase data, int orders, string right, string wrong)
    {
        var list = data.AIOrderInfoTable.FindByID(orders)!;
        list.OrderParms = list.OrderParms.Replace(right, wrong);
    }

    static SceneInfo School(MemoryDatabase data) => data.SceneInfoTable.FindByID(1001)!;
    static void Rename(MemoryDatabase data, string key, string name) => data.LanguageTable.FindByIndex(key)!.Index = name;

    [Theory]
    [MemberData(nameof(Slips), DisableDiscoveryEnumeration = true)]
    public void A_slip_that_spoils_the_game_is_named(Action<MemoryDatabase> slip, string expected)
    {
        var data = Data;
        slip(data);
        Assert.Contains(Check(data), reason => reason.StartsWith(expected));
    }

    [Fact]
    public void Every_broken_reference_is_named()
    {
        const int nobody = 7_654_321;
        var data = Data;
        var broken = new List<string>();
        foreach (var table in typeof(IRow).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IRow))))
        {
            var rows = RowsOf(data, table);
            foreach (var field in table.GetProperties())
            {
                if (rows.Count == 0 || !field.GetCustomAttributes().Any(rule => rule.GetType().IsGenericType)) continue;
                var row = rows[broken.Count % rows.Count];
                if (field.GetValue(row) is Dictionary<int, string> texts) texts[nobody] = "";
                else if (field.GetValue(row) is IDictionary map)
                    map[nobody] = Activator.CreateInstance(map.GetType().GetGenericArguments()[1]);
                else field.SetValue(row, field.PropertyType == typeof(int) ? nobody : new[] { nobody });
                broken.Add($"{table.Name} {row.ID}: {field.Name}: there is no");
            }
        }
        var found = Check(data);
        Assert.True(broken.Count > 60);
        broken.RemoveAll(mistake => found.Any(reason => reason.StartsWith(mistake) && reason.EndsWith($"{nobody}")));
        Assert.Empty(broken);
    }

    /// <summary>Rows that the code asks for, and others without which something cannot go on.</summary>
    [Fact]
    public void Every_missing_row_is_named()
    {
        var data = Data;
        Lose<AttributeInfo>(17, "row 17 is missing");
        Lose<EffectInfo>(95, "row 95 is missing");
        Lose<Language>(8001, "row 8001 is missing");
        Lose<CoinInfo>(6, "there are six coin units");
        Lose<BuildUpgradeInfo>(data.BuildUpgradeInfoTable.FindByBuildIDAndLevel(1001, 2)!.ID, "BuildUpgradeInfo");
        Lose<HonorInfo>(data.HonorInfoTable.FindByScenesAndHonorLevel(1001, 3)!.ID, "HonorInfo");
        var states = data.AIInfoTable.GetAIGroup(AIGroup.Buildings);
        Lose<AIInfo>(states[data.GlobalSetting.RemoveBuildingAI].ID, "AI group Buildings has no state");

        void Lose<T>(int id, string expected) where T : class, IRow
        {
            var builder = data.ToImmutableBuilder();
            builder.Remove<T>(id);
            Assert.Contains(Check(builder.Build()), reason => reason.Contains(expected));
        }
    }

    [Theory]
    [InlineData(typeof(SceneInfo), "InitBuildings", "1001,10,12")]
    [InlineData(typeof(SceneInfo), "InitBuildings", "1001,10,12,5")]
    [InlineData(typeof(SceneInfo), "CampusDetail", "a school")]
    [InlineData(typeof(SceneInfo), "LoadingPics", "loading-home;loading-hom")]
    [InlineData(typeof(MasterInfo), "HPWarning", new[] { 15, 60 })]
    [InlineData(typeof(MapInfo), "BuildByUnlock", "1001,10,12,1")]
    [InlineData(typeof(BuildingsInfo), "AvailableNum", "0;5")]
    [InlineData(typeof(BuildUpgradeInfo), "StarUpDetail", "5,10001,1,2,996")]
    [InlineData(typeof(BuildUpgradeInfo), "Params", "3;2;1")]
    [InlineData(typeof(AIInfo), "PolicyTree", "0_1_1")]
    [InlineData(typeof(AIOrderInfo), "OrderParms", "0,0|")]
    [InlineData(typeof(ActInfo), "Resource", "Yodel")]
    [InlineData(typeof(EffectInfo), "Resource", "volcano")]
    [InlineData(typeof(MissionInfo), "QuestReward", "1,500,17")]
    [InlineData(typeof(MissionInfo), "QuestReward", "3,500")]
    [InlineData(typeof(MissionInfo), "QuestName", "Build {7}")]
    [InlineData(typeof(HappenInfo), "EventReward", "17,5")]
    [InlineData(typeof(GuideInfo), "StartEvent", "2,1")]
    [InlineData(typeof(Language), "Value", "Level {0")]
    [InlineData(typeof(Global), "RefreshTime", "dawn")]
    [InlineData(typeof(Global), "BuildSell", 10_001)]
    [InlineData(typeof(Global), "RandomDropTime", new[] { 9, 4 })]
    [InlineData(typeof(SceneInfo), "SpawnPoints", new[] { 18, 99 })]
    [InlineData(typeof(BuildingsInfo), "BuildEffect", -201)]
    [InlineData(typeof(AIPolicyInfo), "TypeParms", new[] { 3, -1 })]
    public void A_value_of_the_wrong_form_is_named(Type table, string field, object value)
    {
        var data = Data;
        var property = table.GetProperty(field)!;
        var row = RowsOf(data, table).First(row => property.GetValue(row) is not (null or ""));
        Assert.DoesNotContain(mistakes.Value, reason => reason.StartsWith($"{table.Name} {row.ID}: {field}"));
        property.SetValue(row, value);
        Assert.Contains(Check(data), reason => reason.StartsWith($"{table.Name} {row.ID}: {field}"));
    }
}
