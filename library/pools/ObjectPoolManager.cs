using System.Text;
using Engine;

namespace Kembrel;

/// <summary>The pools of one kind, by name. They outlast their scene.</summary>
public abstract class ObjectPoolManager<T> where T : ObjectPool, new()
{
    const string PoolRoot = "[PoolRoot]";
    const byte Growth = 2;

    readonly Dictionary<string, T> allPool = [];

    protected ObjectPoolManager()
    {
        var all = App.Scenes.Roots.FirstOrDefault(node => node.Name == PoolRoot) ?? new Node(PoolRoot);
        App.Scenes.Keep(all);
        Root = new(GetType().Name, all);
    }

    public Node Root { get; }

    /// <summary>From the pool of that name, which is made if need be. Nothing if there is no such file.</summary>
    public Node? Spawn(string prefabName) => (GetPool(prefabName) ?? CreatePool(prefabName, prefabName, Growth)).Spawn();

    public T CreatePool(string poolName, string prefabName, byte num)
    {
        var pool = new T();
        pool.Init(poolName, prefabName, num, new(poolName, Root));
        allPool.Add(poolName, pool);
        return pool;
    }

    public bool HasPool(string poolName) => allPool.ContainsKey(poolName);
    public T? GetPool(string poolName) => allPool.GetValueOrDefault(poolName);

    public void Clear()
    {
        foreach (var pool in allPool.Values) pool.Dispose();
        allPool.Clear();
    }

    /// <summary>Writes how many each pool has at the moment, in place of what was there.</summary>
    public void ToString(StringBuilder sb)
    {
        sb.Clear();
        foreach (var (name, pool) in allPool) sb.Append(name).Append(": ").Append(pool.PoolNum).AppendLine();
    }
}
