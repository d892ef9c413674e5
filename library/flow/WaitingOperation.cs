using System.Collections;
using Engine;

namespace Kembrel;

/// <summary>What a routine sleeps on. Whoever hands one to a routine lets go of it: it is used again.</summary>
public abstract class WaitingOperation : IWaitable
{
    /// <summary>When the wait began, by the scheduler's clock.</summary>
    public long TimeStart { get; private set; }

    public virtual bool KeepWaiting => !IsExpired(CSP.LazyInst.Clock());
    public abstract bool IsExpired(long timeMS);
    public abstract void Recycle();

    public void SetStartTimeMS(long timeMS) => TimeStart = timeMS;

    /// <summary>Calls back when the wait is over.</summary>
    public Proc Go(Action? callback = null) => CSP.LazyInst.Do(Yield(callback), "_");

    public IEnumerator Yield(Action? callback = null)
    {
        yield return this;
        callback?.Invoke();
    }
}

/// <summary>Each kind keeps those that were used, so that waiting takes no memory.</summary>
public abstract class WaitingOperation<T> : WaitingOperation where T : WaitingOperation<T>, new()
{
    sealed class Used : Stack<T>;

    public static T New => App.Single<Used>().TryPop(out var used) ? used : new T();

    public sealed override void Recycle() => App.Single<Used>().Push((T)this);
}
