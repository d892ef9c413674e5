using Engine;

namespace Kembrel;

/// <summary>
/// Nodes of one kind that are used again and again: making one costs more than hiding it for a while. Who came back last goes out first.
/// </summary>
public abstract class ObjectPool : IDisposable
{
    readonly Stack<Node> pool = [];
    Node? root;

    /// <summary>Where the files of this kind lie in the content.</summary>
    protected abstract string Folder { get; }

    public string PoolName { get; private set; } = "";
    public int PoolNum => pool.Count;

    /// <summary>So many are made whenever there is none left.</summary>
    public byte PoolExpandCount { get; private set; }

    /// <summary>The file that all are made from; nothing if there is none.</summary>
    protected string? Prefab { get; private set; }

    /// <param name="root">Where they hang while nobody has them.</param>
    public void Init(string poolName, string prefabName, byte expandCount, Node root)
    {
        Prefab = LoadPrefab(prefabName);
        this.root = root;
        PoolName = poolName;
        PoolExpandCount = expandCount;
        FillPool(expandCount);
    }

    string? LoadPrefab(string prefabName)
    {
        string path = $"{Folder}/{prefabName}";
        if (File.Exists(Path.Combine(App.Surroundings.ContentFolder, path + ".xml"))) return path;
        App.Log.Warning($"There is no '{path}' to fill a pool with.");
        return null;
    }

    /// <summary>False if there is nothing to make them from.</summary>
    public bool FillPool(int num)
    {
        if (Prefab == null) return false;
        for (int i = 0; i < num; i++) InsertInPool(App.Templates.Make(Prefab, root));
        return true;
    }

    public void InsertInPool(Node obj)
    {
        if (obj.Get<RecycleNode>() == null) obj.Add<RecycleNode>();
        PutAway(obj);
    }

    /// <summary>It hangs where the pool has it, until the user takes it elsewhere.</summary>
    public Node? Spawn()
    {
        while (pool.TryPeek(out var last) && !last.Exists) pool.Pop();            // it went with whoever had it
        if (pool.Count == 0) FillPool(PoolExpandCount);
        if (!pool.TryPop(out var obj)) return null;
        obj.Active = true;
        obj.Get<RecycleNode>()!.OnSpawn(this);
        return obj;
    }

    public bool Recycle(RecycleNode recycleNode)
    {
        if (root == null) recycleNode.Node.Remove();  // the pool is gone
        else PutAway(recycleNode.Node);
        recycleNode.OnRecycle();
        return true;
    }

    void PutAway(Node obj)
    {
        obj.Active = false;
        obj.Parent = root;
        pool.Push(obj);
    }

    /// <summary>Takes along whatever nobody has at the moment.</summary>
    public void Dispose()
    {
        Prefab = null;
        pool.Clear();
        root?.Remove();
        root = null;
    }
}
