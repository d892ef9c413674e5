using Game.Traits;
using Game.World;

namespace Game.Characters;

// Where to next.
sealed partial class RoleAIOrder
{
    const FunctionType Classroom = FunctionType.Teaching, Shop = FunctionType.Special, Playful = FunctionType.Playful;
    const int PasserBy = 51;                          // AIOrderInfo: looks in, and walks on
    const int NotForStudents = 2010;
    const int Anything = 1, FrontDesk = 2, OfKind = 3, ForUse = 4, Caller = 5;        // what the order to choose asks for
    const int FarewellPatience = 15, MostGraduates = 40;

    readonly List<BuildingItem> found = [];
    bool wantsIn;                                     // decided once, whatever comes between
    int farewells;                                    // for which there was no hall

    /// <summary>A building has caught its eye, and waits for it to come.</summary>
    public BuildingItem? PullTarget { get; set; }

    void SelectTarget(OrderData order)
    {
        Targets.Clear();
        if (role is AbilityMaster)
        {
            if (order is not { Parms: [3, 1, ..] }) return;
            var free = Buildings.GetBuildingsByBuildingType(BuildingType.Lounge)
                .FindAll(lounge => lounge.Landed && lounge.PointHandler.CanGetPoint(BuildingPointType.roomMaster, role));
            Choose(free.Find(role.CanReach) ?? free.FirstOrDefault());
            return;
        }
        switch ((int)order[1])
        {
            case Anything: Choose(GetNearstBuilding(GetPreference())); break;
            case FrontDesk: AskForTheFrontDesk(); break;
            case OfKind: Choose(GetSelectBuildTarget(Buildings.GetBuildingsByBuildingType((BuildingType)(int)order[2]))); break;
            case ForUse: AskFor((FunctionType)(int)order[2]); break;
            case Caller: FollowCall(); break;
            default: OnOrderFail(); break;
        }
    }

    void Choose(BuildingItem? building)
    {
        if (building != null) Targets.Add(building);
        else OnOrderFail();
    }

    void AskFor(FunctionType function)
    {
        var building = GetNearstBuilding(function);
        if (building == null && function == FunctionType.Graduation && GivesUpFarewell()) ChangeAIState(StudentMind.Leaves);
        else Choose(building);
    }

    /// <summary>
    /// Where the halls are only full graduates wait for their farewell, as many as the yard can bear. Where there is none they go home without
    /// one after a while.
    /// </summary>
    bool GivesUpFarewell() => Buildings.GetBuildingsByFuncType(FunctionType.Graduation).Count > 0
        ? RoleManager.Instance.CountWaitingGraduates() > MostGraduates
        : ++farewells > FarewellPatience;

    void AskForTheFrontDesk()
    {
        wantsIn = wantsIn || role.Settle(CountType.Born) > 0;
        if (!wantsIn) Init(PasserBy);
        else if (Buildings.GetBuildingsByBuildingType(BuildingType.Reception) is [var desk, ..]) Targets.Add(desk);
        else DebugMgr.Instance.LogError("没找到前台");
    }

    void FollowCall()
    {
        Choose(PullTarget);
        if (PullTarget != null) role.BePulledBuilds.Add(PullTarget.Uid);
    }

    /// <summary>
    /// What kind of building it feels like: something to play with, a shop, or a class after all. Each who resists a bench makes
    /// the next one likelier to sit down.
    /// </summary>
    FunctionType GetPreference()
    {
        if (!Buildings.GetBuildingsByFuncType(Playful).Exists(HasSeat))
            return Buildings.GetBuildingsByFuncType(Shop).Count > 0 && Random.RandomInt((int)role.Settle(CountType.GetBuild)) ? Shop : Classroom;

        var people = RoleManager.Instance;
        var wish = role.GetAttriButeData(AttributeEnum.BehaviorInteractive, AttributeDataType.BaseValue) +
            GlobalAttriBute.Instance.GlobalData.GetAttriButeData(AttributeEnum.BehaviorInteractive, AttributeDataType.BaseValue);
        var total = wish + people.AIFixRate;
        if (total > 0 && Random.RandomInt((int)BigInteger.Min(total, int.MaxValue)))
        {
            people.AIFixRate = GlobalSetting.IAFix[0];
            return Playful;
        }
        people.AIFixRate += GlobalSetting.IAFix[1] * wish / Share;
        return Classroom;
    }

    bool HasSeat(BuildingItem building) => building.PointHandler.CanGetPoint(BuildingPointType.roomStudent, role);

    bool HasQueue(BuildingItem building) =>
        building.Landed && building.PointHandler.CanGetPoint(BuildingPointType.lineUp, role) &&
        (!DisableGoList.Contains(building) || role.MustClimbTo(building));

    /// <summary>Any of a kind whose queue has room.</summary>
    BuildingItem? GetNearstBuilding(FunctionType function)
    {
        found.Clear();
        foreach (var building in Buildings.GetBuildingsByFuncType(function))
            if (HasQueue(building) && building.Record.ID != NotForStudents) found.Add(building);
        return found.Count > 0 ? found[Random.Next(found.Count)] : null;
    }

    /// <summary>The first of a list to which there is a way.</summary>
    BuildingItem? GetSelectBuildTarget(List<BuildingItem> buildings)
    {
        foreach (var building in buildings)
        {
            if (DisableGoList.Contains(building)) continue;
            var door = building.PointHandler.GetPosByIndex(BuildingPointType.lineUp, 0)?.WorldPosition ?? building.GetStayPos();
            if (role.CanReach(door)) return building;
            if (role.CanLevelSchool) DisableGoList.Add(building);
        }
        return null;
    }
}
