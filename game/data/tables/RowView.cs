using System.Collections;

namespace Game.Data;

/// <summary>Neighbouring rows of a sorted array, read in either direction. It copies nothing and stays valid with its table.</summary>
public readonly struct RowView<T> : IReadOnlyList<T>
{
    readonly T[] rows;
    readonly int start;
    readonly bool descending;

    internal RowView(T[] rows, int start, int end, bool descending = false)
    {
        this.rows = rows;
        this.start = start;
        Count = Math.Max(0, end - start);
        this.descending = descending;
    }

    public int Count { get; }

    public T this[int index]
    {
        get
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)Count, nameof(index));
            return rows[descending ? start + Count - 1 - index : start + index];
        }
    }

    public T First => this[0];
    public T Last => this[Count - 1];

    public RowView<T> Reverse() => new(rows, start, start + Count, !descending);

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(RowView<T> view) : IEnumerator<T>
    {
        int index = -1;

        public readonly T Current => view[index];
        readonly object? IEnumerator.Current => Current;
        public bool MoveNext() => ++index < view.Count;
        public void Reset() => index = -1;
        public readonly void Dispose() { }
    }
}
