using System.Text;

namespace Kembrel;

/// <summary>Lends text buffers that keep their room from one text to the next: <c>SGen.New.Append("a").Append(1).End</c>.</summary>
public static class SGen
{
    static readonly Lock MutexInd = new();
    static readonly List<StringBuilder> BuilderPool = [];             // returned at the front, lent from the back
    static readonly Dictionary<int, StringBuilder> BuilderInUse = [];
    static int firstAvailableInd;

    public static Builder New => GetBuilder();
    public static int CountInPool { get { lock (MutexInd) return BuilderPool.Count; } }
    public static int CountInUse { get { lock (MutexInd) return BuilderInUse.Count; } }

    public static Builder GetBuilder()
    {
        lock (MutexInd)
        {
            if (BuilderPool.Count == 0) BuilderPool.Add(new());
            if (firstAvailableInd == int.MaxValue) firstAvailableInd = 0;
            while (BuilderInUse.ContainsKey(firstAvailableInd)) firstAvailableInd++;
            int id = firstAvailableInd++;
            BuilderInUse[id] = BuilderPool[^1];
            BuilderPool.RemoveAt(BuilderPool.Count - 1);
            return new() { Id = id };
        }
    }

    /// <summary>A text as it is, or with arguments a format for them.</summary>
    public static Builder Start(string? value, params object?[]? args)
    {
        if (args is not { Length: > 0 }) return New.Append(value);
        string text = string.IsNullOrWhiteSpace(value) ? "" : string.Format(value, args);      // a bad format borrows no buffer
        return New.Append(text);
    }

    /// <summary>Takes a buffer back. Its handle must not be used afterwards, since the next one may get the same id.</summary>
    public static bool Collect(int id)
    {
        lock (MutexInd)
        {
            if (!BuilderInUse.Remove(id, out var buffer)) return false;
            BuilderPool.Insert(0, buffer.Clear());
            firstAvailableInd = Math.Min(firstAvailableInd, id);
            return true;
        }
    }

    static StringBuilder? Find(int id)
    {
        lock (MutexInd) return BuilderInUse.GetValueOrDefault(id);
    }

    /// <summary>
    /// Builds one text. Once released, edits do nothing. There is no finalizer, which could take a buffer away from a text that
    /// is still being read: a builder that nobody releases costs its buffer.
    /// </summary>
    public sealed class Builder : IDisposable
    {
        /// <summary>-1 once the builder has been released.</summary>
        public int Id { get; set; } = -1;

        public int Length => MStringBuilder?.Length ?? 0;

        /// <summary>The text; gives the buffer back.</summary>
        public string End => GetStringAndRelease();

        StringBuilder? MStringBuilder => Find(Id);

        public Builder this[object? value] => Append(value);
        public Builder this[char[]? value] => Append(value);

        /// <summary>Numbers and characters go in without a text of their own.</summary>
        public Builder Append<T>(T value) => After(MStringBuilder?.Append($"{value}"));
        public Builder Append(char[]? value) => After(MStringBuilder?.Append(value));
        public Builder Append(char value, int repeatCount) => After(MStringBuilder?.Append(value, repeatCount));
        public Builder Append(string? value, int startIndex, int count) => After(MStringBuilder?.Append(value, startIndex, count));
        public Builder Append(char[]? value, int startIndex, int charCount) => After(MStringBuilder?.Append(value, startIndex, charCount));

        public Builder AppendFormat(string format, params object?[] args) => After(MStringBuilder?.AppendFormat(format, args));
        public Builder AppendFormat(IFormatProvider? provider, string format, params object?[] args) =>
            After(MStringBuilder?.AppendFormat(provider, format, args));

        public Builder AppendLine(string? value = null) => After(MStringBuilder?.AppendLine(value));

        public Builder Insert<T>(int index, T value) => After(MStringBuilder?.Insert(index, value?.ToString()));
        public Builder Insert(int index, char[]? value) => After(MStringBuilder?.Insert(index, value));
        public Builder Insert(int index, string? value, int count) => After(MStringBuilder?.Insert(index, value, count));
        public Builder Insert(int index, char[]? value, int startIndex, int charCount) =>
            After(MStringBuilder?.Insert(index, value, startIndex, charCount));

        public Builder Remove(int startIndex, int length) => After(MStringBuilder?.Remove(startIndex, length));
        public Builder Replace(string oldValue, string? newValue) => After(MStringBuilder?.Replace(oldValue, newValue));
        public Builder Replace(char oldValue, char newValue) => After(MStringBuilder?.Replace(oldValue, newValue));
        public Builder Replace(string oldValue, string? newValue, int startIndex, int count) =>
            After(MStringBuilder?.Replace(oldValue, newValue, startIndex, count));
        public Builder Replace(char oldValue, char newValue, int startIndex, int count) =>
            After(MStringBuilder?.Replace(oldValue, newValue, startIndex, count));
        public Builder Clear() => After(MStringBuilder?.Clear());

        public Builder CopyTo(int sourceIndex, char[] destination, int destinationIndex, int count)
        {
            MStringBuilder?.CopyTo(sourceIndex, destination, destinationIndex, count);
            return this;
        }

        public string? Get(int startIndex, int length) => MStringBuilder?.ToString(startIndex, length);
        public int EnsureCapacity(int capacity) => MStringBuilder?.EnsureCapacity(capacity) ?? -1;

        public override string ToString() => MStringBuilder?.ToString() ?? "";

        public string GetStringAndRelease()
        {
            string text = ToString();
            RecycleSelf();
            return text;
        }

        public string GetStringAndClear()
        {
            string text = ToString();
            Clear();
            return text;
        }

        public void RecycleSelf()
        {
            Collect(Id);
            Id = -1;
        }

        public void Dispose() => RecycleSelf();

        /// <summary>Whether both are live and hold the same text in buffers of the same size.</summary>
        public bool Equals(Builder? builder) =>
            MStringBuilder is { } mine && builder?.MStringBuilder is { } other && mine.Capacity == other.Capacity && mine.Equals(other);

        Builder After(StringBuilder? _) => this;
    }
}
