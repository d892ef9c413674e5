using System.Collections;
using Engine;

namespace Kembrel;

/// <summary>Starts routines, and makes promises of whatever a routine can wait for.</summary>
public static class CSPExtension
{
    public static Proc Go(this IEnumerator routine, string tag) => CSP.LazyInst.Do(routine, tag);

    /// <summary>Runs to the end inside the call, waits for nothing, and returns what was handed out.</summary>
    public static List<object?>? GoSync(this IEnumerator routine, string tag = "")
    {
        List<object?>? results = null;
        while (routine.MoveNext())
            if (routine.Current is Result result) (results ??= []).Add(result.Val);
        return results;
    }

    public static IEnumerator YieldOnce<T, TVal>(T yieldVal, Promise<TVal> promise, TVal defaultVal)
    {
        yield return yieldVal;
        promise.Resolve(defaultVal);
    }

    public static Promise<TVal> AsPromise<TVal>(this Operation operation, TVal defaultVal) => Await(operation, defaultVal);
    public static Promise<TVal> AsPromise<TVal>(this IWaitable wait, TVal defaultVal) => Await(wait, defaultVal);
    public static Promise<TVal> AsPromise<TVal>(this Wait wait, TVal defaultVal) => Await(wait, defaultVal);
    public static Promise<TVal> AsPromise<TVal>(this IEnumerator routine, TVal defaultVal) => Await(routine, defaultVal);
    public static Promise<object?> AsPromise(this IEnumerator routine) => Await<object?>(routine, null);
    public static Promise<object?> AsPromise(this IWaitable wait) => Await<object?>(wait, null);

    static Promise<TVal> Await<TVal>(object wait, TVal defaultVal)
    {
        var promise = new Promise<TVal>();
        YieldOnce(wait, promise, defaultVal).Go("_").Failed = error => promise.Reject(error);
        return promise;
    }
}
