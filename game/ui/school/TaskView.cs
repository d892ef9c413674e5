using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>What there is to do: the story of the school, and the errands of the day. They count on while one looks.</summary>
public sealed class TaskView : ViewBase
{
    const int Daily = 1;                              // the second tab

    [Bind] readonly Node obj = null!, nullTxt = null!;
    [Bind] readonly TagContainer TagContainer = null!;
    [Bind] readonly DBtn allBtn = null!;

    TaskMapData[] itemList = [];

    IEnumerable<TaskMapData> Tasks => TagContainer.SelectGroup == Daily ? User.SceneData.DailyTaskMap : TaskMgr.Instance.MainTask;

    protected override void OnWake()
    {
        TagContainer.OnIndexChanged = _ => Refresh();
        allBtn.Add(() =>
        {
            TaskPay.CollectAll(Tasks, allBtn.Node);
            Refresh();
        });
    }

    protected override void OnEnable()
    {
        TaskMgr.Instance.OnTaskEventRefresh += Show;
        TaskMgr.Instance.OnDailyTaskRefresh += Refresh;
    }

    protected override void OnDisable()
    {
        TaskMgr.Instance.OnTaskEventRefresh -= Show;
        TaskMgr.Instance.OnDailyTaskRefresh -= Refresh;
    }

    public override void Init()
    {
        TagContainer.Init(Daily);
        Refresh();
    }

    /// <summary>What follows a task takes its place, else a stamp says that it is done.</summary>
    internal void Collect(TaskMapData task, Node from)
    {
        if (!TaskPay.Collect(task, from)) return;
        if (Tasks.FirstOrDefault(next => !itemList.Contains(next)) is { } next) itemList[Array.IndexOf(itemList, task)] = next;
        else UIMgr.Instance.ShowText("Achievement_Task");
        Show();
    }

    /// <summary>What can be collected comes first; what is done, and what must wait, goes to the end.</summary>
    void Refresh()
    {
        itemList = [.. Tasks.OrderBy(task => task.IsGetReward).ThenByDescending(TaskMgr.IsReached).ThenBy(TaskWay.IsFarOff)];
        Show();
    }

    void Show()
    {
        nullTxt.Active = itemList.Length == 0;
        allBtn.Node.Active = itemList.Count(TaskMgr.IsReady) > 1;
        obj.Fill(itemList, (row, task) => row.Get<TaskItem>()!.Init(task));
    }
}
