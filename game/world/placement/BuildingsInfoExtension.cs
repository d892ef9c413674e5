namespace Game.World;

/// <summary>What the school asks of a kind of building before one can stand.</summary>
public static class BuildingsInfoExtension
{
    /// <summary>Refuses for good: no honour or title allows another one.</summary>
    public const string Enough = "Build_Enough";

    internal const string NoCoins = "Popup_Warning_InsufficientCashForBuilding", NoMedals = "Medal_Insufficient";

    /// <summary>The land is full. The words say whether there is more to buy.</summary>
    internal static string NoRoom => MapMgr.Instance.NextPlot == null ? "Build_Full" : "Build_NoRoom";

    /// <summary>The price of the next one in this school. Special buildings come with their first level paid.</summary>
    public static Price BuildCost(this BuildingsInfo info)
    {
        var (first, prices) = (First(info), BuildingMgr.Instance);
        if (info.TypeFlag != TypeFlag.Special) return new(prices.GetBuildFixPrice(info.ID, first.Price), first.MedalUse);
        var (coin, medal) = prices.GetAssissBuildFixData(first.Price, first.MedalUse);
        return new(coin, medal);
    }

    /// <summary>Why the school knows nothing of it yet.</summary>
    public static Refusal? MayKnow(this BuildingsInfo info) =>
        info.SceneUnlock > 0 && !User.UserData.SceneMap.ContainsKey(info.SceneUnlock)
            ? new("Building_Unlock_SceneRequire", DB.SceneInfoTable.FindByID(info.SceneUnlock)?.Name ?? "")
        : User.TitleId < info.TitleUnlock ? new("Title_level", info.TitleUnlock)
        : User.HonorLv < info.NeedMainLevel ? new("Building_Need_HonourLevel", info.NeedMainLevel)
        : null;

    /// <summary>Why no other one can stand here.</summary>
    public static Refusal? MayBuild(this BuildingsInfo info)
    {
        if ((info.MayKnow() ?? First(info).MayReach()) is { } refusal) return refusal;
        if (info.TypeFlag != TypeFlag.Special)
            return BuildingMgr.Instance.GetBuildingCount(info.BuildingType) < info.GetMost() ? null : info.WhenMore();
        return BuildingMgr.Instance.GetSpecialBuildSate(info.ID) switch
        {
            SpecialBuildSate.UnLock => new("Building_Special_4"),
            SpecialBuildSate.Build => new("Building_Special_5"),
            _ => null,
        };
    }

    /// <summary>Whether the land has room for it. One may take it into the hand all the same, and look around.</summary>
    public static Refusal? MayFit(this BuildingsInfo info) => new Footing(info).HasRoom ? null : new(NoRoom);

    /// <summary>Why the player cannot take one now. The purse comes before the number that may stand, which the book shows all the time.</summary>
    public static Refusal? MayBuy(this BuildingsInfo info) =>
        info.MayKnow() ?? First(info).MayReach() ?? User.MayPay(info.BuildCost(), NoCoins, NoMedals) ?? info.MayBuild();

    /// <summary>How many may stand, by the player's title and honour.</summary>
    public static int GetMost(this BuildingsInfo info) => Math.Min(
        info.TitleUnlockNumber.Where(entry => entry.Key <= User.TitleId).Select(entry => entry.Value).DefaultIfEmpty().Max(),
        info.GetAvailableNum().Where(entry => entry.Key <= User.Honor).Select(entry => entry.Value).DefaultIfEmpty().Max());

    /// <summary>The honour or the title that allows another one, if there is one.</summary>
    static Refusal WhenMore(this BuildingsInfo info)
    {
        int most = info.GetMost();
        var honour = info.GetAvailableNum().Where(entry => entry.Value > most).Select(entry => entry.Key).DefaultIfEmpty().Min();
        if (honour > User.Honor) return new("Popup_Warning_UILock", honour);
        int title = info.TitleUnlockNumber.Where(entry => entry.Value > most).Select(entry => entry.Key).DefaultIfEmpty().Min();
        return title > User.TitleId ? new("Popup_Warning_BuildingNumberMax", title) : new(Enough);
    }

    static BuildUpgradeInfo First(BuildingsInfo info) => DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(info.ID, 1)!;

    /// <summary>The ground that it takes, in the squares by which buildings move.</summary>
    public static string GroundInWords(this BuildingsInfo info) => $"{info.TileX / Footing.Step} × {info.TileZ / Footing.Step}";

    /// <summary>How many may stand, by the honour that it takes.</summary>
    public static Dictionary<BigInteger, int> GetAvailableNum(this BuildingsInfo info) => info.AvailableNum.Split(';')
        .Select(entry => entry.Split(',')).ToDictionary(words => BigInteger.Parse(words[0]), words => int.Parse(words[1]));

    /// <summary>What it is for. A school may have its own words for it: text "CranePeak_1001" is building 1001 there.</summary>
    public static string GetDescription(this BuildingsInfo info) =>
        DB.LanguageTable.FindByIndex($"{SceneMgr.Instance.Row.MapRes}_{info.ID}")?.Value ?? info.Description;

    /// <summary>What it can do by itself at a level, besides its part in bonds.</summary>
    public static string GetSkillDesc(this BuildingsInfo info, int level) => string.Join('\n',
        DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(info.ID, level)!.Skills.Distinct().Select(id => DB.BaseSkillInfoTable.FindByID(id)!)
            .Where(skill => skill.FettersID == 0).Select(skill => skill.Desc).DefaultIfEmpty(info.DisplaySkillInfo));

    /// <summary>What it can do since a level, or does better.</summary>
    public static IEnumerable<string> GetNewSkills(this BuildingsInfo info, int level) =>
        info.GetSkillDesc(level).Split('\n').Except(info.GetSkillDesc(Math.Max(1, level - 1)).Split('\n'));
}
