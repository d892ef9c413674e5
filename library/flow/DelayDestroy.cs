using System.Collections;
using Engine;

namespace Kembrel;

/// <summary>Takes its own node away, or back into the pool if it came from there.</summary>
public sealed class DelayDestroy : DelayBase<DelayDestroy>
{
    protected override IEnumerator DoDelayEvent()
    {
        if (triggerOn == TriggerOn.OnInit)
        {
            App.Log.Error("TriggerOn flag of DelayDestroy object should not be set to OnInit.");
            triggerOn = TriggerOn.OnActive;
        }
        if (Node.Exists) ResPool.LazyInst.Kill(Node);
        yield break;
    }
}
