using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>A step of the school's story, and what it brings.</summary>
public sealed class MainTaskItem : Component
{
    [Bind] readonly DText taskName = null!, taskDes = null!, reward1 = null!, reward2 = null!;
    [Bind] readonly DImage Icon = null!;
    [Bind] readonly DBtn goBtn = null!, cancelBtn = null!;
    [Bind] readonly Bar taskBar = null!;

    TaskMapData task = null!;

    protected override void OnWake()
    {
        goBtn.Add(OnGetBtnClick);
        cancelBtn.Add(GoThere);
    }

    public void Init(TaskMapData data)
    {
        task = data;
        if (DB.MissionInfoTable.FindByID(task.Id) is not { } row) return;
        taskName.Words = row.NameInWords();
        taskDes.Words = row.ContentInWords();
        Icon.Sprite = row.ICON;
        taskBar.Value = task.PartDone();
        taskBar.Node.GetBelow<DText>()!.Words = task.CountInWords();
        string[] rewards = [.. row.Rewards().Select(reward => ((Currency)reward.Id).InWords(reward.Amount, "+"))];
        (reward1.Words, reward2.Words) = (rewards.ElementAtOrDefault(0) ?? "", rewards.ElementAtOrDefault(1) ?? "");
        (goBtn.Node.Active, cancelBtn.Node.Active) = (TaskMgr.IsReached(task), !TaskMgr.IsReached(task));
    }

    void OnGetBtnClick() => TaskPay.Collect(task, goBtn.Node);
    void GoThere() => TaskWay.Go(DB.MissionInfoTable.FindByID(task.Id)!);
}
