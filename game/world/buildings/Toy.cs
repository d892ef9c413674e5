namespace Game.World;

/// <summary>A decoration for the player's own hand, which needs a rest after each use. Whoever sees it knows whether a tap is worth while.</summary>
public abstract class Toy : Component
{
    Node? readySign, restingSign;

    protected BuildingItem Building { get; private set; } = null!;

    /// <summary>Effects that show it ready, and at rest; 0 for none.</summary>
    protected abstract (int Ready, int Resting) Signs { get; }

    /// <summary>The numbers of its level, as its row in the table has them.</summary>
    protected string[] Params => Building.Level!.Params.Split(';');

    TimeSpan Rest => TimeSpan.FromMilliseconds(Building.Record.ClickCooldown);

    /// <summary>Since it was used last, wherever the player was, and whatever the calendar says.</summary>
    TimeSpan Idle => new(User.SchoolTime - Building.Data.LastUse);
    bool IsReady => Rest > TimeSpan.Zero && Idle >= Rest;

    public static Toy? For(BuildingType type) => type switch
    {
        BuildingType.InsideObject_1 => new WishingTree(),
        BuildingType.InsideObject_4 => new BigDrum(),
        _ => null,
    };

    /// <summary>A new one rests first, so nobody earns by selling it and buying another.</summary>
    protected override void OnWake()
    {
        Building = Node.Get<BuildingItem>()!;
        if (Building.Data.LastUse == 0 || Idle < TimeSpan.Zero) Building.Data.LastUse = User.SchoolTime;
    }

    /// <summary>False if it still rests.</summary>
    public bool Use()
    {
        if (!IsReady)
        {
            OnRest();
            return false;
        }
        var idle = Idle;
        Building.Data.LastUse = User.SchoolTime;
        OnUse((BigInteger)idle.TotalSeconds);
        ShowSigns();
        Tell();
        return true;
    }

    /// <param name="idle">Seconds since it was used last.</param>
    protected abstract void OnUse(BigInteger idle);

    protected virtual void OnRest() { }

    protected void Tell() => GameEventMgr.Instance.CallGameEvent(GameEventEnum.UseBuilding, 1, Building.Record.ID);

    /// <summary>From now on. It may also rest while the game stands still, so it looks each second.</summary>
    public void ShowReadiness()
    {
        if (!Node.Exists) return;
        ShowSigns();
        ClockMgr.Instance.After(1, ShowReadiness, ClockType.fixdUpdate);
    }

    void ShowSigns()
    {
        var (ready, resting) = Signs;
        EffectMgr.Show(ref readySign, IsReady, ready, Node);
        EffectMgr.Show(ref restingSign, !IsReady && resting > 0, resting, Node);
    }
}
