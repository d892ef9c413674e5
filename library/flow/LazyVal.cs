namespace Kembrel;

/// <summary>Made when it is first read. A null is not kept: the next read tries again.</summary>
public sealed class LazyVal<T>(Func<T?> initial) where T : class
{
    public T? Val => field ??= initial();

    public static implicit operator T?(LazyVal<T> lazy) => lazy.Val;
}
