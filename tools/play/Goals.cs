using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.World;

namespace Play;

/// <summary>
/// The tasks of the story and the goals of the next title, as far as they ask for the state of the school. They pay and raise the title as
/// soon as they are reached, as if somebody tapped at once.
/// </summary>
sealed class Goals(Chronicle chronicle)
{
    readonly HashSet<int> done = [];

    static UserInfo User => UserInfo.Instance;
    static MemoryDatabase DB => TableManager.Instance.DB;

    /// <summary>What the next title asks for.</summary>
    static IEnumerable<MissionInfo> Milestones =>
        (DB.TitleInfoTable.FindByID(User.TitleId)?.Quests ?? []).Select(id => DB.MissionInfoTable.FindByID(id)!);

    /// <summary>The tasks that the player sees.</summary>
    IEnumerable<MissionInfo> Tasks => DB.MissionInfoTable.All.Where(task => task.QuestType == TaskType.MainTask &&
        task.Scene <= User.ShareData.Scene && !done.Contains(task.ID) && task.FrontQuest.All(done.Contains));

    public IEnumerable<MissionInfo> Open => Milestones.Concat(Tasks).Where(goal => !IsReached(goal));

    /// <summary>A school that could be opened now.</summary>
    public static SceneInfo? NextSchool => DB.SceneInfoTable.All.FirstOrDefault(school =>
        !User.UserData.SceneMap.ContainsKey(school.ID) && DB.MissionInfoTable.FindByID(school.LevelUnlock) is { } task && IsReached(task) &&
        User.Coin >= school.FirstRunMoney && User.Medal >= school.FirstRunMedal);

    public void Claim()
    {
        foreach (var goal in Milestones.Where(IsReached)) chronicle.First($"  {goal.QuestName}");
        foreach (var task in Tasks.Where(IsReached).ToArray())
        {
            done.Add(task.ID);
            string[] gifts = task.QuestReward.Split(',');
            for (int i = 0; i + 1 < gifts.Length; i += 2) Give((GiftCurrency)int.Parse(gifts[i]), BigInteger.Parse(gifts[i + 1]));
        }
        while (DB.TitleInfoTable.FindByID(User.TitleId + 1) != null && Milestones.All(IsReached))
            Income.Instance.UseTitleAttribute(++User.TitleId);
    }

    static void Give(GiftCurrency currency, BigInteger amount)
    {
        if (currency == GiftCurrency.Coin) User.Coin += amount;
        else if (currency == GiftCurrency.Honor) User.Honor += amount;
        else if (currency == GiftCurrency.Medal) User.Medal += amount;
    }

    static bool IsReached(MissionInfo task) => Count(task) >= task.Params;

    static BigInteger Count(MissionInfo task)
    {
        int of = task.RelatedID.FirstOrDefault();
        var (buildings, masters) = (BuildingMgr.Instance, AbilityMasterMgr.Instance.AmList);
        return task.CounterType switch
        {
            TaskCounter.HonorLevel => User.HonorLv,
            TaskCounter.MastersOfRarity => masters.Count(master => master.GetRare() >= of),
            TaskCounter.HighestLevelOf => buildings.GetBuildingsByID(of).Select(building => building.BuildingLv).DefaultIfEmpty().Max(),
            TaskCounter.RecruitmentLevel => User.SceneData.UserAnnounceLv,
            TaskCounter.Masters => masters.Count,
            TaskCounter.BuildingsOf => buildings.GetBuildingsByID(of).Count,
            TaskCounter.LandLevel => User.GroundLv,
            TaskCounter.TitleGoals => User.TitleId > of ? task.Params : 0,
            TaskCounter.Stars => User.UserData.SceneMap.Values.Sum(school => school.BuildList.Sum(building => building.StarLv)),
            TaskCounter.Buildings => buildings.All.Count,
            TaskCounter.BuildingsOfFunction => buildings.GetBuildingsByFuncType((FunctionType)of).Count,
            TaskCounter.Graduates => User.FinishRoleNumber,
            _ => task.Params,                         // counts what anybody does who plays
        };
    }
}
