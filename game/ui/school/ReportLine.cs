using Game.Framework;

namespace Game.UI;

/// <summary>
/// A figure of the report, and how it has changed: green when that is good for the school, red when it is not, and pale when it has not.
/// </summary>
public sealed class ReportLine : Component
{
    [Bind] readonly DText value = null!, change = null!;
    [Bind] readonly DImage coin = null!, changeCoin = null!;

    /// <summary>Whoever wrote the layout knows: fewer who gave up are better.</summary>
    public bool LessIsBetter { get; set; }

    public void Count(int now, int? before)
    {
        value.Words = $"{now}";
        Compare(now - before, $"{Math.Abs(now - before ?? 0)}");
    }

    /// <summary>A tenth counts; what is smaller is no change.</summary>
    public void Rate(float now, float? before)
    {
        value.Words = $"{now:0.0}";
        float more = MathF.Round(now - before ?? 0, 1);
        Compare(before == null ? null : MathF.Sign(more), $"{MathF.Abs(more):0.0}");
    }

    public void Coins(BigInteger now, BigInteger? before)
    {
        var more = now - before ?? 0;
        (coin.Node.Active, changeCoin.Node.Active) = (true, !more.IsZero);
        (coin.Sprite, value.Words) = User.GetCoinIcon(now);
        (changeCoin.Sprite, string amount) = User.GetCoinIcon(BigInteger.Abs(more));
        Compare(before == null ? null : more.Sign, amount);
    }

    /// <summary>The first report has nothing beside it.</summary>
    void Compare(int? sign, string amount)
    {
        string colour = sign == 0 ? "soft" : sign > 0 != LessIsBetter ? "green" : "red";
        change.Words = sign == null ? "" : $"[{colour}]({(sign < 0 ? "-" : "+")}{amount})[/]";
    }
}
