namespace Kembrel;

/// <summary>Made when it is first read. Nothing is not remembered: the next reader asks again.</summary>
public sealed class LazyVal<T>(Func<T?> initial) where T : class
{
    public T? Val => field ??= initial();

    public static implicit operator T?(LazyVal<T> lazy) => lazy.Val;
}
