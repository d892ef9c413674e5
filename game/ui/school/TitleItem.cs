using Engine;
using Game.Data;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>One goal on the way to the next title.</summary>
public sealed class TitleItem : Component
{
    [Bind] readonly DText des = null!, progress = null!;
    [Bind] readonly DImage arrow = null!;

    public void Init(TaskMapData goal)
    {
        if (DB.MissionInfoTable.FindByID(goal.Id) is not { } row) return;
        des.Words = row.NameInWords();
        progress.Words = $"{goal.NowCount.ToBigInteger()}/{goal.MaxCount.ToBigInteger()}";
        arrow.Node.Active = TaskMgr.IsReached(goal);
        progress.Node.Active = !arrow.Node.Active;
    }
}
