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
}
