using Game.Data;

namespace Tests.Game;

/// <summary>
/// Numbers of the first school by which tests reckon with a pencil, in place of those that designers weigh. A test that only passes by a price
/// asks the tables for it.
/// </summary>
static class RoundNumbers
{
    public static void Set(ImmutableBuilder tables) => Set(tables.Build());

    public static void Set(MemoryDatabase tables)
    {
        var settings = tables.GlobalSetting;
        (settings.OnlineGameTime, settings.ReportTime, settings.TimeOrderParam, settings.StudentTeachingRate) = (20, 900_000, 20, 8000);
        (settings.OfflineMinTime, settings.OfflineMaxTime) = (5, 480);
        (settings.BuildSell, settings.MedalRecycle) = (5000, 5000);
        (settings.ADUpGradeCD, settings.MakeUpCash, settings.ShopRefreshItemNum, settings.MasterMaxAttr) = (60_000, 10, 4, 3);
        (settings.EventReward, settings.EventReward4, settings.EventReward6) = (500, 20, 1500);

        // Of 6.5 passers-by a minute every second enrols, and every fifth student goes shopping.
        var school = tables.SceneInfoTable.FindByID(1001)!;
        (school.GlobalData[101], school.GlobalData[103], school.GlobalData[105]) = (5000, 2000, 7000);
        var call = tables.AnnounceInfoTable.FindByLevel(1)!;
        (call.StudentRefresh, call.WaveNum) = (5, new() { [1] = 75, [2] = 20, [3] = 5 });
        foreach (var kind in tables.StudentInfoTable.All) kind.TransCoe = 3200;
        school.TeacherRank = new() { [1] = 0, [2] = 140, [3] = 190, [4] = 240 };

        // Lessons in the first hall: ten coins, twenty at the fourth level, 31 with the first star.
        int[] fees = [10, 3, 3, 4, 4, 7];
        for (int level = 1; level <= fees.Length; level++)
        {
            var row = tables.BuildUpgradeInfoTable.FindByBuildIDAndLevel(1001, level)!;
            (row.Gains[1], row.Gains[99]) = (fees[level - 1], 10 * level);
            if (level == 1) row.Gains[8] = 20;
        }

        foreach (var row in tables.BuildUpgradeInfoTable.All)
            if (row.BuildID is 1001 or 1002) (row.Num, row.QueueNum) = (6, 4);

        // Another hall of a kind costs as much as the first, the third four times as much, and the fourth sixteen times.
        int[] halls = [1, 1, 4, 16];
        float[] masters = [0, 1, 1, 1.3f, 1.7f];      // those whom the school begins with come for nothing
        for (int stand = 0; stand < masters.Length; stand++)
        {
            var row = tables.PriceFixInfoTable.FindByID(stand)!;
            row.NextID = masters[stand];
            if (stand < halls.Length) row.Condition[1003] = halls[stand];
        }
        foreach (var master in tables.MasterInfoTable.All)
        {
            master.HPWarning = [19, 60];
            if (master.Type == MasterPool.Default) (master.Price, master.Wage) = (250, 12);
        }

        // The first bag of diamonds takes three plays, and holds twice as much.
        var bag = tables.RechargeInfoTable.FindByID(1)!;
        (bag.BaseDiamond, bag.ExtraDiamond, bag.FirstPayExtra, bag.Ads) = (10, 0, 10, 3);

        int[] honour = [0, 60, 200, 500];
        for (int level = 1; level <= honour.Length; level++)
        {
            var row = tables.HonorInfoTable.FindByScenesAndHonorLevel(1001, level)!;
            (row.NeedHonor, row.StudentLimit) = (honour[level - 1], 20 + 7 * level);
        }
        tables.MissionInfoTable.FindByID(2001)!.QuestReward = "1,100,17,1";
        tables.TitleInfoTable.FindByID(4)!.Params = new() { [110001] = 1000 };
        tables.TitleInfoTable.FindByID(5)!.Params = new() { [10101] = 500 };
        tables.BaseSkillInfoTable.FindByID(200801)!.Args = new() { [110001] = 2000 };
        tables.BuildUpgradeInfoTable.FindByBuildIDAndLevel(2001, 1)!.Gains[23] = 8;
        for (int level = 1; level <= 3; level++) tables.BaseSkillInfoTable.FindByID(200100 + level)!.Args = new() { [110014] = 5000 * level };
        tables.BaseSkillInfoTable.FindByID(501)!.EffectArgs = [1, 1500];
        tables.BuildUpgradeInfoTable.FindByBuildIDAndLevel(3001, 1)!.Params = "20;3000;600;5";
    }
}
