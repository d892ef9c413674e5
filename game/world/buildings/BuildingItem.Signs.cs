using System.Numerics;
using Engine;

namespace Game.World;

// What shines over and before a building.
public sealed partial class BuildingItem
{
    Node? apron, fullSign;

    /// <summary>Where its queue will stand, as long as it is in the hand.</summary>
    void ShowApron(bool inHand) =>
        Show(ref apron, inHand && StackableList.Count > 0, Record.SharedEffect, GoCenter, new(0, 0.1f, Record.TileZ / 2 + 2));

    /// <summary>Nobody more can queue.</summary>
    void ShowFullQueue(int count, int places) => Show(ref fullSign, places > 0 && count == places, Record.Queuing, roof);

    /// <summary>Shows an effect or puts it out. One that is already as it should be goes on.</summary>
    static void Show(ref Node? effect, bool shown, int id, Node at, Vector3 place = default)
    {
        if (shown == (effect != null)) return;
        if (effect != null) EffectMgr.Instance.Recycle(effect);
        effect = shown ? EffectMgr.Instance.ShowEffectById(id, at, place) : null;
    }
}
