/*
 * Helpers over arrays, in which the two shorter Map overloads wrap their converter and end in the
 * loop of the third, so a change there reaches them all.
 */
namespace Kembrel;

public static class ArrayExtension
{
    public static TTo[] Map<T, TTo>(this T[] array, Func<T, TTo> converter) => array.Map((each, _, _) => converter(each));
    public static TTo[] Map<T, TTo>(this T[] array, Func<T, int, TTo> converter) => array.Map((each, index, _) => converter(each, index));

    public static TTo[] Map<T, TTo>(this T[] array, Func<T, int, T[], TTo> converter)
    {
        var mapped = new TTo[array.Length];
        for (int i = 0; i < array.Length; i++) mapped[i] = converter(array[i], i, array);
        return mapped;
    }

    public static List<T> Filter<T>(this T[] array, Func<T, bool> predicate) => [.. array.Where(predicate)];
    /// <summary>
    /// Without a match this gives default(T), so in an int array a found 0 and no match look alike.
    /// </summary>
    public static T? Find<T>(this T[] array, Func<T, bool> predicate) => array.FirstOrDefault(predicate);
    public static TTo Reduce<T, TTo>(this T[] array, Func<TTo, T, TTo> reducer, TTo startVal) => array.Aggregate(startVal, reducer);

    public static void ForEach<T>(this T[] array, Action<T, int, T[]> action)
    {
        for (int i = 0; i < array.Length; i++) action(array[i], i, array);
    }

    /// <summary>
    /// Next(0) gives 0, so an empty array throws IndexOutOfRangeException.
    /// </summary>
    public static T RandomElem<T>(this T[] array) => array[Random.Shared.Next(array.Length)];
}
