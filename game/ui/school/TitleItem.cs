using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>One goal on the way to the next title. A tap leads to where one gets on with it.</summary>
public sealed class TitleItem : Component
{
    [Bind] readonly DText des = null!, progress = null!;
    [Bind] readonly DImage arrow = null!;

    MissionInfo info = null!;

    protected override void OnWake() => Node.Get<DBtn>()!.Add(() => TaskWay.Go(info));

    public void Init(TaskMapData goal)
    {
        if (DB.MissionInfoTable.FindByID(goal.Id) is not { } row) return;
        info = row;
        des.Words = row.NameInWords();
        progress.Words = goal.CountInWords();
        bool isReached = TaskMgr.IsReached(goal);
        arrow.Sprite = isReached ? "check" : "chevron-right";
        (progress.Node.Active, Node.Get<Button>()!.IsInteractable) = (!isReached, !isReached);
    }
}
