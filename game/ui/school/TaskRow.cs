using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>A task in a list: how far it is, what it brings, and one button, which leads to it, collects it, or is a stamp.</summary>
public abstract class TaskRow : Component
{
    [Bind] readonly DText name = null!, content = null!, count = null!;
    [Bind] readonly DImage icon = null!;
    [Bind] readonly Bar bar = null!;
    [Bind] readonly DBtn getBtn = null!, canGetBtn = null!, finishBtn = null!;
    [Bind] readonly Node reward = null!;

    protected TaskMapData Task { get; private set; } = null!;
    protected MissionInfo Info { get; private set; } = null!;

    protected override void OnWake()
    {
        getBtn.Add(OnGetBtnClick);
        canGetBtn.Add(() => OnCanGetBtnClick(canGetBtn.Node));
    }

    /// <summary>A task that the tables no longer know leaves the row as it is.</summary>
    public void Init(TaskMapData data)
    {
        if (DB.MissionInfoTable.FindByID(data.Id) is not { } row) return;
        (Task, Info) = (data, row);
        name.Words = row.NameInWords();
        content.Words = row.ContentInWords();
        icon.Sprite = row.ICON;
        bar.Value = data.PartDone();
        count.Words = data.CountInWords();
        reward.Fill([.. row.Rewards()], (cell, gift) =>
        {
            var (coin, amount) = User.GetCoinIcon((Currency)gift.Id, gift.Amount);
            cell.Find<Image>("key").Sprite = coin;
            cell.Find<Text>("value").Words = amount;
        });
        finishBtn.Node.Active = data.IsGetReward;
        canGetBtn.Node.Active = TaskMgr.IsReady(data);
        getBtn.Node.Active = !TaskMgr.IsReached(data) && LeadsSomewhere;
    }

    protected virtual bool LeadsSomewhere => true;
    protected abstract void OnGetBtnClick();
    protected abstract void OnCanGetBtnClick(Node button);
}
