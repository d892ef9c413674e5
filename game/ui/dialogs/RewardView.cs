using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>
/// Shows what the player has been given.
/// </summary>
public sealed class RewardView : ViewBase<IReadOnlyList<Reward>>
{
    const int Columns = 3;

    readonly record struct Gift(string Icon, string Name);

    [Bind] readonly DText viewTitle = null!, titleName = null!;
    [Bind] readonly DImage titleIcon = null!;
    [Bind] readonly Node titleRoot = null!, itemType1 = null!, itemType2 = null!, itemType3 = null!;
    [Bind] readonly Box root1 = null!, root2 = null!;

    static MemoryDatabase DB => TableManager.Instance.DB;

    public override void Init(IReadOnlyList<Reward> rewards)
    {
        List<Gift> masters = [], buildings = [], currencies = [];
        TitleInfo? title = null;
        foreach (var reward in rewards)
            switch (reward.Kind)
            {
                case RewardKind.Currency:
                    var (icon, amount) = UserInfo.Instance.GetCoinIcon((Currency)reward.Id, reward.Amount);
                    currencies.Add(new(icon, amount));
                    break;
                case RewardKind.Master when DB.MasterInfoTable.FindByID(reward.Id) is { } master:
                    masters.Add(new(master.Icon, Text(master.FirstName) + Text(master.LastName)));
                    break;
                case RewardKind.Building when DB.BuildingsInfoTable.FindByID(reward.Id) is { } building:
                    buildings.Add(new(building.Icon, building.Name));
                    break;
                case RewardKind.Title:
                    title = DB.TitleInfoTable.FindByID(reward.Id);
                    break;
            }

        viewTitle.Words = DB.LanguageTable.GetLangText(title == null ? "GetReward_RewardCongrats" : "Title_UpgradeCongrats");
        titleRoot.Active = title != null;
        (titleIcon.Sprite, titleName.Words) = (title?.HomeIcon ?? "", title?.Name ?? "");
        itemType1.Fill(masters, Show);
        itemType2.Fill(buildings, Show);
        itemType3.Fill(currencies, Show);
        Arrange(root1, masters.Count + buildings.Count);
        Arrange(root2, currencies.Count);
    }

    static string? Text(int id) => DB.LanguageTable.FindByID(id)?.Value;

    static void Show(Node cell, Gift gift)
    {
        cell.FindDeep("icon")!.Get<Image>()!.Sprite = gift.Icon;
        cell.Find("name")!.Get<Text>()!.Words = gift.Name;
    }

    /// <summary>In the middle, and one after the other.</summary>
    static void Arrange(Box root, int count)
    {
        root.Node.Active = count > 0;
        root.Columns = Math.Clamp(count, 1, Columns);
        float seconds = 0.5f;
        foreach (var cell in root.Node.Children)
            if (cell.Active) cell.SpringUp(0.01f, seconds += 0.15f, Ease.OutBack);
    }
}
