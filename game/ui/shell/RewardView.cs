using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>
/// Shows what the player has been given. Opened with four things for each gift: its type, its id, a spare number, how many.
/// </summary>
public sealed class RewardView : ViewBase
{
    const int Currency = 1, Master = 2, Building = 3, Title = 100;
    const int Columns = 3;

    [Bind] readonly DText viewTitle = null!, titleName = null!;
    [Bind] readonly DImage titleIcon = null!;
    [Bind] readonly Node titleRoot = null!, itemType1 = null!, itemType2 = null!, itemType3 = null!;
    [Bind] readonly Box root1 = null!, root2 = null!;

    static MemoryDatabase DB => TableManager.Instance.DB;

    public override void Init(object? data)
    {
        Clear(root1);
        Clear(root2);
        titleRoot.Active = false;
        viewTitle.Words = DB.LanguageTable.GetLangText("GetReward_RewardCongrats");
        var gifts = (object[])data!;
        for (int i = 0; i + 3 < gifts.Length; i += 4) Show((int)gifts[i], (int)gifts[i + 1], Amount(gifts[i + 3]));
        Arrange(root1);
        Arrange(root2);
    }

    void Show(int type, int id, BigInteger amount)
    {
        switch (type)
        {
            case Currency when (AttributeEnum)id is not (AttributeEnum.Honor or AttributeEnum.Medal):
                var (coin, number) = UserInfo.Instance.GetCoinIcon(amount);
                Add(itemType3, root2, coin, number);
                break;
            case Currency:
                Add(itemType3, root2, id == (int)AttributeEnum.Honor ? "honorIcon" : "modalIcon", $"{amount}");
                break;
            case Master:
                var master = DB.MasterInfoTable.FindByID(id);
                Add(itemType1, root1, master?.Icon, $"{DB.LanguageTable.FindByID(master?.FirstName ?? 0)?.Value}{DB.LanguageTable.FindByID(master?.LastName ?? 0)?.Value}");
                break;
            case Building:
                var building = DB.BuildingsInfoTable.FindByID(id);
                Add(itemType2, root1, building?.Icon, building?.Name);
                break;
            case Title when DB.TitleInfoTable.FindByID(id) is { } title:
                titleRoot.Active = true;
                (titleIcon.Sprite, titleName.Words) = (title.HomeIcon, title.Name);
                viewTitle.Words = DB.LanguageTable.GetLangText("Title_UpgradeCongrats");
                break;
        }
    }

    static void Add(Node template, Box root, string? icon, string? name)
    {
        var cell = template.Copy(root.Node);
        cell.FindDeep("icon")!.Get<Image>()!.Sprite = icon ?? "";
        cell.FindDeep("name")!.Get<Text>()!.Words = name ?? "";
        cell.Active = true;
    }

    /// <summary>In the middle, and one after the other.</summary>
    static void Arrange(Box root)
    {
        var cells = root.Node.Children;
        root.Node.Active = cells.Count > 0;
        root.Columns = Math.Clamp(cells.Count, 1, Columns);
        for (int i = 0; i < cells.Count; i++)
        {
            var cell = cells[i].Get<Box>()!;
            cell.Zoom = 0.01f;
            App.Tweens.Value(cell.Node, () => cell.Zoom, zoom => cell.Zoom = zoom, 1, 0.5f + 0.15f * i).Curve = Ease.OutBack;
        }
    }

    static void Clear(Box root)
    {
        while (root.Node.Children.Count > 0) root.Node.Children[^1].Remove();
    }

    static BigInteger Amount(object amount) => amount as BigInteger? ?? (int)amount;
}
