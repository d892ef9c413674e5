using System.Numerics;
using Engine;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>A decoration for the player's own hand, which needs a rest after each use. Whoever sees it knows whether a tap is worth while.</summary>
public abstract class Toy : Component
{
    DateTime lastUseTime;
    Node? readySign, restingSign;

    protected BuildingItem Building { get; private set; } = null!;

    /// <summary>Effects that show it ready, and at rest; 0 for none.</summary>
    protected abstract (int Ready, int Resting) Signs { get; }

    /// <summary>The numbers of its level, as its row in the table has them.</summary>
    protected string[] Params => Building.Level!.Params.Split(';');

    static DateTime Now => App.Surroundings.LocalNow;

    bool IsReady => Building.Record.ClickCooldown > 0 && (Now - lastUseTime).TotalMilliseconds > Building.Record.ClickCooldown;

    public static Toy? For(BuildingType type) => type switch
    {
        BuildingType.InsideObject_1 => new WishingTree(),
        BuildingType.InsideObject_4 => new BigDrum(),
        _ => null,
    };

    protected override void OnWake() => Building = Node.Get<BuildingItem>()!;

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
        ClockMgr.Instance.RegisterTimeClock(Now.AddMilliseconds(Building.Record.ClickCooldown + 1), ShowReadiness);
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
