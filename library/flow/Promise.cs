namespace Kembrel;

public interface IPromise<TVal>
{
    Promise<TVal> Resolve(TVal val);
    Promise<TVal> Reject(Exception exception);
}

/// <summary>
/// Something that will be there later, or will have failed. Who listens hears of it in the scheduler's next pass, never inside the call
/// that settles it; who comes after that hears nothing.
/// </summary>
public sealed class Promise<TVal> : IPromise<TVal>, IWaitable
{
    Action<TVal>? resolved;
    Action<Exception>? rejected;

    /// <summary>Until it is settled.</summary>
    public bool KeepWaiting { get; private set; } = true;

    public Promise<TVal> Resolve(TVal val) => Settle(() => resolved?.Invoke(val));
    public Promise<TVal> Reject(Exception exception) => Settle(() => rejected?.Invoke(exception));

    /// <summary>Only the first result counts.</summary>
    Promise<TVal> Settle(Action tell)
    {
        if (!KeepWaiting) return this;
        KeepWaiting = false;
        Skip.New.Start(1).Go(tell);
        return this;
    }

    public Promise<TVal> Then(Action<TVal> callback) => Then(val =>
    {
        callback(val);
        return val;
    });

    public Promise<TRet> Then<TRet>(Func<TVal, TRet> function)
    {
        var next = new Promise<TRet>();
        Verbose(val => next.Resolve(function(val)));
        Catch(error => next.Reject(error));
        return next;
    }

    public Promise<TRet> Then<TRet>(Func<TVal, Promise<TRet>> function)
    {
        var next = new Promise<TRet>();
        Verbose(val => function(val).Verbose(ret => next.Resolve(ret)).Catch(error => next.Reject(error)));
        Catch(error => next.Reject(error));
        return next;
    }

    public Promise<TVal> Catch(Action<Exception> callback)
    {
        rejected += callback;
        return this;
    }

    /// <summary>Listens without a promise of its own.</summary>
    public Promise<TVal> Verbose(Action<TVal> callback)
    {
        resolved += callback;
        return this;
    }

    /// <summary>All values in the order of the promises. If one of them fails, it never comes.</summary>
    public static Promise<TVal[]> All(params Promise<TVal>[] promises)
    {
        int finished = 0;
        var ret = new TVal[promises.Length];
        for (int i = 0; i < promises.Length; i++)
        {
            int index = i;
            promises[i].Verbose(val =>
            {
                ret[index] = val;
                finished++;
            });
        }
        return Condition.New.Start(_ => finished >= ret.Length).AsPromise(ret);
    }
}

public static class Promise
{
    public static Promise<TVal[]> All<TVal>(params Promise<TVal>[] promises) => Promise<TVal>.All(promises);
}
