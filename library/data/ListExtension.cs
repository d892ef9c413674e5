namespace Kembrel;

/// <summary>Lists as queues and stacks, and one thing done to all elements. A queue takes in at the front, a stack at the back.</summary>
public static class ListExtension
{
    public static List<T> PushFirst<T>(this List<T> list, T t)
    {
        list.Insert(0, t);
        return list;
    }

    public static List<T> PushLast<T>(this List<T> list, T t)
    {
        list.Add(t);
        return list;
    }

    public static List<T> PopFirst<T>(this List<T> list, ref T elem)
    {
        elem = list.PopFirst();
        return list;
    }

    public static List<T> PopLast<T>(this List<T> list, ref T elem)
    {
        elem = list.PopLast();
        return list;
    }

    public static T PopFirst<T>(this List<T> list)
    {
        if (list.Count == 0) throw new InvalidOperationException("List pop first elem error: empty list");
        var first = list[0];
        list.RemoveAt(0);
        return first;
    }

    public static T PopLast<T>(this List<T> list) =>
        list.Count > 0 ? list.Pop() : throw new InvalidOperationException("List pop last elem error: empty list");

    public static List<T> StackPush<T>(this List<T> list, T t) => list.PushLast(t);
    public static T StackPop<T>(this List<T> list) => list.PopLast();
    public static List<T> QueuePush<T>(this List<T> list, T t) => list.PushFirst(t);
    public static T QueuePop<T>(this List<T> list) => list.PopLast();

    public static void Push<T>(this List<T> list, T item) => list.Add(item);

    /// <summary>Only what is not in the list yet. The answer is always false.</summary>
    public static bool Append<T>(this List<T> list, T item)
    {
        if (!list.Contains(item)) list.Add(item);
        return false;
    }

    public static T Pop<T>(this List<T> list)
    {
        var last = list[^1];
        list.RemoveAt(list.Count - 1);
        return last;
    }

    public static T First<T>(this List<T> list) => list[0];
    public static T Last<T>(this List<T> list) => list[^1];

    public static T RandomElem<T>(this List<T> list) =>
        list.Count > 0 ? list[Random.Shared.Next(list.Count)]
            : throw new InvalidOperationException("cannot call RandomElem for a empty list");

    /// <summary>A shuffled copy.</summary>
    public static List<T> Shuffle<T>(this List<T> list) => new List<T>(list).ShuffleInPlace();

    public static List<T> ShuffleInPlace<T>(this List<T> list)
    {
        for (int k = list.Count - 1; k > 0; k--)
        {
            int j = Random.Shared.Next(k + 1);
            (list[j], list[k]) = (list[k], list[j]);
        }
        return list;
    }

    public static List<TTo> Map<T, TTo>(this List<T> list, Func<T, TTo> mapper) => list.ConvertAll(each => mapper(each));

    public static List<T> Filter<T>(this List<T> list, Func<T, bool> condition)
    {
        var passed = new List<T>(list.Count / 4 + 1);
        foreach (var each in list)
            if (condition(each)) passed.Add(each);
        return passed;
    }

    /// <summary>Asks twice about whatever stays: the condition must not change its mind.</summary>
    public static List<T> InPlaceFilter<T>(this List<T> list, Func<T, bool> condition)
    {
        int removed = 0;
        for (int i = 0; i < list.Count; i++)
            if (!condition(list[i])) removed++;
            else if (condition(list[i]) && removed > 0) list[i - removed] = list[i];
        return list.ChangeLength(list.Count - removed);
    }

    /// <summary>Cuts the list, or fills it up with defaults.</summary>
    public static List<T> ChangeLength<T>(this List<T> list, int length)
    {
        if (length < 0) throw new ArgumentException("the new length must be >= 0.");
        if (length < list.Count) list.RemoveRange(length, list.Count - length);
        list.EnsureCapacity(length);
        while (list.Count < length) list.Add(default!);
        return list;
    }

    public static TTo Reduce<T, TTo>(this IEnumerable<T> all, Func<TTo, T, TTo> reducer, TTo initValue) =>
        all.Aggregate(initValue, reducer);

    public static void ForEach<T>(this IEnumerable<T> all, Action<T> action)
    {
        foreach (var each in all) action(each);
    }

    /// <summary>With the index. The list may grow or shrink on the way.</summary>
    public static void ForEach<T>(this IList<T> list, Action<T, int> action)
    {
        for (int i = 0; i < list.Count; i++) action(list[i], i);
    }

    /// <summary>The prefix, then a blank and the text of each element, of as many as are wanted; 0 stands for all.</summary>
    public static string ToItemsString<T>(this IEnumerable<T> all, string prefix = "", int maxCount = 0)
    {
        using var text = SGen.Start(prefix);
        foreach (var each in maxCount > 0 ? all.Take(maxCount) : all) text.Append(' ').Append(each);
        return text.ToString();
    }
}
