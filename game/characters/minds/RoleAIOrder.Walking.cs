using Game.Traits;
using Game.World;

namespace Game.Characters;

// To doors, seats, queues, the gate, and just about.
sealed partial class RoleAIOrder
{
    const int ToDoor = 1, ToSeat = 2, ToMastersSeat = 3, ToGate = 4, ToKeptSeat = 5, Anywhere = 6;
    const float Beside = 0.5f;                        // cells from a door or the gate at which one has arrived
    const float QueuePace = 3;
    const int WalledInPatience = 20;                  // tries, a few seconds each

    readonly Alarm drop;
    int lastIndex = -1;                               // in the queue
    int walls;                                        // into which it has run since it could last leave the school

    /// <summary>The seat or the place in a queue that it has taken.</summary>
    public (BuildingItem Building, BuildingPointType Type)? OccupyPoint { get; set; }

    static HashSet<IAITarget> DisableGoList => RoleManager.Instance.DisableGoList;

    void Idle()
    {
        role.Halt();
        role.ActGroup = 0;
    }

    void Move(OrderData order)
    {
        float speed = order[1] * role.BuffData[BuffType.MoveSpeed] * role.Swiftness;
        drop.Stop();
        if (order[2] == 1) RandomDrop();
        int where = (int)order[0];
        if (where == ToKeptSeat)
        {
            if (OccupyPoint is (var kept, var type) && kept.PointHandler.GetPosByITarget(type, role) != null)
                WalkToPlace(kept, type, speed, order);
            else OnOrderFail();
            return;
        }
        LeaveSeat();
        switch (where)
        {
            case ToGate: Walk(RoleManager.Instance.Exit, speed, Beside, order); break;
            case Anywhere: Walk(RoleManager.Instance.GetWaitPos(), speed, 0, order, isAnywhere: true); break;
            case ToDoor when Building is { } building: Walk(building.PointHandler.GetChangeAiPos(role.Position), speed, Beside, order); break;
            case ToSeat or ToMastersSeat when Building is { } building:
                var seat = where == ToSeat ? BuildingPointType.roomStudent : BuildingPointType.roomMaster;
                if (building.PointHandler.OccupyPoint(seat, role) == null)
                {
                    OnOrderFail();
                    return;
                }
                OccupyPoint = (building, seat);
                WalkToPlace(building, seat, speed, order);
                break;
            default: OnOrderFail(); break;
        }
    }

    void Walk(Vector3 goal, float speed, float near, OrderData order, bool isAnywhere = false)
    {
        if (role.WalkTo(goal, speed, near, null, () => Arrive(order))) return;
        if (isAnywhere && role.CanLevelSchool) OnOrderFail();
        else MissWay();
    }

    void WalkToPlace(BuildingItem building, BuildingPointType type, float speed, OrderData? order)
    {
        var point = building.PointHandler.GetPosByITarget(type, role)!;
        bool isInside = type != BuildingPointType.lineUp;
        if (!role.WalkTo(point.WorldPosition, speed, 0, isInside ? building : null, () =>
        {
            role.PutAt(building, type, point);
            if (order != null) Arrive(order);
        })) MissWay();
    }

    void Arrive(OrderData order)
    {
        drop.Stop();
        Idle();
        OnInvokeOrderFinish(order);
    }

    /// <summary>
    /// There is no way. Masters, and whoever has to go where the school has no other hall, climb over the roofs. Other students forget about the
    /// building if they can still leave the school; who cannot is walled in, and climbs out if the player lets it wait too long.
    /// </summary>
    public void MissWay()
    {
        bool canLeave = role.CanLevelSchool;
        if (canLeave) walls = 0;
        if (role is AbilityMaster || canLeave && Building is { } hall && role.MustClimbTo(hall))
        {
            role.ClimbThere();
            return;
        }
        if (canLeave)
        {
            DisableGoList.UnionWith(Targets);
            OnOrderFail();
            return;
        }
        ChangeAIState(GlobalSetting.StudentCantMoveAIState);
        bool climbs = ++walls > WalledInPatience;
        role.SetAttribute(Mark.WalledIn, !climbs);
        if (!climbs) return;
        walls = 0;
        role.PutAt(RoleManager.Instance.Exit, Vector3.UnitZ);
    }

    /// <summary>Gets up for good: somebody else may have the seat.</summary>
    public void LeaveSeat()
    {
        if (OccupyPoint is not (var building, not BuildingPointType.lineUp and var type)) return;
        building.PointHandler.RemoveUnit(type, role);
        OccupyPoint = null;
    }

    // ---- in a queue ----

    void LineUp(OrderData order)
    {
        if (Building is not { } building) return;
        OccupyPoint = (building, BuildingPointType.lineUp);
        if (building.PointHandler.OccupyPoint(BuildingPointType.lineUp, role) == null)
        {
            OnOrderFail();
            return;
        }
        SetLifeTime((float)role.Settle(CountType.Line));
        role.Body?.Say((int)order[0]);
    }

    /// <summary>These stand in its queue now, from the door on.</summary>
    public void GetLineUpEvent(List<int> queue)
    {
        int index = queue.IndexOf(role.GetUid());
        if (index < 0 || index == lastIndex) return;
        lastIndex = index;
        ReInvokeOrder();
    }

    void LeaveQueue()
    {
        lastIndex = -1;
        if (OccupyPoint is not (var building, BuildingPointType.lineUp)) return;
        building.PointHandler.RemoveUnit(BuildingPointType.lineUp, role);
        OccupyPoint = null;
    }

    /// <summary>The building in whose queue it stands has moved, or it has been sent there once more.</summary>
    protected override void ReInvokeOrder()
    {
        if (OccupyPoint is (var building, BuildingPointType.lineUp))
            WalkToPlace(building, BuildingPointType.lineUp, QueuePace * role.BuffData[BuffType.MoveSpeed] * role.Swiftness, null);
    }

    // ---- honour that lies by the way ----

    void RandomDrop()
    {
        int[] time = GlobalSetting.RandomDropTime, delay = OccupyPoint?.Building.Record.TimeDelay is [_, _] more ? more : [0, 0];
        drop.Set(float.Lerp(time[0] + delay[0], time[1] + delay[1], Random.NextSingle()) / 1000);
    }

    void FindHonor() => role.Settle(CountType.Move, Building);
}
