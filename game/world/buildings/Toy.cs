namespace Game.World;

/// <summary>A decoration for the player's own hand, which needs a rest after each use. Whoever sees it knows whether a tap is worth while.</summary>
public abstract class Toy : Component
{
    TimeSpan lastUseTime;                             // by the computer's uptime: whoever sets the calendar shakes no more out of it
    Node? readySign, restingSign;

    protected BuildingItem Building { get; private set; } = null!;

    /// <summary>Effects that show it ready, and at rest; 0 for none.</summary>
    protected abstract (int Ready, int Resting) Signs { get; }

    /// <summary>The numbers of its level, as its row in the table has them.</summary>
    protected string[] Params => Building.Level!.Params.Split(';');

    static TimeSpan Now => App.Surroundings.Uptime;

    TimeSpan Rest => TimeSpan.FromMilliseconds(Building.Record.ClickCooldown);
    bool IsReady => Rest > TimeSpan.Zero && Now - lastUseTime > Rest;

    public static Toy? For(BuildingType type) => type switch
    {
        BuildingType.InsideObject_1 => new WishingTree(),
        BuildingType.InsideObject_4 => new BigDrum(),
        _ => null,
    };

    /// <summary>A new one has waited for this all its life. One that was there before has saved nothing up: who comes often gets no more.</summary>
    protected override void OnWake()
    {
        Building = Node.Get<BuildingItem>()!;
        lastUseTime = User.IsInSchool ? TimeSpan.MinValue / 2 : Now - Rest - TimeSpan.FromMilliseconds(1);
    }

    /// <summary>False if it still rests.</summary>
    public bool Use()
    {
        if (!IsReady)
        {
            OnRest();
            return false;
        }
        double idle = (Now - lastUseTime).TotalSeconds;
        lastUseTime = Now;
        OnUse((BigInteger)idle);
        ShowReadiness();
        ClockMgr.Instance.After((float)Rest.TotalSeconds + GameTime.Step, ShowReadiness, ClockType.fixdUpdate);
        Tell();
        return true;
    }

    /// <param name="idle">Seconds since it was used last.</param>
    protected abstract void OnUse(BigInteger idle);

    protected virtual void OnRest() { }

    protected void Tell() => GameEventMgr.Instance.CallGameEvent(GameEventEnum.UseBuilding, 1, Building.Record.ID);

    public void ShowReadiness()
    {
        if (!Node.Exists) return;
        var (ready, resting) = Signs;
        EffectMgr.Show(ref readySign, IsReady, ready, Node);
        EffectMgr.Show(ref restingSign, !IsReady && resting > 0, resting, Node);
    }
}
