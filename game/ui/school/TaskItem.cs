using Engine;
using Game.Framework;

namespace Game.UI;

/// <summary>Something to do, of the day or of the school's story.</summary>
public sealed class TaskItem : TaskRow
{
    /// <summary>The yard is where things are done.</summary>
    protected override void OnGetBtnClick() => UIMgr.Instance.CloseUIPage(UIDefined.TaskView);

    protected override void OnCanGetBtnClick(Node button) => Node.GetAbove<TaskView>()!.Collect(Task, button);
}
