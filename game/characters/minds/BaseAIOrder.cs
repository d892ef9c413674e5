using Game.Traits;

namespace Game.Characters;

/// <summary>
/// The mind of somebody or of a building. It is in a state of the AI tables. The state's questions choose a list of orders; what comes
/// of the list leads to the next state.
/// </summary>
abstract class BaseAIOrder
{
    readonly IReadOnlyDictionary<int, AIInfo> aiDict;
    readonly IPolicyItem self;
    readonly Alarm life;
    readonly Delay wait;

    RunningList? list;                                // the last one stays until another begins
    (RunningList List, List<IAITarget> Targets)? interrupted;

    protected BaseAIOrder(IPolicyItem self)
    {
        this.self = self;
        wait = new(this);
        aiDict = DB.AIInfoTable.GetAIGroup(self.GetItemType());
        life = new(() => Break(list!.Row.TimeoutState));
    }

    /// <summary>The state of the AI tables in which it is.</summary>
    public int AIState { get; set; }

    /// <summary>Those with whom it has to do now. Orders choose them, and work on them.</summary>
    public List<IAITarget> Targets { get; } = [];

    /// <summary>Something that was interrupted goes on in its step, and not from its beginning.</summary>
    protected abstract bool GoesOn { get; }

    /// <summary>Carries out an order, or begins to. An order for which the list waits is reported with <see cref="OnInvokeOrderFinish"/>.</summary>
    protected abstract void ParseOrder(OrderData order);

    /// <summary>The step is over, and what was shown during it.</summary>
    protected virtual void ClearEffect() { }

    /// <summary>It is sent where it is already.</summary>
    protected virtual void ReInvokeOrder() { }

    public void ChangeAIState(int state)
    {
        if (!aiDict.TryGetValue(state, out var row))
        {
            DebugMgr.Instance.LogError($"企图执行未配置的RoleAIState:{state}");
            return;
        }
        int next = ConfigCacheMgr.Instance.GetPolicyData(row.ID) is { } nodes ? PolicyDecision.Caculate(nodes, self, Targets) : 0;
        if (MindLog.Instance.IsOn) MindLog.Instance.Note(self, row.ID, next, Targets);
        bool isInserted = row.LogicType == LogicType.Interrupts;
        if (next != 0 || !isInserted) AIState = state;
        if (next == 0) return;
        if (isInserted) AddEvent(next);
        else if (list is { IsOver: false } && list.Row.ID == next) ReInvokeOrder();
        else
        {
            interrupted = null;
            Clear();
            Init(next);
        }
    }

    /// <summary>Begins a list of orders, from a step on.</summary>
    protected void Init(int id, int from = 0)
    {
        if (ConfigCacheMgr.Instance.GetOrderData(id) is not { } next)
        {
            DebugMgr.Instance.LogError($"myOrderId错误：{id}");
            return;
        }
        list?.End();
        list = new(next, from, ParseOrder);
        if (next.Row.OrderLifeTime > 0) SetLifeTime(next.Row.OrderLifeTime);
        else life.Stop();
        InvokeOrder();
    }

    /// <summary>From now on the list has so many seconds, whatever its row says.</summary>
    protected void SetLifeTime(float seconds) => life.Set(seconds);

    void InvokeOrder()
    {
        if (!list!.Give()) return;
        int next = list.Row.PassState;
        Clear();
        Report(next);
    }

    public void OnInvokeOrderFinish(OrderData order)
    {
        if (list == null || !list.Finish(order)) return;
        ClearEffect();
        if (list.Next()) InvokeOrder();
        else Report(list.Row.PassState);
    }

    protected void Wait(OrderData order)
    {
        if (wait.IsRunning) DebugMgr.Instance.LogError("重复等待指令");
        else wait.Begin(order, order[0]);
    }

    protected void OnOrderFail() => Break(list!.Row.ExceptionState);

    /// <summary>The list ends before its end. If something else comes of that, what was interrupted is forgotten.</summary>
    void Break(int next)
    {
        if (next >= 0) interrupted = null;
        Clear();
        Report(next);
    }

    /// <summary>The list is over: what was interrupted goes on, or the next state begins. Below 0 somebody else will say what to do.</summary>
    void Report(int next)
    {
        if (interrupted is var (old, targets))
        {
            interrupted = null;
            SetTarget(targets);
            Init(old.Row.ID, GoesOn ? old.Step : 0);
            return;
        }
        list?.End();
        if (next >= 0) ChangeAIState(next);
    }

    /// <summary>Does something else first. Somebody who is doing so already hears of no second interruption.</summary>
    void AddEvent(int id)
    {
        if (interrupted != null && !GoesOn) return;
        if (list != null) interrupted = (list, [.. Targets]);
        Clear();
        Init(id);
    }

    public void SetTarget(List<IAITarget> targets)
    {
        if (targets == Targets) return;
        Targets.Clear();
        Targets.AddRange(targets);
    }

    /// <summary>Sends the buildings, students or masters with whom its targets have to do, or the targets themselves.</summary>
    protected void ChangeTargetAI(int whom, int state)
    {
        const int buildings = 1, students = 2, masters = 3;
        foreach (var target in Targets.ToArray())
        {
            if (target.IsPolicyItem() is not { } item) continue;
            List<IAITarget> related = whom switch
            {
                buildings => item.GetRelationBuilding(),
                students => item.GetRelationStudent(),
                masters => item.GetRelationTeacher(),
                _ => [target],
            };
            foreach (var other in related) other.ChangeAI(state);
        }
    }

    /// <summary>Time stands still for it, or goes on.</summary>
    public virtual void Pause(bool stands)
    {
        life.Pause(stands);
        wait.Pause(stands);
    }

    /// <summary>Lets go of everything that was begun.</summary>
    public virtual void Clear()
    {
        list?.End();
        life.Stop();
        wait.Stop();
    }
}
