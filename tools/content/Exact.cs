using System.Globalization;
using System.Numerics;

namespace Game.Content;

/// <summary>A fraction of any size, so that a curve's numbers come out the same everywhere and to the last digit.</summary>
public readonly struct Exact : IComparable<Exact>
{
    const int LongestPower = 100_000;                 // bits: whoever writes more has slipped, and would wait for hours
    const int MostSteps = 100_000;

    readonly BigInteger top;
    readonly BigInteger below; // bottom less one, so that the default is zero

    public Exact(BigInteger top, BigInteger bottom)
    {
        if (bottom.IsZero) throw new FormulaException("division by zero");
        var common = BigInteger.GreatestCommonDivisor(top, bottom) * bottom.Sign;
        this.top = top / common;
        below = bottom / common - 1;
    }

    public static implicit operator Exact(BigInteger whole) => new(whole, 1);
    public static implicit operator Exact(int whole) => new(whole, 1);
    public static implicit operator Exact(bool truth) => truth ? 1 : 0;

    BigInteger Bottom => below + 1;
    public bool IsWhole => below.IsZero;

    public static Exact operator +(Exact a, Exact b) => new(a.top * b.Bottom + b.top * a.Bottom, a.Bottom * b.Bottom);
    public static Exact operator -(Exact a, Exact b) => a + -b;
    public static Exact operator -(Exact a) => new(-a.top, a.Bottom);
    public static Exact operator *(Exact a, Exact b) => new(a.top * b.top, a.Bottom * b.Bottom);
    public static Exact operator /(Exact a, Exact b) => new(a.top * b.Bottom, a.Bottom * b.top);
    public static Exact operator %(Exact a, Exact b) => a - b * (a / b).Floor();

    public Exact Power(Exact exponent)
    {
        if (!exponent.IsWhole) return NineDigits(Math.Pow(ToDouble(), exponent.ToDouble()));
        if (BigInteger.Abs(exponent.top) * Math.Max(top.GetBitLength(), Bottom.GetBitLength()) > LongestPower)
            throw new FormulaException($"a power of {exponent} is too large");
        int times = (int)exponent.top;
        var (over, under) = times < 0 ? (Bottom, top) : (top, Bottom);
        return new(BigInteger.Pow(over, Math.Abs(times)), BigInteger.Pow(under, Math.Abs(times)));
    }

    /// <summary>As much of an inexact result as is the same on every machine.</summary>
    static Exact NineDigits(double number)
    {
        if (!double.IsFinite(number)) throw new FormulaException("the root of a negative number");
        int beforePoint = number == 0 ? 0 : (int)Math.Ceiling(Math.Log10(Math.Abs(number)));
        Exact unit = ((Exact)10).Power(beforePoint - 9);
        return unit * new BigInteger(Math.Round(number / unit.ToDouble()));
    }

    public BigInteger Floor() => (top - (top % Bottom + Bottom) % Bottom) / Bottom;
    public BigInteger Ceiling() => -(-this).Floor();
    public BigInteger Round() => (this + new Exact(1, 2)).Floor();

    /// <summary>The first digits and then zeros: 17 733 is nicer as 18 000.</summary>
    public BigInteger Nice(int digits)
    {
        int zeros = BigInteger.Abs(Round()).ToString().Length - digits;
        if (zeros <= 0) return Round();
        var unit = BigInteger.Pow(10, zeros);
        return (this / unit).Round() * unit;
    }

    public BigInteger Whole() =>
        IsWhole ? top : throw new FormulaException($"{this} is not whole: say round, floor or ceil");

    /// <summary>How many digits or rows there shall be.</summary>
    public int Count() =>
        BigInteger.Abs(Whole()) <= MostSteps ? (int)top : throw new FormulaException($"{this} is too large");

    public double ToDouble() => (double)top / (double)Bottom;

    public int CompareTo(Exact other) => (top * other.Bottom).CompareTo(other.top * Bottom);

    public override string ToString() =>
        IsWhole ? top.ToString() : ToDouble().ToString("0.######", CultureInfo.InvariantCulture);
}

public sealed class FormulaException(string reason) : Exception(reason);
