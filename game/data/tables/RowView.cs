using System.Collections;

namespace Game.Data;

/// <summary>Neighbouring rows of a sorted array, read in either direction. It copies nothing and stays valid with its table.</summary>
public readonly struct RowView<T> : IReadOnlyList<T>
{
    readonly T[] _rows;
    readonly int _start;
    readonly bool _descending;

    internal RowView(T[] rows, int start, int end, bool descending = false)
    {
        _rows = rows;
        _start = start;
        Count = Math.Max(0, end - start);
        _descending = descending;
    }

    public int Count { get; }

    public T this[int index]
    {
        get
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)Count, nameof(index));
            return _rows[_descending ? _start + Count - 1 - index : _start + index];
        }
    }

    public T First => this[0];
    public T Last => this[Count - 1];

    public RowView<T> Reverse() => new(_rows, _start, _start + Count, !_descending);

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(RowView<T> view) : IEnumerator<T>
    {
        int _index = -1;

        public readonly T Current => view[_index];
        readonly object? IEnumerator.Current => Current;
        public bool MoveNext() => ++_index < view.Count;
        public void Reset() => _index = -1;
        public readonly void Dispose() { }
    }
}
