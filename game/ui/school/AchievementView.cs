using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>What hangs on the wall, and what will. What can be collected comes first, what hangs there last.</summary>
public sealed class AchievementView : ViewBase
{
    [Bind] readonly LongList itemParent = null!;

    protected override void OnEnable()
    {
        TaskMgr.Instance.OnTaskEventRefresh += Refresh;
        TaskMgr.Instance.OnTaskFinish += Refresh;
    }

    protected override void OnDisable()
    {
        TaskMgr.Instance.OnTaskEventRefresh -= Refresh;
        TaskMgr.Instance.OnTaskFinish -= Refresh;
    }

    public override void Init() => Refresh();

    void Refresh()
    {
        TaskMapData[] tasks =
        [
            .. UserInfo.Instance.SceneData.AchievementTaskMap.OrderBy(task => task.IsGetReward ? 2 : TaskMgr.IsReached(task) ? 0 : 1).ThenBy(task => task.Id),
        ];
        itemParent.Show(tasks, (row, task) => row.Get<AchievementItem>()!.Init(task));
    }
}
