using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>Gifts for coming back, and for watching.</summary>
public sealed class ActivityView : ViewBase
{
    static readonly string[] slots = ["slot-common", "slot-rare", "slot-legend"];          // by how great a gift is

    [Bind("TagContainer")] readonly TagContainer container = null!;
    [Bind] readonly Node activityPanel = null!, adPanel = null!, signInItem = null!, rewardItem = null!, allSeen = null!;
    [Bind] readonly SignInItem lastDay = null!;
    [Bind] readonly DText timeText = null!, activityDes = null!, adNumber = null!;
    [Bind] readonly Scroll scrollRect = null!;
    [Bind] readonly Bar slider = null!;
    [Bind] readonly DBtn adBtn = null!;

    bool hadGift;

    protected override void OnWake()
    {
        container.OnIndexChanged = tab =>
        {
            (activityPanel.Active, adPanel.Active) = (tab == 0, tab == 1);
            if (tab == 0) RefreshActivityView();
            else RefreshAdInfoView();
        };
        adBtn.Add(() =>
        {
            if (ActivityMgr.NextAdReward is { } step) Beds.Take(step.Reward(), ActivityMgr.Instance.GetAdReward, RefreshAdInfoView);
        });
    }

    protected override void OnEnable() => EachSecond(Look);

    /// <summary>Midnight may bring the next gift while somebody waits for it.</summary>
    void Look()
    {
        if (activityPanel.Active && ActivityMgr.HasGift != hadGift) RefreshActivityView();
    }

    public override void Init()
    {
        container.Init(0);
        RefreshActivityView();                        // another day may have come since
    }

    void RefreshActivityView()
    {
        timeText.Words = $"{TimeHelper.Day(new(ActivityMgr.startTick))} – {TimeHelper.Day(new(ActivityMgr.endTick))}";
        SignInfo[] days = [.. ActivityMgr.Signs];
        hadGift = ActivityMgr.HasGift;
        bool isOver = ActivityMgr.IsTaken(DB.SignInfoTable.All[^1]);
        activityDes.Words = isOver ? Texts.Get("Gifts_Taken") : ActivityMgr.IsTaken(days[^1]) ? Texts.Get("Gifts_Next") : days[0].Activities;
        timeText.Node.Parent!.Active = !isOver;
        signInItem.Fill(days[..^1], (cell, day) => cell.Get<SignInItem>()!.Init(day));
        lastDay.Init(days[^1]);
    }

    void RefreshAdInfoView()
    {
        ADInfo[] steps = [.. DB.ADInfoTable.All];
        rewardItem.Fill(steps, ShowStep);
        (slider.Maximum, slider.Value) = (steps.Length, Way(steps, User.AdCount));
        var next = ActivityMgr.NextAdReward;
        bool isReached = next != null && User.AdCount >= next.ADQuantity;
        int needed = (next ?? steps[^1]).ADQuantity;
        adNumber.Words = $"{Math.Min(User.AdCount, needed)}/{needed}";
        (adBtn.Node.Active, allSeen.Active) = (next != null, next == null);
        adBtn.IsInteractable = isReached;
        adBtn.Paint(isReached);
        scrollRect.BringIntoView(rewardItem.Parent!.Children[rewardItem.Index + (next ?? steps[^1]).ID]);
    }

    static void ShowStep(Node cell, ADInfo step)
    {
        var (icon, name) = step.Reward().Look();
        (cell.FindDeep<Image>("icon").Sprite, cell.FindDeep<Text>("name").Words) = (icon, name);
        cell.FindDeep<Text>("number").Words = $"{step.ADQuantity}";
        cell.FindDeep<Image>("slot").Sprite = slots[step.Background - 1];
        bool isTaken = step.ID <= User.AdReward;
        cell.FindDeep("taken")!.Active = cell.FindDeep<DImage>("icon").IsGrey = isTaken;
        cell.FindDeep("ready")!.Active = !isTaken && step.ADQuantity <= User.AdCount;
    }

    /// <summary>How many parts of the way are done, though some take longer than others.</summary>
    static float Way(ADInfo[] steps, int seen)
    {
        int done = steps.Count(step => step.ADQuantity <= seen);
        if (done == steps.Length) return done;
        int before = done == 0 ? 0 : steps[done - 1].ADQuantity;
        return done + (seen - before) / (float)(steps[done].ADQuantity - before);
    }
}
