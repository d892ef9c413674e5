using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>The next step of the school's story. A tap collects what it brings, or shows all that is to be done.</summary>
sealed class TaskStrip : Component
{
    [Bind] readonly DBtn taskBtn = null!;
    [Bind] readonly Node titlePoint = null!, taskInfoPoint = null!;
    [Bind] readonly DText mainTeskText = null!;
    [Bind] readonly Bar mainTaskSlider = null!;

    TaskMapData? task;

    static TaskMgr Tasks => TaskMgr.Instance;

    protected override void OnWake()
    {
        taskBtn.Add(OnMainTaskBtnClick);
        Tasks.OnTaskEventRefresh += RefreshTask;
        Tasks.OnTaskFinish += RefreshTask;
        RefreshTask();
    }

    /// <summary>One that is reached goes first, as it calls to be collected; then one for which something can be done.</summary>
    void RefreshTask()
    {
        var open = Tasks.MainTask.ToArray();
        task = Array.Find(open, TaskMgr.IsReached) ?? Array.Find(open, task => !TaskWay.IsFarOff(task)) ?? open.FirstOrDefault();
        bool isReached = task != null && TaskMgr.IsReached(task);
        titlePoint.Scale = isReached ? Vector3.One : Vector3.Zero;
        (taskInfoPoint.Active, mainTaskSlider.Node.Active) = (isReached, task != null && !isReached);
        if (task == null)
        {
            mainTeskText.Words = Texts.Get("Quest_Completed");
            return;
        }
        mainTeskText.Words = $"{DB.MissionInfoTable.FindByID(task.Id)!.NameInWords()}  {task.CountInWords()}";
        mainTaskSlider.Value = task.PartDone();
    }

    void OnMainTaskBtnClick()
    {
        if (task != null && TaskMgr.IsReached(task)) TaskPay.Collect(task, taskBtn.Node);
        else UIMgr.Instance.OpenUIPage(UIDefined.MainTaskView);
    }
}
