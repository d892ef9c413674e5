namespace Game.World;

/// <summary>What has become of a special building: nobody knows it yet, it could stand here, it does.</summary>
public enum SpecialBuildSate { UnLock, UnBuild, Build }

// Special buildings belong to the player and not to a school: bought and improved once, they are as good wherever they stand.
public sealed partial class BuildingMgr
{
    /// <summary>One has been unlocked, or has a new star.</summary>
    public event Action<int>? SpecialBuildStarUpEvent;

    /// <summary>One in the hand counts as standing, so that nobody takes a second one.</summary>
    public SpecialBuildSate GetSpecialBuildSate(int id) =>
        !User.ShareData.SpecialBuildInfo.ContainsKey(id) ? SpecialBuildSate.UnLock
        : GetBuildingsByID(id).Count > 0 || GameManager.Instance.BuildingSelected?.Record.ID == id ? SpecialBuildSate.Build
        : SpecialBuildSate.UnBuild;

    public int GetSpecialBuildLevel(int id) => User.ShareData.SpecialBuildInfo.TryGetValue(id, out var data) ? data.Lv : 0;

    /// <summary>What its next star costs, or at first the building itself; nothing when it has them all.</summary>
    public Price? GetSpecialBuildCost(int id)
    {
        if (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, GetSpecialBuildLevel(id) + 1) is not { } next) return null;
        var cost = next.UpgradeCost;
        var plan = cost.FirstOrDefault(entry => entry.Key > (int)Currency.Medal);
        return new(cost.GetValueOrDefault((int)Currency.Coin), cost.GetValueOrDefault((int)Currency.Medal), 0,
            cost.GetValueOrDefault((int)Currency.Honor), (plan.Key, (int)plan.Value));
    }

    /// <summary>The player may build it from now on, in every school.</summary>
    public Refusal? UnlockSpecialBuild(int id)
    {
        if (GetSpecialBuildSate(id) != SpecialBuildSate.UnLock) return null;
        var row = DB.BuildingsInfoTable.FindByID(id)!;
        if ((row.MayKnow() ?? PaySpecialBuild(id)) is { } lack) return lack;
        User.ShareData.SpecialBuildUnlock[id] = App.Surroundings.UtcNow.Ticks;
        var record = User.ShareData.SpecialBuildInfo[id] = UserInfo.ParseBuildingInfoToData(row);
        User.Honor += DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, record.Lv)!.Gains.GetValueOrDefault((int)AttributeEnum.Evaluation);
        SpecialBuildStarUpEvent.Tell(id);
        return null;
    }

    /// <summary>A new star, here and in all other schools.</summary>
    public Refusal? StarUpSpecialBuild(int id)
    {
        if (!User.ShareData.SpecialBuildInfo.TryGetValue(id, out var record)) return new("Building_Special_4");
        if (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, record.Lv + 1) is not { } next) return new("Building_Special_1");
        if (PaySpecialBuild(id) is { } lack) return lack;
        RaiseSpecialBuild(next);
        return null;
    }

    /// <summary>What comes with a star, once it is paid.</summary>
    internal void RaiseSpecialBuild(BuildUpgradeInfo next)
    {
        var (id, record) = (next.BuildID, User.ShareData.SpecialBuildInfo[next.BuildID]);
        User.Honor += Growth.HonorOf(id, next.Level);
        Improve(record, next);
        foreach (var (scene, school) in User.UserData.SceneMap)
            if (scene != User.ShareData.Scene)
                foreach (var data in school.BuildList)
                    if (data.BuildType == record.BuildType) Improve(data, next);
        var here = FindBuildByTableId(id);
        foreach (var building in here) building.Rise(next);
        if (here.Count == 0) GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildingStarUp, 1);    // else the building tells it
        SpecialBuildStarUpEvent.Tell(id);
    }

    Refusal? PaySpecialBuild(int id) => User.Pay(GetSpecialBuildCost(id)!.Value, "Popup_Warning_InsufficientCashUnlock", "Building_Special_8");

    static void Improve(BuildingData data, BuildUpgradeInfo next)
    {
        data.Lv = next.Level;
        data.StarLv = next.StarLevel;
        data.InvestLv = next.Invest;
        if (next.FurnitureLevels != "") data.PrefabStr = next.FurnitureLevels;
    }
}
