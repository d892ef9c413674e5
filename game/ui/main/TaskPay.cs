using Engine;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>What a task brings flies from where it was collected to the beam.</summary>
static class TaskPay
{
    const int Pieces = 6;

    public static bool Collect(TaskMapData task, Node from)
    {
        if (!UIMgr.Instance.IsDone(TaskMgr.Instance.FinishTask(task))) return false;
        foreach (var reward in TableManager.Instance.DB.MissionInfoTable.FindByID(task.Id)!.Rewards())
            Gathering.Instance.Pay(from, (Currency)reward.Id, reward.Amount, (int)System.Numerics.BigInteger.Min(reward.Amount, Pieces));
        return true;
    }
}
