using Game.Economy;

namespace Game.Systems;

// What the player gets for it. A record is paid before the purse is filled, and both are written together: nobody is paid twice, and nothing
// is lost when the game closes.
public sealed partial class TaskMgr
{
    const string NotYet = "Quest_2";

    /// <summary>The player collects what a task brings.</summary>
    public Refusal? FinishTask(TaskMapData task)
    {
        if (!IsReady(task)) return new(NotYet);
        Pay(task);
        return null;
    }

    /// <summary>All goals of the title are reached, and another lantern may be lit.</summary>
    public bool MayLight => DB.TitleInfoTable.FindByID(User.TitleId + 1) != null &&
        DB.TitleInfoTable.FindByID(User.TitleId) is { Quests: [_, ..] goals } && Array.TrueForAll(goals, CheckTaskState);

    /// <summary>The next lantern over the gate. All goals of the title must be reached; the task that tells of it is paid along.</summary>
    public Refusal? TitleLvUp()
    {
        if (!MayLight) return new("Popup_TitleUpgradeFail");
        if (GetMainTaskByGroup(DB.TitleInfoTable.FindByID(User.TitleId)!.Quests[0]) is { } task) Pay(task);
        User.TitleId++;
        Income.Instance.UseTitleAttribute(User.TitleId);
        RefreshMilepostTask();
        Recount(Records.MainTaskMap);                  // some of the new goals may have been reached long ago
        OnTaskEventRefresh.Tell();
        return null;
    }

    void Pay(TaskMapData task)
    {
        (task.IsGetReward, task.NowCount) = (true, task.MaxCount);
        if (Records.MainTaskMap.Remove(task)) Records.MainTaskFinishIDs.Add(task.Id);
        if (task.IsAdReward) RvReporter.TaskDoubleAd(task.Type, task.Id);
        RvReporter.GetTaskReward(task.Type, task.Id);
        if (DB.MissionInfoTable.FindByID(task.Id) is { } row)
        {
            foreach (var reward in row.Rewards())
                Guard.Call(reward, gift => User.Give((Currency)gift.Id, task.IsAdReward ? 2 * gift.Amount : gift.Amount));
            if (DB.MissionInfoTable.FindByID(row.NextQuest) is { QuestType: TaskType.DailyTask } next && GetTask(next.ID) == null)
            {
                AddForToday(next);
                Recount(Records.DailyTaskMap);
            }
        }
        if (task.Type == TaskType.DailyTask) GameEventMgr.Instance.CallGameEvent(GameEventEnum.DailyTaskDone, 1);
        OnTaskFinish.Tell();
    }
}
