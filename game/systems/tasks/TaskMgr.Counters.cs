using Game.Economy;
using Game.World;
using Google.Protobuf.Collections;

namespace Game.Systems;

// What tasks count. Some add up what happens; the others look how things stand, and so may fall back until they are paid.
public sealed partial class TaskMgr
{
    static readonly int[] times = [4, 5, 8, 10, 13, 14, 15, 20, 21, 27, 33];      // counters that are all TaskCounter.Times

    static BuildingMgr Buildings => BuildingMgr.Instance;
    static IReadOnlyList<Characters.AbilityMaster> Masters => AbilityMasterMgr.Instance.AmList;

    /// <summary>Something happened in the school.</summary>
    void OnEventRefresh(BigInteger changeNum, GameEventEnum eventEnum, int parms)
    {
        bool isNews = false;
        foreach (var tasks in lists)
            foreach (var task in tasks)
                if (task.CallEvent == eventEnum) isNews |= RefreshTask(task, changeNum, parms);
        if (isNews) OnTaskEventRefresh.Tell();
    }

    /// <summary>Counts for a task and those that it belongs to. True when a count has changed.</summary>
    bool RefreshTask(TaskMapData task, BigInteger changeNum, int parms)
    {
        if (DB.MissionInfoTable.FindByID(task.Id) is not { } row) return false;
        bool isNews = Count(task, row, changeNum, parms);
        foreach (int id in row.GroupID)
            if (GetTask(id) is { } linked) isNews |= RefreshTask(linked, 0, 0);
        return isNews;
    }

    /// <summary>Looks how things stand. What counts happenings has nothing to see.</summary>
    static void Recount(RepeatedField<TaskMapData> tasks)
    {
        foreach (var task in tasks)
            if (DB.MissionInfoTable.FindByID(task.Id) is { ParamsType: TaskStart.Present } row) Instance.Count(task, row, 0, 0);
    }

    bool Count(TaskMapData task, MissionInfo row, BigInteger changeNum, int parms)
    {
        if (task.IsGetReward || row.ParamsType == TaskStart.OnShow && !MainTask.Contains(task)) return false;
        var before = task.NowCount.ToBigInteger();
        var now = BigInteger.Min(Count(row, before, changeNum, parms), row.Params);
        if (now == before) return false;
        task.NowCount = now.ToByteString();
        return true;
    }

    BigInteger Count(MissionInfo row, BigInteger before, BigInteger changeNum, int parms)
    {
        int of = row.RelatedID.FirstOrDefault(), least = row.RelatedID.ElementAtOrDefault(1);
        if (times.Contains((int)row.CounterType)) return before + 1;
        switch (row.CounterType)
        {
            // ---- what happens ----
            case TaskCounter.Once: return row.Params;
            case TaskCounter.TimesOf or TaskCounter.TimesOfKind or TaskCounter.TimesUsed or TaskCounter.TimesTouched:
                return row.RelatedID.Contains(parms) ? before + 1 : before;
            case TaskCounter.Amount or TaskCounter.AmountOfHonor or TaskCounter.AmountOfMedals:
                return before + BigInteger.Max(changeNum, 0);
            case TaskCounter.CoinsSpent: return before + InUnit(of, BigInteger.Max(-changeNum, 0));
            case TaskCounter.CoinsEarned: return before + InUnit(of, BigInteger.Max(changeNum, 0));
            case TaskCounter.Rank:                    // a league further up will do
                return (User.ShareData.GradleLevel, User.ShareData.GradleIndex).CompareTo((of, least)) >= 0 ? row.Params : before;

            // ---- how things stand ----
            case TaskCounter.LoginsInRow: return User.ShareData.LoopLoginTimes;
            case TaskCounter.Logins: return User.ShareData.LoginTimes;
            case TaskCounter.HonorLevel: return User.HonorLv;
            case TaskCounter.Masters: return Masters.Count;
            case TaskCounter.MastersOfRarity: return Masters.Count(master => master.GetRare() >= of);
            case TaskCounter.MastersFromStudents: return Masters.Count(master => master.RoleInfo.TchType == TeacherType.StudentToMaster);
            case TaskCounter.Bonds: return FetterMgr.Instance.Complete.Count();
            case TaskCounter.Students: return User.RoleNumber;
            case TaskCounter.Graduates: return User.FinishRoleNumber;
            case TaskCounter.Enrolled: return User.ShareData.TotalGoSchoolStudentNum;
            case TaskCounter.RecruitmentLevel: return Records.UserAnnounceLv;
            case TaskCounter.LandLevel: return User.GroundLv;
            case TaskCounter.LandBuiltUpon: return Buildings.All.Sum(building => building.Record.TileX * building.Record.TileZ / 16);
            case TaskCounter.Buildings: return Buildings.All.Count;
            case TaskCounter.BuildingsOf: return Buildings.GetBuildingsByID(of).Count;
            case TaskCounter.BuildingsOfLevel: return Buildings.GetBuildingsByID(of).Count(building => building.BuildingLv >= least);
            case TaskCounter.BuildingsOfStar: return Buildings.GetBuildingsByID(of).Count(building => building.StarLv >= least);
            case TaskCounter.BuildingsOfFunction: return Buildings.GetBuildingsByFuncType((FunctionType)of).Count;
            case TaskCounter.HighestLevelOf:
                return Buildings.GetBuildingsByID(of).Select(building => building.BuildingLv).DefaultIfEmpty().Max();
            case TaskCounter.Stars: return User.Stars;
            case TaskCounter.Coins: return User.Coin;
            case TaskCounter.CoinsInUnit: return InUnit(of, User.Coin);
            case TaskCounter.MoneySpeed: return User.GetMoneySpeed;
            case TaskCounter.HonorSpeed: return User.EarnedIn(Currency.Honor, 1);
            case TaskCounter.StudentSpeed: return (BigInteger)MathF.Ceiling(User.GetStudentSpeed);
            case TaskCounter.FinishSpeed: return Income.Instance.FinishSpeed / Share;
            case TaskCounter.TitleGoals:              // another school may have reached them
                return User.TitleId > of ? row.Params : (DB.TitleInfoTable.FindByID(of)?.Quests ?? []).Count(CheckTaskState);
            default:
                App.Log.WarnOnce($"Nobody counts {row.CounterType}.");
                return before;
        }
    }

    /// <summary>Whole coins of a kind, and all that the greater ones are worth.</summary>
    static BigInteger InUnit(int level, BigInteger coins) => User.ValueToCoin((CoinType)(level - 1), coins, true);
}
