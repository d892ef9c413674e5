using Engine;

namespace Kembrel;

/// <summary>Components that share a list, one for each type.</summary>
public abstract class PoolObj<T> : Component where T : PoolObj<T>
{
    sealed class Shared : List<T>;

    public static List<T> Pool => App.Single<Shared>();
}
