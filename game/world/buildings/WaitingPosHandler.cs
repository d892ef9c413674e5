using Game.Traits;

namespace Game.World;

/// <summary>
/// The places of one kind in a building, in their order, and who has them. In the queue people stand without gaps from the door
/// on. In the rooms everybody stays where they are until they leave.
/// </summary>
sealed class WaitingPosHandler(BuildingPointType type)
{
    readonly List<WaitingPosData> waitPosList = [];
    readonly List<int> pointQueue = [];

    public int MaxWaitCount => waitPosList.Count;

    /// <summary>How many places are taken.</summary>
    public int WaitIndex { get; private set; }

    public void AddPoint(Node place) => waitPosList.Add(new(place));

    public bool CanGetBlankPoint(IAITarget unit) => WaitIndex < MaxWaitCount && !waitPosList.Exists(seat => seat.WaitRole?.GetUid() == unit.GetUid());

    /// <summary>Takes the first free place.</summary>
    public Node? AddWaitRole(IAITarget unit, bool quietly)
    {
        if (!CanGetBlankPoint(unit)) return null;
        var seat = waitPosList.Find(seat => seat.WaitRole == null)!;
        seat.WaitRole = unit;
        WaitIndex++;
        if (!quietly) SetUIDQueueSendMsg();
        return seat.WaitPos;
    }

    /// <summary>
    /// In the queue those behind move up. Masters close their ranks in the list but keep their places: the free one goes to its
    /// end.
    /// </summary>
    public void RemoveWaitRole(IAITarget unit)
    {
        int index = waitPosList.FindIndex(seat => seat.WaitRole == unit);
        if (index < 0) return;
        waitPosList[index].WaitRole = null;
        WaitIndex--;
        if (type == BuildingPointType.lineUp) MoveUp();
        if (type == BuildingPointType.roomMaster)
        {
            var free = waitPosList[index];
            waitPosList.RemoveAt(index);
            waitPosList.Add(free);
        }
    }

    /// <summary>Takes up to so many from the front, as far as it is held without a gap.</summary>
    public List<IAITarget> GetRoles(int count)
    {
        var taken = new List<IAITarget>();
        for (int i = 0; i < Math.Min(count, MaxWaitCount) && waitPosList[i].WaitRole is { } unit; i++)
        {
            taken.Add(unit);
            waitPosList[i].WaitRole = null;
        }
        WaitIndex -= taken.Count;
        if (taken.Count > 0) MoveUp();
        return taken;
    }

    public List<IAITarget> ShowRoles() => [.. waitPosList.Select(seat => seat.WaitRole).OfType<IAITarget>()];

    public Node? GetWaitPosByIndex(int index) => (uint)index < (uint)MaxWaitCount ? waitPosList[index].WaitPos : null;
    public Node? GetWaitPosByTarget(IAITarget unit) => waitPosList.Find(seat => seat.WaitRole == unit)?.WaitPos;

    /// <summary>The first place is 1; 0 is none.</summary>
    public int GetIndexInPoint(IAITarget unit) => waitPosList.FindIndex(seat => seat.WaitRole == unit) + 1;

    void MoveUp()
    {
        int next = 0;
        foreach (var seat in waitPosList)
        {
            if (seat.WaitRole is not { } unit) continue;
            seat.WaitRole = null;
            waitPosList[next++].WaitRole = unit;
        }
        SetUIDQueueSendMsg();
    }

    /// <summary>Tells those in the queue who stands where.</summary>
    void SetUIDQueueSendMsg()
    {
        if (type != BuildingPointType.lineUp) return;
        pointQueue.Clear();
        foreach (var seat in waitPosList)
            if (seat.WaitRole is { } unit) pointQueue.Add(unit.GetUid());
        for (int i = 0; i < MaxWaitCount; i++) waitPosList[i].WaitRole?.GetLineUpEvent(pointQueue);
    }

    sealed class WaitingPosData(Node place)
    {
        public Node WaitPos { get; } = place;
        public IAITarget? WaitRole { get; set; }
    }
}
