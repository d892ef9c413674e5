using Game.Traits;

namespace Game.World;

/// <summary>How a building grows: some investments make a star, and each level brings gains, seats, honour and perhaps a new look.</summary>
public static class Growth
{
    const int Standing = (int)AttributeEnum.Evaluation;
    const float Roof = 5;                             // cells

    public static BuildUpgradeInfo? NextLevel(this BuildingItem building) => Row(building.Record.ID, building.BuildingLv + 1);

    /// <summary>The next level is a star.</summary>
    public static bool IsStarNext(this BuildingItem building) => building.Level is { } now && now.Invest == now.InvestLimit;

    /// <summary>What the next level costs now; nothing if there is none.</summary>
    public static Price? LvUpCost(this BuildingItem building)
    {
        if (building.NextLevel() is not { } next) return null;
        var (coin, medal) = BuildingMgr.Instance.GetBuildLvUpFixData(
            next.Price * building.BuffData[BuffType.BuildLvUpMoneyFix] / Share,
            next.MedalUse * building.BuffData[BuffType.BuildLvUpMedalFix] / Share);
        return new(coin, medal);
    }

    /// <summary>Why it cannot grow now, before any look into the purse. Special buildings grow in the book, for all schools at once.</summary>
    public static Refusal? MayLvUp(this BuildingItem building) =>
        building.Record.TypeFlag == TypeFlag.Special || building.NextLevel() is not { } next ? new("Popup_Warning_BuildingLevelMax")
        : User.MayUse(UnlockSystemEnum.BuildLvUpSys) is { } shut ? shut
        : User.TitleId < next.TitleUnlock ? new("Title_level", next.TitleUnlock)
        : next.MayReach();

    /// <summary>Why a level has to wait for a task or for honour; the first one, too.</summary>
    internal static Refusal? MayReach(this BuildUpgradeInfo level) =>
        level.UpgradeQuest > 0 && !BuildingMgr.Instance.IsQuestDone(level.UpgradeQuest) &&
            DB.MissionInfoTable.FindByID(level.UpgradeQuest) is { } quest
            ? new(quest.QuestType == TaskType.Achievement ? "Building_Need_Achievement" : "Building_Need_Quest", quest.QuestName)
        : User.Honor < level.NeedHonorLevel ? new("Popup_Warning_UILock", level.NeedHonorLevel)
        : null;

    /// <summary>Raises a building by a level.</summary>
    /// <param name="isWatched">Whoever has watched for it needs no medals.</param>
    public static Refusal? LvUp(this BuildingItem building, bool isWatched = false)
    {
        if (building.MayLvUp() is { } refusal) return refusal;
        var (coins, medals) = building.IsStarNext() ? ("Popup_Warning_InsufficientCashForUpStar", "Popup_Warning_InsufficientMedalForUpStar")
            : ("Popup_Warning_InsufficientCashForInvest", "Popup_Warning_InsufficientMedalForInvest");
        var cost = building.LvUpCost()!.Value;
        if (User.Pay(isWatched ? cost with { Medal = 0 } : cost, coins, medals) is { } lack) return lack;
        building.RiseWithHonour(building.NextLevel()!);
        return null;
    }

    /// <summary>Raises a building to a star, through all levels before it, whatever the rules and the purse say.</summary>
    public static void SetSpecialBuildStarLevel(this BuildingItem building, int stars)
    {
        while (building.StarLv < stars && building.NextLevel() is { } next)
            if (User.ShareData.SpecialBuildInfo.ContainsKey(next.BuildID)) BuildingMgr.Instance.RaiseSpecialBuild(next);
            else building.RiseWithHonour(next);
    }

    static void RiseWithHonour(this BuildingItem building, BuildUpgradeInfo next)
    {
        User.Honor += HonorOf(next.BuildID, next.Level);
        building.Rise(next);
    }

    /// <summary>The honour that a level brings: by how much it raises the standing. Nothing if one of the two levels has none.</summary>
    public static BigInteger HonorOf(int building, int level)
    {
        Dictionary<int, BigInteger> before = Row(building, level - 1)!.Gains, after = Row(building, level)!.Gains;
        return before.TryGetValue(Standing, out var then) && after.TryGetValue(Standing, out var now) ? now - then : 0;
    }

    /// <summary>Everything that comes with a level, once it is paid.</summary>
    internal static void Rise(this BuildingItem building, BuildUpgradeInfo next)
    {
        bool isStar = next.StarLevel > building.StarLv;
        if (isStar) building.StarLv = next.StarLevel;
        building.BuildingLv = next.Level;
        building.InvestLv = next.Invest;
        building.Gain(next);
        if (next.FurnitureLevels != "") building.ReplaceModel(next.FurnitureLevels);
        building.PointHandler.RefreshPointList();
        building.House.Grow(isStar);
        building.ShowAttrChange(next);
        Dispatcher.Instance.Dispatch(BuildingNews.Grown, building);
        BuildingMgr.Instance.TellOfChange();
    }

    /// <summary>A moment later, the coins that each lesson pays more from now on rise from the roof.</summary>
    public static void ShowAttrChange(this BuildingItem building, BuildUpgradeInfo level)
    {
        if (level.Gains.GetValueOrDefault((int)AttributeEnum.Coin) is not { Sign: > 0 } coins) return;
        float later = level.FurnitureLevels == "" ? GlobalSetting.Effect_Investment : GlobalSetting.Effect_Ascending;
        ClockMgr.Instance.After(later, () =>
        {
            if (!building.Node.Exists) return;
            var profit = User.GetCoinIcon(coins);
            string rising = DB.CoinInfoTable.All.First(coin => coin.Icon == profit.Icon).DropEffect;
            EffectMgr.Instance.ShowEffect(rising, building.GoCenter, default, DB.EffectInfoTable.FindByID(GlobalSetting.UpFontG)!.Lifetime / 1000f);
            UIShowProfit.Show(building.Node, Roof * Vector3.UnitY, profit);
        });
    }

    static BuildUpgradeInfo? Row(int building, int level) => DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(building, level);
}
