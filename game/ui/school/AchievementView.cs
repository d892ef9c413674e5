using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>
/// What hangs on the wall, and what will. What can be collected comes first, then what is nearest to it, and last what hangs there. While
/// somebody reads, nothing changes its place until something is collected.
/// </summary>
public sealed class AchievementView : ViewBase
{
    [Bind] readonly LongList itemParent = null!;
    [Bind] readonly DBtn allBtn = null!;

    TaskMapData[] tasks = [];

    protected override void OnWake() => allBtn.Add(() => TaskPay.CollectAll(User.SceneData.AchievementTaskMap, allBtn.Node));

    protected override void OnEnable()
    {
        TaskMgr.Instance.OnTaskEventRefresh += Refresh;
        TaskMgr.Instance.OnTaskFinish += Sort;
    }

    protected override void OnDisable()
    {
        TaskMgr.Instance.OnTaskEventRefresh -= Refresh;
        TaskMgr.Instance.OnTaskFinish -= Sort;
    }

    /// <summary>What waits to be collected lies at the top.</summary>
    public override void Init()
    {
        itemParent.Node.Get<Scroll>()!.Offset = 0;
        Sort();
    }

    void Sort()
    {
        tasks = [.. User.SceneData.AchievementTaskMap.OrderBy(task => task.IsGetReward).ThenByDescending(MissionInfoExtension.PartDone)];
        Refresh();
    }

    void Refresh()
    {
        allBtn.Node.Active = tasks.Count(TaskMgr.IsReady) > 1;
        itemParent.Show(tasks, (row, task) => row.Get<AchievementItem>()!.Init(task));
    }
}
