using System.Globalization;
using System.Numerics;
using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    void Settings()
    {
        var row = settings;
        if (row.GameStartDate is [var year, var month, var day])
            Need(DateTime.TryParse($"{year:0000}-{month}-{day}", CultureInfo.InvariantCulture, out _), row,
                "GameStartDate: there is no such day");
        if (row.FirstBuildPos is [_, _, var rotation])
            Need(rotation is >= 1 and <= 4, row, $"FirstBuildPos: rotation {rotation} is not 1 to 4");
        Need(TimeOnly.TryParse(row.RefreshTime, CultureInfo.InvariantCulture, out _), row,
            $"RefreshTime: \"{row.RefreshTime}\" is no time of day");
        (string, int[])[] draws = [("RandomDropTime", row.RandomDropTime), ("ClassOverEffectTime", row.ClassOverEffectTime)];
        foreach (var (field, draw) in draws) Need(draw is [var from, var below] && from < below, row, $"{field}: from, and below");
        foreach (var (ofMonth, ofDay) in row.EventTriggerTime)
            Need(ofMonth is >= 1 and <= 12 && ofDay is >= 1 and <= 28, row, $"EventTriggerTime: not every year has a day {ofMonth}: {ofDay}");
        Need(row.OnlineGameTime > 0, row, "OnlineGameTime: a day takes no time");
        Need(row.ReportTime >= 600_000, row, "ReportTime: every report stays in the inbox, so ten minutes at least");
        Need(row.TimeOrderParam >= 1, row, "TimeOrderParam: it divides, so 1 at least");
        Need(row.DisplayAttr.Length > 0, row, "DisplayAttr: buildings would show no gains");
        Need(row.Suggestion5.Length > 0, row, "Suggestion5: one at least");
        foreach (int kind in (int[])[1, 2, 3, 4])
            Need(row.Coefficient_Weight.ContainsKey(kind), row, $"Coefficient_Weight: kind {kind} is missing");
        foreach (int id in (int[])[row.Suggestion1, row.Suggestion2, row.Suggestion4]) NeedRow<Language>(row, "Suggestion", id);
        NeedRow<EffectInfo>(row, "UpFontG", row.UpFontG);
        NeedState(row, "MoveBuildingAI", AIGroup.Buildings, row.MoveBuildingAI);
        NeedState(row, "RemoveBuildingAI", AIGroup.Buildings, row.RemoveBuildingAI);
        NeedState(row, "StudentToMasterAIState", AIGroup.Masters, row.StudentToMasterAIState);
        NeedState(row, "StudentFailedToMasterAIState", AIGroup.Students, row.StudentFailedToMasterAIState);
        NeedState(row, "StudentPulledByBuildAIState", AIGroup.Students, row.StudentPulledByBuildAIState);
        NeedState(row, "StudentCantMoveAIState", AIGroup.Students, row.StudentCantMoveAIState);
    }

    void Schools()
    {
        NeedRows<SceneInfo>("the game begins there", 1001);
        NeedSteps(data.SceneInfoTable.All, "ID", 1001, row => row.ID);
        foreach (var school in data.SceneInfoTable.All)
        {
            School(school);
            Ground(school);
            HonorLevels(school);
        }

        NeedSteps(data.CoinInfoTable.All, "ID", 1, row => row.ID);
        NeedIn<CoinInfo>(data.CoinInfoTable.Count == 6, "there are six coin units");
        foreach (var coin in data.CoinInfoTable.All)
        {
            Need(coin.TransRate >= 2, coin, $"TransRate: {coin.TransRate} make the next unit");
            bool opensNext = coin.UnlockBuild == null || coin.UnlockBuild.Any(step =>
                MostOf(step.Key) > 0 && LevelsOf(step.Key).Any(level => level.StarLevel >= step.Value));
            Need(opensNext || coin.ID == data.CoinInfoTable.Count, coin,
                "UnlockBuild: no building gets there, so nobody ever sees the next coin");
        }
    }

    void School(SceneInfo school)
    {
        int[] chances =
        [
            (int)AttributeEnum.EnterPercent, (int)AttributeEnum.ShoppingPercent, (int)AttributeEnum.MasterPercent, (int)AttributeEnum.MoveHonor,
        ];
        int medals = AttributeInfo.IdOf(AttributeEnum.Medal, AttributeScope.Everybody);
        foreach (int key in chances)
            Need(school.GlobalData.TryGetValue(key, out var chance) && chance <= 10_000, school,
                $"GlobalData: {key} is missing, or is no chance in 1/10000");
        foreach (int key in school.GlobalData.Keys)
            Need(chances.Contains(key) || key == medals || data.AttributeInfoTable.FindByID(key) is
                { EffectType: AttributeScope.Everybody, ValueType: AttributeDataType.PercentValue }, school, $"GlobalData: nothing reads {key}");
        Need(school.MoneyIncrease >= 1 && school.MoneyIncrease % 1 == 0, school,
            "MoneyIncrease: level-ups need a whole factor of 1 at least");
        Need(school.MedalIncreas >= 1 && school.MedalIncreas % 1 == 0, school,
            "MedalIncreas: level-ups need a whole factor of 1 at least");
        Need(school.StudentInformation.Values.Sum() > 0, school, "StudentInformation: nobody would come");
        Need(school.StudentInformation.Values.All(weight => weight > 0), school, "StudentInformation: a weight is not above 0");
        Need(data.MissionInfoTable.FindByID(school.LevelUnlock) is not { QuestType: TaskType.MainTask } quest || quest.Scene < school.ID, school,
            $"LevelUnlock: task {school.LevelUnlock} waits behind this school's own gate");
        Need(school.LoadingPics != "", school, "LoadingPics: none");
        Need(File.Exists(Path.Combine(content, "maps", $"{school.MapRes}.txt")), school, $"MapRes: there is no map '{school.MapRes}'");
        int first = school.ID == data.SceneInfoTable.All.Min(row => row.ID) ? 1 : 0;              // nobody comes to the first one as a stranger
        for (int i = first; i <= 3; i++) NeedText($"Way_{school.ID}_{i}");
        for (int i = first; i <= 2; i++) NeedText($"Arrival_{school.ID}_{i}");
        void NeedText(string name) => Need(data.LanguageTable.FindByIndex(name) != null, school, $"there is no text {name} in Language");
        NeedRow<CoinInfo>(school, "CoinLevel", school.CoinLevel);
        NeedRow<Language>(school, "CampusDetail", int.TryParse(school.CampusDetail, out int text) ? text : 0);
        Need(school.TeacherRank.Values.Zip(school.TeacherRank.Values.Skip(1)).All(pair => pair.First < pair.Second), school,
            "TeacherRank: the scores do not rise");
        FirstDay(school);
    }

    void FirstDay(SceneInfo school)
    {
        var standing = Entries(school, "InitBuildings", school.InitBuildings, 4, 4);
        foreach (var building in standing) Placed(school, "InitBuildings", building);
        var kinds = standing.Select(building => data.BuildingsInfoTable.FindByID((int)building[0])).OfType<BuildingsInfo>().ToArray();
        foreach (var needed in (FunctionType[])[FunctionType.Teaching, FunctionType.Reception, FunctionType.Exam, FunctionType.Graduation])
            Need(kinds.Any(kind => kind.FunctionType == needed), school,
                $"InitBuildings: without a building for {needed} nobody comes or graduates");
        Need(kinds.Any(kind => kind.BuildingType == BuildingType.Lounge), school,
            "InitBuildings: without a lounge there is no room for masters");

        Need(school.InitMaster.Length % 4 == 0, school, "InitMaster: groups of four");
        foreach (int[] master in school.InitMaster.Chunk(4).Where(group => group.Length == 4))
        {
            NeedRow<MasterInfo>(school, "InitMaster", master[0]);
            Need(kinds.Any(kind => kind.ID == master[1]), school, $"InitMaster: building {master[1]} does not stand at the start");
            NeedState(school, "InitMaster", AIGroup.Masters, master[3]);
        }
        Need(school.InitStudent.Length % 4 == 0, school, "InitStudent: groups of four");
        foreach (int[] student in school.InitStudent.Chunk(4).Where(group => group.Length == 4))
        {
            NeedRow<StudentInfo>(school, "InitStudent", student[0]);
            Need(kinds.Any(kind => kind.ID == student[1]), school,
                $"InitStudent: building {student[1]} does not stand at the start");
            Need(student[2] is 0 or 2, school, $"InitStudent: seat {student[2]} is neither 0, in the queue, nor 2, inside");
        }
    }

    /// <summary>A building at [kind, x, y, rotation] stands on the school's ground.</summary>
    void Placed(IRow row, string field, BigInteger[] building)
    {
        NeedRow<BuildingsInfo>(row, field, building[0]);
        Need(building[3] >= 1 && building[3] <= 4, row, $"{field}: rotation {building[3]} is not 1 to 4");
        var areas = data.MapInfoTable.FindBySceneID(row is MapInfo plot ? plot.SceneID : row.ID);
        if (areas.FirstOrDefault(area => area.BoxType == BoxType.Grid)?.BoxArray is not [_, _, var width, var depth, ..]) return;
        bool inside = building[1] >= 0 && building[1] < width && building[2] >= 0 && building[2] < depth;
        Need(inside, row, $"{field}: {building[1]}, {building[2]} is outside the ground");
    }

    void Ground(SceneInfo school)
    {
        var areas = data.MapInfoTable.FindBySceneID(school.ID).OrderBy(area => area.BoxID).ToArray();
        if (areas.FirstOrDefault() is not { BoxType: BoxType.Grid, BoxArray: [0, 0, var width, var depth, 0, 0] } grid)
        {
            Wrong(school, "its first MapInfo row (by BoxID) is not a Grid with BoxArray 0, 0, width, depth, 0, 0");
            return;
        }
        Need(width % 4 == 0 && depth % 4 == 0, grid, "BoxArray: buildings move in steps of four cells, so the ground ends on one");
        Need(school.MinSeparation > 0 && width % school.MinSeparation == 0 && depth % school.MinSeparation == 0, school,
            "MinSeparation: it does not divide the ground");
        (string, int[])[] points =
            [("CameraPos", school.CameraPos), ("SpawnPoints", school.SpawnPoints), ("ExitPoints", school.ExitPoints)];
        foreach (var (field, point) in points) Need(IsIn(grid, point), school, $"{field}: x, z on the ground");
        NeedUnique(areas, "BoxID", area => area.BoxID);
        Need(areas.Any(area => area.BoxType == BoxType.Waiting), school, "it has no MapInfo area for Waiting");
        foreach (var area in areas.Skip(1))
        {
            Need(area.BoxType != BoxType.Grid, area, "BoxType: a second Grid");
            bool inside = area.BoxArray is [>= 0 and var x, >= 0 and var y, > 0 and var w, > 0 and var d]
                && x + w <= width && y + d <= depth;
            Need(inside, area, "BoxArray: no area of the ground");
            foreach (var building in Entries(area, "BuildByUnlock", area.BuildByUnlock, 5, 5)) Placed(area,
                "BuildByUnlock", building);
        }
        Standing(school, areas);
        var plots = areas.Where(area => area.BlockUnlock.Length > 0).ToArray();
        NeedSteps(plots, "LevelRequire", 2, plot => plot.LevelRequire);
        foreach (var (plot, next) in plots.Zip(plots.Skip(1)))
            Need(next.UnlockPrice >= plot.UnlockPrice, next, "UnlockPrice: it costs less than the land before it");
        foreach (var plot in plots)
        {
            Need(plot.BoxType == BoxType.Land, plot, "BlockUnlock: only Land is for sale");
            Need(IsIn(plot, plot.BlockUnlock), plot, "BlockUnlock: x, z on the land");
        }
    }

    /// <summary>What stands at the start or comes with land has ground for itself: open by then, and no street.</summary>
    void Standing(SceneInfo school, MapInfo[] areas)
    {
        var taken = new List<(int[] Box, int Land, string What)>();
        foreach (var area in areas)
            if (area.BoxType is BoxType.Closed or BoxType.Land or BoxType.Shared && area.BoxArray.Length >= 4)
                taken.Add((area.BoxArray, area.BoxType == BoxType.Land ? area.LevelRequire : int.MaxValue, $"area {area.BoxID}"));
        Stand(school, "InitBuildings", school.InitBuildings, 4, 1);
        foreach (var area in areas) Stand(area, "BuildByUnlock", area.BuildByUnlock, 5, area.LevelRequire);

        void Stand(IRow row, string field, string buildings, int length, int land)
        {
            foreach (string entry in buildings.Split(';', StringSplitOptions.RemoveEmptyEntries))
            {
                if (Numbers(entry) is not { } place || place.Length != length) continue;
                if (data.BuildingsInfoTable.FindByID(place[0]) is not { } kind) continue;
                bool isTurned = place[3] % 2 == 0;
                int[] box = [place[1], place[2], isTurned ? kind.TileZ : kind.TileX, isTurned ? kind.TileX : kind.TileZ];
                foreach (var other in taken.Where(other => other.Land > land && Meet(box, other.Box)))
                    Wrong(row, $"{field}: {kind.Name} at {place[1]}, {place[2]} stands on {other.What}");
                taken.Add((box, int.MaxValue, $"{kind.Name} at {place[1]}, {place[2]}"));
            }
        }
    }

    static bool Meet(int[] a, int[] b) => a[0] < b[0] + b[2] && b[0] < a[0] + a[2] && a[1] < b[1] + b[3] && b[1] < a[1] + a[3];

    static bool IsIn(MapInfo area, int[] point) =>
        area.BoxArray is [var x, var z, var width, var depth, ..] && point is [var px, var pz]
        && px >= x && px < x + width && pz >= z && pz < z + depth;

    void HonorLevels(SceneInfo school)
    {
        var levels = data.HonorInfoTable.All.Where(level => level.Scenes == school.ID).OrderBy(level => level.HonorLevel).ToArray();
        NeedSteps(levels, "HonorLevel", 1, level => level.HonorLevel);
        Need(levels.Length == settings.LevelLine, school,
            $"it has {levels.Length} HonorInfo levels, but LevelLine is {settings.LevelLine}");
        foreach (var level in levels)
        {
            Need(level.HonorLevel == 1 || level.NeedHonor > 0, level, "NeedHonor: the level would never stop rising");
            Need(level.StudentLimit > 0, level, "StudentLimit: nobody would come");
            Need(level.addition.Keys.SequenceEqual([10105]), level, "addition: nothing reads another one than 10105, which each level has");
        }
    }
}
