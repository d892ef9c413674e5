using System.Collections;
using Engine;

namespace Kembrel;

/// <summary>Shows or hides other nodes.</summary>
public sealed class DelayActivate : DelayBase<DelayActivate>
{
    public bool to { get; set; } = true;
    public List<Node>? targets { get; set; }

    /// <summary>All at once, instead of one in each frame.</summary>
    public bool meanwhile { get; set; }

    protected override IEnumerator DoDelayEvent()
    {
        for (int i = 0; i < targets?.Count; i++)
        {
            if (targets[i] is not { Exists: true } target) continue;
            target.Active = to;
            if (!meanwhile) yield return null;
        }
    }
}
