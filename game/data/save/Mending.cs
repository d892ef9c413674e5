using System.Numerics;
using System.Runtime.CompilerServices;
using Google.Protobuf;
using Google.Protobuf.Collections;

namespace Game.Data;

/// <summary>
/// Sets right what no game would have written: a school that does not exist, the year 9999, a level beyond the last. Each value goes
/// to the nearest one that makes sense, and a record goes only when nobody knows what it is about: one slip costs nothing else.
/// </summary>
public sealed class Mending
{
    const int LastYear = 9000;                        // of any calendar, so that there are days to come
    const float Far = 1000;                           // cells: nobody walks there
    const int LongestAmount = 100;                    // bytes: a number with 240 digits
    const int LastId = 2_000_000_000;                 // of a building, so that there are numbers for the next

    readonly MemoryDatabase tables;
    readonly long now;

    /// <summary>What was set right, for the log.</summary>
    public List<string> Found { get; } = [];

    public Mending(UserData progress, MemoryDatabase tables, DateTime now)
    {
        this.tables = tables;
        this.now = now.Ticks;
        var (player, schools) = (progress.ShareData, progress.SceneMap);
        Player(player);
        foreach (var (id, school) in schools.ToArray())
            if (tables.SceneInfoTable.FindByID(id) != null) School(id, school);
            else if (schools.Remove(id)) Found.Add($"there is no school {id}");
        if (schools.Count > 0 && !schools.ContainsKey(player.Scene))
            player.Scene = Set(player.Scene, schools.MaxBy(school => school.Value.LastLoginOutTicks).Key);
    }

    void Player(ShareData player)
    {
        int firstYear = tables.GlobalSetting.GameStartDate.FirstOrDefault();
        player.GameTime = Within(player.GameTime, 0, (LastYear - firstYear) * 365);
        player.TitleId = Within(player.TitleId, 1, tables.TitleInfoTable.Count);
        player.GradleLevel = Within(player.GradleLevel, 0, tables.GradeLevelInfoTable.Count);
        player.SigninTimes = Within(player.SigninTimes, 0, tables.SignInfoTable.Count);
        player.LoginRewardId = Within(player.LoginRewardId, 0, tables.TomorrowInfoTable.Count);
        player.AdReward = Within(player.AdReward, 0, tables.ADInfoTable.Count);

        player.Honor = Owned(player.Honor);
        player.Medal = Owned(player.Medal);
        player.Diamond = Owned(player.Diamond);
        player.Franc = Owned(player.Franc);

        player.SchoolTime = Moment(player.SchoolTime);
        player.FirstLoginTicks = Moment(player.FirstLoginTicks);
        player.LastLoginTicks = Moment(player.LastLoginTicks);
        player.LastLoginOutTicks = Moment(player.LastLoginOutTicks);
        player.LoginRewardTicks = Moment(player.LoginRewardTicks);
        player.LastSignTicks = Moment(player.LastSignTicks);
        player.NextRefreshTimeShop = Moment(player.NextRefreshTimeShop);

        Tasks(player.LevelTaskMap);
        foreach (var (id, building) in player.SpecialBuildInfo.ToArray())
            if (tables.BuildingsInfoTable.FindByID(id) is { } row) Levels(building, row);
            else if (player.SpecialBuildInfo.Remove(id)) Found.Add($"there is no building {id}");
    }

    void School(int id, SceneData school)
    {
        school.Id = Set(school.Id, id);
        school.HonorLv = Within(school.HonorLv, 1, tables.GlobalSetting.LevelLine);
        school.GroudLv = Within(school.GroudLv, 1, tables.MapInfoTable.FindBySceneID(id).Select(area => area.LevelRequire).Append(1).Max());
        school.CoinLv = Within(school.CoinLv, 1, tables.CoinInfoTable.Count);
        school.UntoldCoins = Within(school.UntoldCoins, 0, school.CoinLv - 1);
        school.UserAnnounceLv = Within(school.UserAnnounceLv, 1, tables.AnnounceInfoTable.Count);
        school.RefreshTime = Within(school.RefreshTime, 0, tables.FlushedTable.Count);

        school.Coin = Owned(school.Coin);
        school.GetMoneySpeed = Owned(school.GetMoneySpeed);
        school.GetHonorSpeed = Owned(school.GetHonorSpeed);
        school.GetMedalSpeed = Owned(school.GetMedalSpeed);
        if (!(school.GetStudentSpeed is >= 0 and < 1_000_000)) school.GetStudentSpeed = Set(school.GetStudentSpeed, 0);

        school.LastLoginTicks = Moment(school.LastLoginTicks);
        school.LastLoginOutTicks = Moment(school.LastLoginOutTicks);
        school.LastGetLoginOutRewardTicks = Moment(school.LastGetLoginOutRewardTicks);

        foreach (var (currency, amount) in school.Yard.ToArray()) school.Yard[currency] = Owned(amount, "what lies in the yard,");

        Buildings(id, school.BuildList);
        foreach (var person in school.People) Person(person);
        Keep(school.RoleLocalList, master => tables.MasterInfoTable.FindByID((int)master.TableId) != null);
        Keep(school.MessageInfos, message => tables.HappenInfoTable.FindByID(message.Id) != null);
        Tasks(school.DailyTaskMap);
        Tasks(school.MainTaskMap);
        Tasks(school.AchievementTaskMap);
        Tasks(school.MilepostTaskMap);
    }

