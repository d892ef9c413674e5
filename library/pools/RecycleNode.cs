using System.Collections;
using Engine;

namespace Kembrel;

public enum PoolState { Normal, InUsing, InPool }

/// <summary>Belongs to everything that comes from a pool, and knows the way back.</summary>
public sealed class RecycleNode : Component
{
    int use;                                          // changes when it is handed out and given back
    ObjectPool? pool;

    public PoolState state { get; private set; }

    /// <summary>Nobody has given it back. That includes what has not been handed out yet.</summary>
    public bool InUsing => state != PoolState.InPool;
    public bool InPool => state == PoolState.InPool;

    public void OnSpawn(ObjectPool from)
    {
        pool = from;
        state = PoolState.InUsing;
        use++;
    }
    public void OnRecycle() => (state, use) = (PoolState.InPool, use + 1);

    /// <summary>Gives it back; once is enough.</summary>
    public bool Recycle() => InPool || pool?.Recycle(this) == true;

    /// <summary>Does something after so many seconds and gives it back, unless it has been back by then.</summary>
    public void RegisterRecycleAction(float time, Action? aciton = null)
    {
        int now = use;
        CSP.LazyInst.Do(Wait(), "_", () => use == now && Node.Exists);

        IEnumerator Wait()
        {
            yield return time;
            aciton?.Invoke();
            Recycle();
        }
    }
}
