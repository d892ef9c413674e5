using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.UI;

namespace Game.World;

/// <summary>Asks whether the school shall buy a plot, and does what follows.</summary>
public sealed class GroundTipsView : ViewBase
{
    [Bind] readonly Text msg = null!, LandCost = null!;
    [Bind] readonly DBtn okBtn = null!;

    MapInfo row = null!;

    static UserInfo User => UserInfo.Instance;
    static MemoryDatabase DB => TableManager.Instance.DB;

    public override void Init(object? data)
    {
        row = (MapInfo)data!;
        LandCost.Words = PriceOf(row);
        msg.Words = DB.LanguageTable.GetLangText("LandUnlock_Prompt");
    }

    /// <summary>A coin and the number of those coins: in the unit that the table names, if the school knows it already.</summary>
    public static string PriceOf(MapInfo row)
    {
        bool isNamed = row.MoneyLevel != 0 && row.MoneyLevel >= User.SceneData.CoinLv;
        var unit = (CoinType)(row.MoneyLevel - 1);
        var (icon, amount) = isNamed ? (User.GetCoinIcon(unit), $"{User.ValueToCoin(unit, row.UnlockPrice, true)}") : User.GetCoinIcon(row.UnlockPrice);
        return $"[@{icon}]\u00a0{amount}";
    }

    protected override void OnWake() => okBtn.Add(OnOkBtnClick);

    /// <summary>Whatever could go wrong is looked at before anything is paid.</summary>
    void OnOkBtnClick()
    {
        CloseView();
        if (User.GroundLv >= row.LevelRequire) return;
        string? lack = User.TitleId < row.TitleUnlock ? "Title_level"
            : User.Coin < row.UnlockPrice ? "Popup_Warning_InsufficientCashUnlock"
            : User.Honor < row.HonorUnlock ? "Building_Special_9" : null;
        if (lack != null)
        {
            UIMgr.Instance.ShowText(lack);
            return;
        }
        var gifts = ReadGifts(row.BuildByUnlock);
        User.Coin -= row.UnlockPrice;
        User.GroundLv = row.LevelRequire;
        Dispatcher.Instance.Dispatch("OnLandUnlock", [row.LevelRequire]);
        foreach (var gift in gifts) Build(gift);
    }

    readonly record struct Gift(BuildingsInfo Record, int X, int Y, int Rotate, bool HasEffect);

    /// <summary>What comes with the plot: "building,x,y,rotation,effect;...". What makes no sense is left out.</summary>
    static List<Gift> ReadGifts(string text)
    {
        var gifts = new List<Gift>();
        foreach (string entry in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            int[] n = [.. entry.Split(',').Select(word => int.TryParse(word, out int number) ? number : -1)];
            if (n is [_, >= 0, >= 0, >= 1 and <= 4, _] && DB.BuildingsInfoTable.FindByID(n[0]) is { } record)
                gifts.Add(new(record, n[1], n[2], n[3], n[4] == 1));
            else DebugMgr.Instance.LogError($"Nobody can build '{entry}' on new land.");
        }
        return gifts;
    }

    static void Build(Gift gift)
    {
        var data = UserInfo.ParseBuildingInfoToData(gift.Record);
        data.Rotate = gift.Rotate;
        data.Pos = new() { X = gift.X, Y = gift.Y };
        var building = Ground.Open.CreateBuild(data, BuildingState.built);
        building.InitCellPos(building.BuildingPos);
        building.GroupId = BuildingMgr.Instance.GetBuildGroupId(gift.Record.BuildingGroup);
        BuildingMgr.Instance.AddTypeToDict(building);
        building.AfterGenerate();
        if (gift.HasEffect) EffectMgr.Instance.ShowEffectById(gift.Record.BuildEffect, building.Node, default);
        SaveExtention.CreateBuild(data);
        User.Honor += DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(gift.Record.ID, 1)?.Gains.GetValueOrDefault(99) ?? 0;
    }
}
