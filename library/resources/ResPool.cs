using Engine;

namespace Kembrel;

/// <summary>Lends nodes by the number of their file, and parks those that come back for the next who asks.</summary>
public sealed class ResPool : Singleton<ResPool>
{
    const uint Banned = 0;                            // instead of a resource: will not be lent again

    readonly Dictionary<uint, List<Node>> pool = [];
    readonly Dictionary<uint, int> totalCreated = [];
    readonly Dictionary<int, uint> objIds = [];       // what is out, by its hash code
    readonly Dictionary<uint, string> pathCache = [];

    /// <summary>Says once which file a number stands for; returns its template.</summary>
    public Node? Bind(uint resId, string path)
    {
        if (resId == Banned) throw new ArgumentException($"ResPool.Bind error: resId {resId} cannot be zero (ban flag)");
        if (TidExist(resId)) throw new ArgumentException($"ResPool.Bind error: resId {resId} is already exist");
        var template = ResMgr.LazyInst.Load<Node>(path);
        if (template == null) App.Log.Error($"ResPool.Bind error: resource <resId:{resId}> cannot be found as {nameof(Node)}");
        pathCache[resId] = path;
        pool[resId] = [];
        return template;
    }

    public bool TidExist(uint resId) => pool.ContainsKey(resId);

    public Node Pop(uint resId, bool setActive = true)
    {
        if (!pathCache.TryGetValue(resId, out string? path)) throw new ArgumentException($"the resource of id {resId} are not bind.");
        Node? node = null;
        for (var idle = pool[resId]; node is not { Exists: true } && idle.Count > 0;) node = idle.Pop();
        if (node is not { Exists: true })
        {
            node = ResMgr.LazyInst.Create<Node>(path)!;
            node.Name += $"_{totalCreated.Inc(resId)}";
        }
        int hash = node.GetHashCode();
        bool isTaken = objIds.ContainsKey(hash);
        if (isTaken) App.Log.Error($"hash code {hash}are banned");
        objIds[hash] = isTaken ? Banned : resId;
        if (setActive) node.Active = true;
        return node;
    }

    /// <summary>Takes a node back, or away for good if it did not come from here.</summary>
    public void Kill(Node obj)
    {
        bool isKnown = objIds.Remove(obj.GetHashCode(), out uint resId);
        if (Node.IsLive && resId != Banned)
        {
            obj.Active = false;
            obj.Parent = Node;
            obj.Position = default;
            pool[resId].Push(obj);
            return;
        }
        if (Node.IsLive) App.Log.Error($"ResPool: gObj {obj} with {(isKnown ? "banned" : "absent")} hash are killed.");
        obj.Remove();
    }
}
