using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Kembrel;

public static class StringExtension
{
    public static bool Exists([NotNullWhen(true)] this string? str) => !string.IsNullOrWhiteSpace(str);

    public static string Repeat(this string str, int count) => string.Concat(Enumerable.Repeat(str, Math.Max(0, count)));

    /// <summary>
    /// "lamp 099" becomes "lamp 100". A text without a number at its end gets so many zeros; the first character is never taken for one.
    /// </summary>
    public static string? IncNumberTail(this string? str, int digitsOfDefaultZeros = 0)
    {
        int start = str == null ? 0 : Math.Max(1, str.AsSpan().TrimEnd("0123456789").Length);
        if (str == null || start >= str.Length) return digitsOfDefaultZeros < 1 ? str : str + new string('0', digitsOfDefaultZeros);
        int next = checked(int.Parse(str.AsSpan(start), CultureInfo.InvariantCulture) + 1);
        return str[..start] + next.ToString($"d{str.Length - start}", CultureInfo.InvariantCulture);
    }
}
