using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;

namespace Kembrel;

/// <summary>Numbers with 58 digits, none of which is easily taken for another, and fingerprints of texts.</summary>
public static class EncodeTools
{
    const string Base58Digits = "123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz";

    public static Dictionary<char, int> Base58DigitsReverseMap =>
        field ??= Base58Digits.Index().ToDictionary(digit => digit.Item, digit => digit.Index);

    public static string? IntToBase58(int num) => ToBase58(num);

    /// <summary>Of a whole number of any length.</summary>
    public static string? IntToBase58(string strNum) => ToBase58(BigInteger.Parse(strNum, CultureInfo.InvariantCulture));

    /// <summary>Tells the log each digit that it reads.</summary>
    public static BigInteger Base58ToBigInteger(string strBase58)
    {
        var value = BigInteger.Zero;
        foreach (char digit in strBase58)
        {
            Log.Verbose(digit.ToString());
            value = value * 58 + Base58DigitsReverseMap[digit];
        }
        return value;
    }

    public static string HashMd5(string plainText) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(plainText)));

    static string? ToBase58(BigInteger value)
    {
        if (value < 0) return null;
        using var text = SGen.New;
        do
        {
            text.Insert(0, Base58Digits[(int)(value % 58)]);
            value /= 58;
        }
        while (value > 0);
        return text.ToString();
    }
}
