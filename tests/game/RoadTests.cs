using Game.Data;
using Game.Systems;
using Play;

namespace Tests.Game;

/// <summary>The road to the ninth lantern has no dead end: each goal can be reached by whoever has to reach it.</summary>
public sealed class RoadTests
{
    static readonly MemoryDatabase tables = new(File.ReadAllBytes(Path.Combine(new Visit.Calendar().ContentFolder, "tables_En")));

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    public void The_goals_of_a_title_ask_for_nothing_that_only_a_higher_title_opens(int title)
    {
        foreach (int id in tables.TitleInfoTable.FindByID(title)!.Quests)
        {
            var goal = tables.MissionInfoTable.FindByID(id)!;
            int most = Most(goal, title);
            Assert.True(goal.Params <= most, $"{goal.QuestName}: with title {title} nobody gets further than {most}.");
        }
    }

    /// <summary>Whoever comes with no more than the journey asks for has a single purse, and makes a school of it.</summary>
    [Theory]
    [InlineData(1002, 4)]
    [InlineData(1003, 6)]
    public void A_new_school_begins_small_and_gets_on(int school, int title)
    {
        string folder = Directory.CreateTempSubdirectory("road").FullName;
        var calendar = new Visit.Calendar { SaveFolder = folder, Random = new(1) };
        using (var visit = new Visit(calendar))
        {
            var row = tables.SceneInfoTable.FindByID(school)!;
            while (GuideMgr.Instance.IsGuiding()) GuideMgr.Instance.EndGuide();
            User.TitleId = title;
            (User.Coin, User.Medal) = (row.FirstRunMoney, row.FirstRunMedal);
            User.OnSceneChage(school);
            visit.Arrive();
        }
        var player = Life.Of(Habit.Find("always"), seed: 1, minutes: 60, saves: folder, begin: calendar.Begin.AddMinutes(1));
        Directory.Delete(folder, true);

        double[] incomes = [.. player.Incomes[school].Select(minute => minute.Coins)];
        Assert.InRange(player.Waits.Select(wait => wait.Minutes).FirstOrDefault(), 0, 12);
        Assert.True(incomes[^1] > 10 * incomes[5], $"From {incomes[5]:0} to {incomes[^1]:0} coins a minute.");
    }

    static int Most(MissionInfo goal, int title) => goal.CounterType switch
    {
        TaskCounter.HighestLevelOf => Standing(goal.RelatedID[0], title) == 0 ? 0
            : Levels(goal.RelatedID[0], title).Max(level => level.Level),
        TaskCounter.BuildingsOfFunction => tables.BuildingsInfoTable.All.Where(row => (int)row.FunctionType == goal.RelatedID[0])
            .Sum(row => Standing(row.ID, title)),
        TaskCounter.LandLevel => tables.MapInfoTable.All.Where(plot => plot.TitleUnlock <= title).Max(plot => plot.LevelRequire),
        TaskCounter.MastersOfRarity => tables.MasterInfoTable.All.Count(master => master.Rare >= goal.RelatedID[0] &&
            master.Type is MasterPool.Default or MasterPool.Normal && master.TitleUnlock <= title),
        TaskCounter.Stars => tables.SceneInfoTable.Count * tables.BuildingsInfoTable.All.Where(row => row.TypeFlag == TypeFlag.Classroom)
            .Sum(row => Standing(row.ID, title) * Levels(row.ID, title).Select(level => level.StarLevel).DefaultIfEmpty().Max()),
        _ => int.MaxValue,                            // graduates come as long as somebody plays
    };

    static IEnumerable<BuildUpgradeInfo> Levels(int building, int title) =>
        tables.BuildUpgradeInfoTable.All.Where(level => level.BuildID == building && level.TitleUnlock <= title);

    /// <summary>How many of a kind may stand.</summary>
    static int Standing(int building, int title) => tables.BuildingsInfoTable.FindByID(building)!.TitleUnlockNumber
        .Where(step => step.Key <= title).Select(step => step.Value).DefaultIfEmpty().Max();
}
