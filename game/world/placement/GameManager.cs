using Engine;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>The player's hand on the buildings: which one it holds, and whether taps pick up those that stand.</summary>
public sealed class GameManager : SchoolMgr<GameManager>
{
    const int FirstSchool = 1001, FirstClassroom = 1001;
    const int TowardsCamera = 3;                      // rotation in which the player sees the door

    /// <summary>The one building in the hand.</summary>
    public BuildingItem? BuildingSelected { get; private set; }

    /// <summary>A tap on a building picks it up, instead of telling about it.</summary>
    public bool IsLayoutEditor { get; set; }

    /// <summary>A new building is in the hand while the school is rearranged.</summary>
    public bool IsBuildingNew => IsLayoutEditor && BuildingSelected is { State: BuildingState.create };

    /// <summary>Puts up what stands in the open school.</summary>
    public override void Init()
    {
        IsLayoutEditor = false;
        BuildingSelected = null;
        foreach (var data in UserInfo.Instance.SceneData.BuildList)
        {
            if (TableManager.Instance.DB.BuildingsInfoTable.FindByBuildingType((BuildingType)data.BuildType) == null)
            {
                DebugMgr.Instance.LogError($"Nobody knows how to build a {data.BuildType}; its place stays empty.");
                continue;
            }
            var building = Ground.Open.CreateBuild(data, BuildingState.built);
            building.InitCellPos(building.BuildingPos);
            building.GroupId = BuildingMgr.Instance.GetBuildGroupId(building.Record.BuildingGroup);
            BuildingMgr.Instance.AddTypeToDict(building);
            building.AfterGenerate();
        }
    }

    /// <summary>
    /// Takes a new building into the hand, over the best place in view. It is paid for when it is put down, so another new one that
    /// was still in the hand goes.
    /// </summary>
    public void TakeNew(BuildingsInfo row)
    {
        if (BuildingSelected is { State: BuildingState.create }) BuildingDelete(false);
        var data = UserInfo.ParseBuildingInfoToData(row);
        data.Rotate = TowardsCamera;
        if (UserInfo.Instance.ShareData.SpecialBuildInfo.TryGetValue(row.ID, out var known))
            (data.Lv, data.StarLv, data.InvestLv, data.PrefabStr) = (known.Lv, known.StarLv, known.InvestLv, known.PrefabStr);
        var building = Ground.Open.CreateBuild(data, BuildingState.create);
        if (building.InitCellPos(default) is > 0 and var rotation) building.SetRotate(rotation);
        building.AfterBuildRotate();
        building.UpjustYByState();
        building.OnBuildSelect();
    }

    /// <summary>Takes a building into the hand; what stood gives its ground back. Without one the hand is empty.</summary>
    public void BuildingSelect(BuildingItem? item)
    {
        if (item == null) BuildingSelected?.OnBuildUnSelect();
        BuildingSelected = item;
        if (item == null) return;
        if (item.State == BuildingState.create)
        {
            if (item.Record.FunctionType == 3) BuildingMgr.Instance.AddTypeToDict(item);
            return;
        }
        item.SetOccupy(true);
        item.State = BuildingState.editor;
    }

    /// <summary>Puts down what is in the hand.</summary>
    public void BuildingLandUnselect()
    {
        if (BuildingSelected is not { } building) return;
        BuildingSelect(null);
        building.Land();
    }

    /// <summary>
    /// Whether the school can do without a building. It needs its gate and its first classroom, and its masters their beds.
    /// </summary>
    public static Refusal? MaySell(BuildingItem building)
    {
        var (row, buildings) = (building.Record, BuildingMgr.Instance);
        if (row.BuildingType == BuildingType.Lounge)
        {
            int beds = buildings.GetBuildingsByBuildingType((int)BuildingType.Lounge).Sum(lounge => lounge.GetRoomMasterNum());
            int masters = UserInfo.Instance.SceneData.RoleLocalList.Count(master => master.State != UnitState.Free);
            if (masters > beds - building.GetRoomMasterNum()) return new("Master_Dismissal");
        }
        bool isNeeded = row.BuildingType == BuildingType.Reception || row.FunctionType is 5 or 6 or 7;
        if (SceneMgr.Instance.SceneId == FirstSchool)
            isNeeded |= row.FunctionType == 8 || row.ID == FirstClassroom && buildings.GetBuildingsByID(FirstClassroom).Count <= 1;
        return isNeeded ? new("Popup_Warning_NotForSale") : null;
    }

    /// <summary>Removes the building in the hand. What was never paid for pays nothing back.</summary>
    public void BuildingDelete(bool isSold)
    {
        if (BuildingSelected is not { } building) return;
        if (isSold) building.ChangeAI(GlobalSetting.RemoveBuildingAI);
        if (isSold && building.State == BuildingState.editor)
        {
            var (coin, medal, honor) = building.GetBuildSaleMoney();
            UserInfo.Instance.Coin += coin;
            UserInfo.Instance.Medal += medal;
            UserInfo.Instance.Honor -= honor;
        }
        BuildingSelected = null;
        building.DeleteBuilding();
    }

    public void GoRunModel() => IsLayoutEditor = false;
}
