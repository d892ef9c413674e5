using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>
/// Shows what the player has been given.
/// </summary>
public sealed class RewardView : ViewBase<IReadOnlyList<Reward>>
{
    const byte OverYard = 208, OverPage = 238;        // or the page's words would shine through

    [Bind] readonly DText viewTitle = null!, titleName = null!, titleGift = null!;
    [Bind("closeBtn/label")] readonly DText button = null!;
    [Bind] readonly Node titleRoot = null!, itemType1 = null!, itemType2 = null!, itemType3 = null!;
    [Bind] readonly Box gifts = null!;
    [Bind("closeMask")] readonly Shade shade = null!;

    public override void Init(IReadOnlyList<Reward> rewards)
    {
        var title = DB.TitleInfoTable.FindByID(rewards.FirstOrDefault(gift => gift.Kind == RewardKind.Title).Id);
        var (masters, buildings, currencies) = (Of(RewardKind.Master), Of(RewardKind.Building), Of(RewardKind.Currency));

        shade.Colour = shade.Colour with { A = title == null && UIMgr.Topmost(this) != null ? OverPage : OverYard };
        viewTitle.Words = Texts.Get(title == null ? "GetReward_RewardCongrats" : "Title_UpgradeCongrats");
        titleRoot.Active = title != null;
        titleName.Words = title?.Name ?? "";
        titleGift.Words = DB.BaseSkillInfoTable.FindByID(title?.Skill ?? 0)?.Desc ?? "";
        button.Words = Texts.Get(rewards.All(gift => gift.Kind == RewardKind.Title) ? "Event_Confirm" : "Event_Btn_Acquire");
        itemType1.Fill(masters, Show);
        itemType2.Fill(buildings, Show);
        itemType3.Fill(currencies, Show);
        Arrange(masters.Count + buildings.Count + currencies.Count);

        List<Reward> Of(RewardKind kind) => [.. rewards.Where(gift => gift.Kind == kind)];
    }

    static void Show(Node cell, Reward gift)
    {
        (cell.FindDeep<Image>("icon").Sprite, cell.Find<Text>("name").Words) = gift.Look();
        if (gift.Kind == RewardKind.Master && DB.MasterInfoTable.FindByID(gift.Id) is { } master)
            cell.Find<Image>("slot").Sprite = master.RareBack;
    }

    /// <summary>In the middle, and one after the other.</summary>
    void Arrange(int count)
    {
        gifts.Node.Active = count > 0;
        gifts.SetOut(count);
        float seconds = 0.5f;
        foreach (var cell in gifts.Node.Children)
            if (cell.Active) cell.SpringUp(0.01f, seconds += 0.15f, Ease.OutBack);
    }
}
