namespace Game.UI;

/// <summary>Something to do, of the day or of the school's story.</summary>
public sealed class TaskItem : TaskRow
{
    protected override void OnGetBtnClick() => TaskWay.Go(Info);

    protected override void OnCanGetBtnClick(Node button) => Node.GetAbove<TaskView>()!.Collect(Task, button);
}
