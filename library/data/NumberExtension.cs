namespace Kembrel;

public static class IntExtension
{
    /// <summary>Wraps around when the result has no room.</summary>
    public static int Pow(this int v, uint pow)
    {
        int result = 1;
        for (; pow > 0; pow >>= 1, v *= v)
            if ((pow & 1) != 0) result *= v;
        return result;
    }

    // A number that counts parts of which so many make a whole. Less than two make none.

    public static int IntegerPart(this int v, int digit) => digit >= 2 ? v / digit : v;
    public static int DecimalPart(this int v, int digit) => digit >= 2 ? v % digit : 0;
    public static float RealPart(this int v, int digit) => digit >= 2 ? (float)v / digit : v;

    public static void Repeat(this int v, Action<int> cb)
    {
        for (int i = 0; i < v; i++) cb(i);
    }
}

public static class FloatExtension
{
    public static bool AlmostZero(this float v, float threshold = 1e-7f) => -threshold < v && v < threshold;
    public static bool EqualsTo(this float v, float vAnother, float threshold = 1e-7f) => (v - vAnother).AlmostZero(threshold);
}

public static class DateTimeExtension
{
    static readonly DateTime StartTimeForTimeSamp = new(1970, 1, 1);

    /// <summary>Milliseconds since 1970, by whatever clock the time was read from.</summary>
    public static long GetTimeStamp(this DateTime time) => (long)(time - StartTimeForTimeSamp).TotalMilliseconds;
}
