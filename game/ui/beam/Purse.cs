using Engine.Ui;

namespace Game.UI;

/// <summary>
/// An amount that the player owns, beside its icon. What still flies there is not counted yet; then the number rolls on, and the icon
/// nods for each that arrives.
/// </summary>
public sealed class Purse : Component, IFrame
{
    const float Nodding = 0.5f;                       // seconds

    Action<BigInteger> write = null!;
    BigInteger owned, flying, wanted, shown;
    bool isShown;
    double nodded = double.NegativeInfinity;

    /// <summary>Where a currency flies to, and what writes the number there.</summary>
    public static Purse At(Node icon, Currency type, Action<BigInteger> write)
    {
        var purse = icon.Add<Purse>();
        purse.write = write;
        Gathering.Instance.Purses[(int)type] = purse;
        return purse;
    }

    public Box Box => Node.Get<Box>()!;

    /// <summary>The player owns so much now.</summary>
    public void Show(BigInteger now)
    {
        owned = now;
        Count();
        if (isShown) return;
        isShown = true;
        write(shown = now);
    }

    /// <summary>The same number, in other words.</summary>
    internal void Rewrite() => write(shown);

    internal void Expect(BigInteger amount)
    {
        flying += amount;
        Count();
    }

    /// <summary>The same for what is owned already: the number steps back at once instead of running down.</summary>
    internal void Hold(BigInteger amount)
    {
        Expect(amount);
        if (isShown && amount.Sign > 0) write(shown = wanted);
    }

    internal void Arrive(BigInteger amount, bool nods)
    {
        flying -= amount;
        Count();
        if (nods) nodded = App.Time.Now;
    }

    void Count() => wanted = BigInteger.Max(owned - flying, 0);

    public void Frame()
    {
        if (isShown && shown != wanted && User.IsInSchool)            // whoever has left owns what belongs to the next one
        {
            var left = wanted - shown;
            write(shown += BigInteger.Abs(left) < 6 ? left.Sign : left / 6);
        }
        float since = (float)(App.Time.Now - nodded) / Nodding;
        if (since > 1 && Node.Scale == Vector3.One) return;
        float nod = since < 1 ? (1 - since) * (1 - since) : 0;
        Node.Scale = new(1 + .3f * nod * MathF.Cos(since * 9));
        Node.Angles = new(0, 0, 16 * nod * MathF.Sin(since * 14));
    }
}
