using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>What a task brings flies from where it was collected to the beam.</summary>
static class TaskPay
{
    public static bool Collect(TaskMapData task, Node from)
    {
        if (!UIMgr.Instance.IsDone(TaskMgr.Instance.FinishTask(task))) return false;
        Gathering.Instance.Pay(from, DB.MissionInfoTable.FindByID(task.Id)!.Rewards());
        return true;
    }

    /// <summary>One tap for all that is done, and for what comes after it and is done as well.</summary>
    public static void CollectAll(IEnumerable<TaskMapData> tasks, Node from)
    {
        var gifts = new List<Reward>();
        while (tasks.FirstOrDefault(TaskMgr.IsReady) is { } task && TaskMgr.Instance.FinishTask(task) == null)
            gifts.AddRange(DB.MissionInfoTable.FindByID(task.Id)!.Rewards());
        Gathering.Instance.Pay(from, gifts);
    }
}
