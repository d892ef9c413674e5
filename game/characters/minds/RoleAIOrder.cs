using Game.Traits;
using Game.World;

namespace Game.Characters;

/// <summary>The mind of a student or a master. The other parts of this class tell how it walks, chooses and acts.</summary>
sealed partial class RoleAIOrder : BaseAIOrder
{
    readonly BaseRole role;

    public RoleAIOrder(BaseRole role) : base(role)
    {
        this.role = role;
        act = new(this);
        effect = new(this);
        shop = new(this);
        drop = new(FindHonor);
        restTick = new(Recover);
    }

    protected override bool GoesOn => false;

    static RandomMgr Random => RandomMgr.Instance;
    static BuildingMgr Buildings => BuildingMgr.Instance;

    /// <summary>The building with which it has to do.</summary>
    public BuildingItem? Building => Targets is [BuildingItem building, ..] ? building : null;

    /// <summary>On a bench, at the dummy or before the board.</summary>
    bool IsPlaying => role.House is { Record.FunctionType: FunctionType.Playful };

    protected override void ParseOrder(OrderData order)
    {
        switch (order.Type)
        {
            case OrderType.move: Move(order); break;
            case OrderType.idle: Idle(); break;
            case OrderType.action: ShowAction(order); break;
            case OrderType.createCommonEffect: CreateEffect(order); break;
            case OrderType.setSelfState: role.State = (int)order[0]; break;
            case OrderType.selectTarget: SelectTarget(order); break;
            case OrderType.cancelTarget: Targets.Clear(); break;
            case OrderType.lineUp: LineUp(order); break;
            case OrderType.setTargetState: foreach (var target in Targets) target.SetState((int)order[0]); break;
            case OrderType.wait:
                Wait(order);
                if (IsPlaying) role.Body?.ShowCountDown(order[0]);
                break;
            case OrderType.rest: Rest(order); break;
            case OrderType.changeTargetAI: ChangeTargetAI((int)order[0], (int)order[1]); break;
            case OrderType.removeUnit: RemoveUnit(); break;
            case OrderType.SetTargetTargetToSelf: foreach (var target in Targets) target.SetTarget([role]); break;
            case OrderType.shopping: Shopping(order); break;
            case OrderType.shoppingResult: ShoppingResult(); break;
            case OrderType.showDialog: role.Body?.Say((int)order[0]); break;
        }
    }

    protected override void ClearEffect() => role.Body?.ClearEffects();

    public override void Clear()
    {
        base.Clear();
        ClearEffect();
        act.Stop();
        effect.Stop();
        if (shop.IsRunning || IsPlaying) role.Body?.CloseCountDown();
        shop.Stop();
        GetUp();
        role.Body?.Say(0);
        LeaveQueue();
        role.Halt();
    }

    /// <summary>Out of the school for good.</summary>
    void RemoveUnit()
    {
        if (role is StudentRole { RoleInfo: { InSchool: true, IsGraduation: false } }) role.Settle(CountType.Out);
        RoleManager.Instance.Remove((Role)role);
    }

    /// <summary>A building is not where it was. Whoever is on the way to it, or into it, has to think again.</summary>
    public void Miss(BuildingItem building, bool isGone)
    {
        bool isGoal = isGone ? Targets.Contains(building) : OccupyPoint is (var kept, not BuildingPointType.lineUp) && kept == building;
        bool isOnWay = role.IsMoving && isGoal;
        if (isGone) Targets.Remove(building);
        if (isOnWay) OnOrderFail();
    }

    /// <summary>Nobody hears of it any more.</summary>
    public void End()
    {
        Clear();
        LeaveSeat();
        drop.Stop();
        Targets.Clear();
    }
}
