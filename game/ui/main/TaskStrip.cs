using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>
/// The next step of the school's story. A tap collects what it brings, or shows all that is to be done. When the story has been told, there is
/// still the next lantern.
/// </summary>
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
        var shown = task ?? User.SceneData.MilepostTaskMap.Where(goal => !TaskMgr.IsReached(goal)).MaxBy(goal => goal.PartDone());
        bool isReached = task != null ? TaskMgr.IsReached(task) : Tasks.MayLight;
        titlePoint.Scale = isReached ? Vector3.One : Vector3.Zero;
        taskInfoPoint.Active = isReached;
        mainTaskSlider.Node.Active = shown != null && !isReached;
        mainTaskSlider.Value = shown?.PartDone() ?? 0;
        mainTeskText.Words = shown != null ? $"{DB.MissionInfoTable.FindByID(shown.Id)!.NameInWords()}  {shown.CountInWords()}"
            : Texts.Get(isReached ? "Title_Btn_Upgrade" : "Quest_Completed");
    }

    void OnMainTaskBtnClick()
    {
        if (task != null && TaskMgr.IsReached(task)) TaskPay.Collect(task, taskBtn.Node);
        else if (task == null && User.SceneData.MilepostTaskMap.Count > 0) UIMgr.Instance.OpenUIPage(UIDefined.UserInfoView);
        else UIMgr.Instance.OpenUIPage(UIDefined.MainTaskView);
    }
}
