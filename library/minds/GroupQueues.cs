namespace Kembrel;

/// <summary>Groups that wait to be let in, each kind in a queue of its own. The longest queue goes first, and of two alike the newer one.</summary>
public sealed class GroupQueues
{
    readonly List<(int Kind, Queue<int> Groups)> queues = [];

    public void Add(int kind, int people)
    {
        if (people <= 0) return;
        if (!queues.Exists(queue => queue.Kind == kind)) queues.Add((kind, new()));
        queues.Find(queue => queue.Kind == kind).Groups.Enqueue(people);
    }

    /// <summary>The group whose turn it is leaves its queue. Null if nobody waits.</summary>
    public (int Kind, int People)? Next()
    {
        (int Kind, Queue<int> Groups) longest = (0, new());
        foreach (var queue in queues)
            if (queue.Groups.Count >= longest.Groups.Count) longest = queue;
        return longest.Groups.TryDequeue(out int people) ? (longest.Kind, people) : null;
    }
}
