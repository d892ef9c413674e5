using Game.Traits;
using Game.World;

namespace Game.Characters;

// Where somebody is: on the way, on a seat, or standing about.
public abstract partial class BaseRole
{
    const int Slowness = 5;
    const float Climb = 15;                           // seconds that it takes to get over the roofs

    readonly Walk walk = new();
    readonly Alarm arrival, descent;                  // at the end of its way; or from the roofs, where there is none
    Vector3 place, forward = Vector3.UnitZ;
    Node? seat;
    BuildingItem? house;
    (Vector3 Place, float Speed, float Near, BuildingItem? Into) goal;
    Action? arrived;
    float stop;                                       // how far it goes on its way

    /// <summary>On its way. Whoever cannot get there stands, and still is.</summary>
    public bool IsMoving => arrived != null;

    /// <summary>Where it went last, or is going.</summary>
    internal Vector3 Goal => goal.Place;

    /// <summary>Cells a second; 0 while it stands.</summary>
    public float Pace { get; private set; }

    /// <summary>The seat that it has taken, or its place in a queue, though it may still be on the way there.</summary>
    public (BuildingItem Building, BuildingPointType Type)? Seat => orderHandler.OccupyPoint;

    /// <summary>In which building it is.</summary>
    public BuildingItem? House => Pace > 0 ? walk.House : house;

    /// <summary>The clip for which the seat is made on which it sits. Nothing if it stands or walks.</summary>
    public string SeatClip => seat?.Tag ?? "";

    public Vector3 Position
    {
        get
        {
            if (seat != null) return seat.WorldPosition;
            if (Pace == 0) return place;
            var at = walk.At(MathF.Min(walk.Gone, stop), out _);
            return walk.House == null ? at with { Y = MapMgr.Instance.Map.HeightAt(at.X, at.Z) } : at;
        }
    }

    /// <summary>Which way it looks.</summary>
    public Vector3 Forward
    {
        get
        {
            if (seat != null) return seat.Forward;
            if (Pace == 0) return forward;
            walk.At(MathF.Min(walk.Gone, stop), out var ahead);
            return ahead;
        }
    }

    /// <summary>Puts it somewhere in the open air, or on its feet in a house, which it leaves by the door.</summary>
    public void PutAt(Vector3 position, Vector3 facing, BuildingItem? inside = null)
    {
        Halt();
        place = position with { Y = MapMgr.Instance.Map.HeightAt(position.X, position.Z) };
        forward = facing;
        house = inside;
        seat = null;
    }

    /// <summary>Puts it on its seat in a room, or on its place in a queue.</summary>
    public void PutAt(BuildingItem building, BuildingPointType type, Node point)
    {
        PutAt(point.WorldPosition, point.Forward);
        orderHandler.OccupyPoint = (building, type);
        if (type != BuildingPointType.lineUp) (seat, house) = (point, building);
    }

    /// <summary>Sets out at a speed, and tells when it has arrived. False if there is no way: then it stands.</summary>
    /// <param name="near">How far from the goal it stops.</param>
    /// <param name="into">The building whose room is the goal.</param>
    internal bool WalkTo(Vector3 goal, float speed, float near, BuildingItem? into, Action whenThere)
    {
        Halt();
        float lag = seat != null ? RoleInfo.Id % Slowness * 0.4f : 0;             // not everybody gets up at once
        place = Position;
        seat = null;
        arrived = whenThere;
        this.goal = (goal, speed, near, into);
        if (!walk.Begin(place, house, goal, into, speed, lag)) return false;
        Pace = speed;
        stop = MathF.Max(0, walk.Length - near);
        arrival.Set(lag + stop / speed);
        AwaitOutside();
        return true;
    }

    /// <summary>Walks faster or slower from now on, also on the way that it has begun.</summary>
    public void SetPace(float factor)
    {
        float change = factor / BuffData[BuffType.MoveSpeed];
        BuffData[BuffType.MoveSpeed] = factor;
        if (IsMoving && change != 1) GoOn(goal.Speed * change);
    }

    /// <summary>Something was built or taken away, perhaps just on its way.</summary>
    internal void LookForWay()
    {
        if (IsMoving && !descent.IsSet) GoOn(goal.Speed);          // up on the roofs one need not begin again
        if (IsLockInBuild && CanLevelSchool) SetAttribute(Mark.WalledIn, false);
    }

    void GoOn(float speed)
    {
        if (!WalkTo(goal.Place, speed, goal.Near, goal.Into, arrived!)) orderHandler.MissWay();
    }

    /// <summary>There is no way to where it has to go, so it takes the one over the roofs. Nobody sees how.</summary>
    internal void ClimbThere() => descent.Set(Climb);

    /// <summary>Stays where it is on its way.</summary>
    internal void Halt()
    {
        if (!IsMoving) return;
        place = Position;
        forward = Forward;
        house = House;
        Pace = 0;
        arrived = null;
        arrival.Stop();
        descent.Stop();
    }

    void Arrive()
    {
        var whenThere = arrived;
        Halt();
        whenThere?.Invoke();
    }

    /// <summary>Stands before the door now, and goes on from there.</summary>
    void ComeDown()
    {
        (house, place) = (null, goal.Into?.PointHandler.GetChangeAiPos(goal.Place) ?? goal.Place);
        GoOn(goal.Speed);
    }
}
