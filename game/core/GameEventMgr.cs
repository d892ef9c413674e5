namespace Game.Core;

/// <summary>
/// What happens in the school and may count for a task: money, lessons, graduates, buildings. Everybody who registered hears
/// it at once, in the order in which they came.
/// </summary>
public sealed class GameEventMgr : SchoolMgr<GameEventMgr>
{
    public delegate void OnGameEvent(BigInteger changeNum, GameEventEnum eventEnum, int parms);

    readonly Dictionary<GameEventEnum, OnGameEvent?> eventDict = [];

    /// <summary>A second registration of the same method of the same object changes nothing.</summary>
    public void Register(GameEventEnum eventEnum, OnGameEvent callback)
    {
        var known = eventDict.GetValueOrDefault(eventEnum);
        if (known == null || Array.IndexOf(known.GetInvocationList(), callback) < 0) eventDict[eventEnum] = known + callback;
    }

    /// <summary>Takes back a registration, if there is one.</summary>
    public void RemoveRegister(GameEventEnum eventEnum, OnGameEvent callback)
    {
        if (eventDict.TryGetValue(eventEnum, out var known)) eventDict[eventEnum] = known - callback;
    }

    public void CallGameEvent(GameEventEnum eventEnum, BigInteger changeNum, int parms = 0) =>
        eventDict.GetValueOrDefault(eventEnum).TellEach((changeNum, eventEnum, parms),
            static (hear, news) => hear(news.changeNum, news.eventEnum, news.parms));
}
