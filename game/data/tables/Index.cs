using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Game.Data;

/// <summary>A key of whatever rows, for tools.</summary>
public interface IIndex
{
    /// <summary>The fields of the key: "Level", "(BuildID, Level)".</summary>
    string Name { get; }

    /// <summary>No two rows should have the same.</summary>
    bool IsUnique { get; }

    /// <summary>Rows with a key that another before them has.</summary>
    IEnumerable<(IRow Row, object? Key)> Repeated { get; }
}

/// <summary>
/// Rows sorted by a key. Rows with the same key keep the order in which they came; texts compare by character code.
/// </summary>
public sealed class Index<T, K> : IIndex where T : class, IRow
{
    readonly T[] rows;
    readonly K[] keys;
    readonly IComparer<K> order = typeof(K) == typeof(string) ? (IComparer<K>)StringComparer.Ordinal : Comparer<K>.Default;

    public string Name { get; }
    public bool IsUnique { get; }

    /// <param name="name">The compiler writes it: the key as the code has it.</param>
    public Index(T[] rows, Func<T, K> key, bool isUnique = false, [CallerArgumentExpression(nameof(key))] string name = "")
    {
        (Name, IsUnique) = (name.Replace("row => ", "").Replace("row.", ""), isUnique);
        this.rows = rows;
        keys = Array.ConvertAll(rows, row => key(row));
        if (IsSorted()) return;

        int[] places = new int[rows.Length];
        for (int i = 0; i < places.Length; i++) places[i] = i;
        Array.Sort(places, (a, b) => order.Compare(keys[a], keys[b]) is not 0 and var difference ? difference : a - b);
        this.rows = Array.ConvertAll(places, place => rows[place]);
        keys = Array.ConvertAll(places, place => keys[place]);
    }

    public RowView<T> All => new(rows, 0, rows.Length);

    /// <summary>The row with this key; the first of them, should there be more.</summary>
    public T? Find(K key)
    {
        int at = FirstNotBelow(key);
        return Has(key, at) ? rows[at] : null;
    }

    public bool TryFind(K key, [NotNullWhen(true)] out T? row) => (row = Find(key)) != null;

    public RowView<T> FindGroup(K key) => FindRange(key, key);

    /// <summary>The row with this key, else the nearest one below or above it.</summary>
    public T? FindClosest(K key, bool selectLower) => Closest(key, selectLower) is >= 0 and var at && at < rows.Length ? rows[at] : null;

    /// <summary>All rows with this key, else all with the nearest one below or above it.</summary>
    public RowView<T> FindClosestGroup(K key, bool selectLower) =>
        Closest(key, selectLower) is >= 0 and var at && at < rows.Length ? FindGroup(keys[at]) : default;

    /// <summary>The rows whose keys are neither below <paramref name="min"/> nor above <paramref name="max"/>.</summary>
    public RowView<T> FindRange(K min, K max, bool ascendant = true) =>
        new(rows, FirstNotBelow(min), FirstAbove(max), !ascendant);

    public IEnumerable<(IRow Row, object? Key)> Repeated
    {
        get
        {
            for (int i = 1; i < rows.Length; i++)
                if (order.Compare(keys[i - 1], keys[i]) == 0) yield return (rows[i], keys[i]);
        }
    }

    int Closest(K key, bool selectLower)
    {
        int at = FirstNotBelow(key);
        return selectLower && !Has(key, at) ? at - 1 : at;
    }

    bool Has(K key, int at) => at < keys.Length && order.Compare(keys[at], key) == 0;

    int FirstNotBelow(K key) => FirstWhere(key, 0);

    int FirstAbove(K key) => FirstWhere(key, 1);

    /// <summary>The first position whose key compares with <paramref name="key"/> as <paramref name="least"/> or higher.</summary>
    int FirstWhere(K key, int least)
    {
        int low = 0, high = keys.Length;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (Math.Sign(order.Compare(keys[middle], key)) < least) low = middle + 1;
            else high = middle;
        }
        return low;
    }

    bool IsSorted()
    {
        for (int i = 1; i < keys.Length; i++)
            if (order.Compare(keys[i - 1], keys[i]) > 0) return false;
        return true;
    }
}
