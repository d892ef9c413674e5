using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>The open steps of the school's story. They count on while one looks.</summary>
public sealed class MainTaskView : ViewBase
{
    [Bind] readonly DText title = null!, nullTxt = null!;
    [Bind] readonly Node taskItemInfo = null!;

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

    public override void Init()
    {
        title.Words = Texts.Get("Quest_1", SceneMgr.Instance.Row.Name);
        Refresh();
    }

    void Refresh()
    {
        TaskMapData[] tasks = [.. TaskMgr.Instance.MainTask.OrderBy(TaskWay.IsFarOff)];
        nullTxt.Node.Active = tasks.Length == 0;
        taskItemInfo.Fill(tasks, (row, task) => row.Get<MainTaskItem>()!.Init(task));
    }
}
