using Game.Data;

namespace Tests.Game;

/// <summary>Two small schools and a short career, in numbers that a test can reckon with. Designers change nothing here.</summary>
public sealed class SmallGame() : Playthrough(tables =>
{
    var settings = tables.Build().GlobalSetting;
    (settings.GameStartDate, settings.OnlineGameTime, settings.LevelLine, settings.EventTriggerTime) = ([2000, 1, 1], 2, 4, new() { [7] = 2 });
    tables.ReplaceAll<SceneInfo>(
    [
        School(1001, "First school", school =>
        {
            (school.InitMoney, school.InitHonor, school.CoinLevel) = (1000, 7, 1);
            school.InitBuildings = "1102,8,12,1;;2005,20,12,2;";
        }),
        School(1002, "Second school", school => (school.FirstRunMoney, school.InitHonor, school.CoinLevel) = (300, 5, 2)),
    ]);
    tables.ReplaceAll<HonorInfo>([Honor(2, 100), Honor(3, 200), Honor(4, 400), Honor(5, 1)]);
    tables.ReplaceAll(Enumerable.Range(1, 6).Select(id => new CoinInfo { ID = id, TransRate = 10 }));
    tables.ReplaceAll<CourseInfo>([new() { ID = 1 }, new() { ID = 2 }, new() { ID = 3 }]);
    tables.ReplaceAll<WuGongLevelInfo>([new() { ID = 1 }, new() { ID = 2, Exp = 100 }, new() { ID = 3, Exp = 300 }]);
    tables.Build().MissionInfoTable.FindByID(2001)!.QuestReward = "1,100,17,1";
    tables.ReplaceAll<AnnounceInfo>(
    [
        new() { ID = 1, Level = 1, StudentRefresh = 2, WaveNum = new() { [3] = 1, [5] = 3 } },
        new() { ID = 2, Level = 2, StudentRefresh = 1, WaveNum = new() { [4] = 1 } },
    ]);
})
{
    static SceneInfo School(int id, string name, Action<SceneInfo> rest)
    {
        var school = new SceneInfo
        {
            ID = id, Name = name, Scenes = $"School{id}", MapRes = "PlumYard", LoadingPics = "loading-home", MoneyIncrease = 1,
            CameraPos = [16, 16], SpawnPoints = [18, 1], ExitPoints = [18, 1],
        };
        rest(school);
        return school;
    }

    static HonorInfo Honor(int level, int need) => new() { ID = level, Scenes = 1001, HonorLevel = level, NeedHonor = need };
}