    void Tasks(RepeatedField<TaskMapData> tasks) => Keep(tasks, task => tables.MissionInfoTable.FindByID(task.Id) != null);

    void Buildings(int school, RepeatedField<BuildingData> buildings)
    {
        int[] ground = tables.MapInfoTable.FindBySceneID(school).FirstOrDefault(area => area.BoxType == BoxType.Grid)?.BoxArray ?? [];
        var ids = new HashSet<int>();
        foreach (var building in buildings)
        {
            // What a newer game has built stays in the save, and its place empty.
            if (tables.BuildingsInfoTable.FindByBuildingType((BuildingType)building.BuildType) is not { } row) continue;
            building.Id = Within(building.Id, 1, LastId);
            while (!ids.Add(building.Id)) building.Id = Set(building.Id, ids.Max() + 1);
            building.Rotate = Within(building.Rotate, 1, 4);
            building.Pos = Set(building.Pos, building.Pos ?? new());
            if (ground is [_, _, var width, var depth, ..])
            {
                bool isTurned = building.Rotate % 2 == 0;
                building.Pos.X = Within((int)building.Pos.X, 0, width - (isTurned ? row.TileZ : row.TileX));
                building.Pos.Y = Within((int)building.Pos.Y, 0, depth - (isTurned ? row.TileX : row.TileZ));
            }
            Levels(building, row);
        }
    }

    void Levels(BuildingData building, BuildingsInfo row)
    {
        var levels = tables.BuildUpgradeInfoTable.All.Where(level => level.BuildID == row.ID).ToArray();
        if (levels.Length == 0) return;
        building.Lv = Within(building.Lv, 1, levels.Max(level => level.Level));
        building.StarLv = Within(building.StarLv, 0, levels.Max(level => level.StarLevel));
        building.InvestLv = Within(building.InvestLv, 0, levels.Max(level => level.Invest));
        if (building.PrefabStr != "" && !levels.Any(level => level.FurnitureLevels == building.PrefabStr))
            building.PrefabStr = Set(building.PrefabStr, "");
    }

    void Person(PersonData person)
    {
        person.Hp = Within(person.Hp, 0, int.MaxValue);
        person.Exams = Within(person.Exams, 0, int.MaxValue);
        person.Seat = Within(person.Seat, 0, 3);
        if (person.At is { } at && !(Math.Abs(at.X) + Math.Abs(at.Y) < Far)) person.At = Set(at, new());
    }

    // ---- the ways of setting right ----

    T Set<T>(T wrong, T right, [CallerArgumentExpression(nameof(wrong))] string name = "")
    {
        if (!Equals(wrong, right)) Found.Add($"{name} {wrong} is {right} now");
        return right;
    }

    int Within(int value, int least, int most, [CallerArgumentExpression(nameof(value))] string name = "") =>
        Set(value, Math.Clamp(value, least, Math.Max(least, most)), name);

    /// <summary>Nobody owes anything, or has so much that reckoning with it would take minutes.</summary>
    ByteString Owned(ByteString amount, [CallerArgumentExpression(nameof(amount))] string name = "")
    {
        if (amount.Length > LongestAmount)
        {
            Found.Add($"{name} is a number of {amount.Length} bytes, and has {LongestAmount} now");
            return BigInteger.Pow(256, LongestAmount - 1).ToByteString();
        }
        if (amount.ToBigInteger().Sign >= 0) return amount;
        Found.Add($"{name} {amount.ToBigInteger()} is 0 now");
        return ByteString.Empty;
    }

    /// <summary>
    /// One that the calendar knows. Whether it is still to come is no matter: the computer's clock may be years back, and whoever reads the
    /// stamp reckons with that.
    /// </summary>
    long Moment(long ticks, [CallerArgumentExpression(nameof(ticks))] string name = "") =>
        ticks < 0 || ticks > new DateTime(LastYear, 1, 1).Ticks ? Set(ticks, now, name) : ticks;

    void Keep<T>(RepeatedField<T> records, Predicate<T> isKnown)
    {
        for (int i = records.Count - 1; i >= 0; i--)
        {
            if (isKnown(records[i])) continue;
            Found.Add($"nobody knows {records[i]}");
            records.RemoveAt(i);
        }
    }
}
