using System.Runtime.CompilerServices;
using Game.Traits;

namespace Game.Characters;

/// <summary>What people and buildings have decided lately, for whoever writes their tables. They note nothing before somebody asks.</summary>
public sealed class MindLog : SchoolMgr<MindLog>
{
    const int Kept = 100;                             // decisions of each

    readonly ConditionalWeakTable<IPolicyItem, Queue<string>> decisions = [];

    public bool IsOn { get; set; }

    /// <summary>The oldest first.</summary>
    public IReadOnlyCollection<string> Of(IPolicyItem who) => decisions.GetOrCreateValue(who);

    /// <param name="state">A row of AIInfo.</param>
    /// <param name="orders">The list that it has chosen; 0 for none.</param>
    internal void Note(IPolicyItem who, int state, int orders, List<IAITarget> targets)
    {
        var lines = decisions.GetOrCreateValue(who);
        if (lines.Count == Kept) lines.Dequeue();
        lines.Enqueue($"{App.Time.Now:0} s  AIInfo {state}: orders {orders}, about {(targets.Count == 0 ? "nobody" : string.Join(", ", targets))}");
    }
}
