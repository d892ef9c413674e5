using Engine.Ui;
using Game.World;

namespace Game.UI;

/// <summary>
/// Brings what was picked up to its number on the beam. A sweep of the hand is a little tune and a stream of coins; what gathers
/// itself drifts there without a sound.
/// </summary>
public sealed class Gathering : SchoolMgr<Gathering>
{
    const float Wave = 0.03f, Between = 0.05f, Pause = 0.12f;         // seconds: for each cell from the finger, to the next, at least
    const float Arrival = 0.8f;                                       // seconds until the first has flown there
    const float Above = 6.5f, Line = 1.9f;                        // cells from the finger to the numbers, and from one to the next

    const float Softer = 0.95f;                                       // than the coin before
    const float Apart = 60;                                           // units
    const int Pieces = 6;                                             // of a reward

    /// <summary>Each sweep has another one, coin by coin, in half tones. Higher would be shrill.</summary>
    static readonly int[][] tunes =
    [
        [0, 2, 4, 7, 9, 7, 9, 12, 9, 12, 14, 12, 14, 16, 14],
        [-5, 0, 2, 4, 7, 4, 7, 9, 7, 12, 9, 12, 14, 16, 12],
        [0, 4, 7, 4, 7, 9, 12, 9, 12, 14, 12, 16, 14, 12, 16],
        [-3, 0, 4, 2, 4, 7, 9, 7, 12, 9, 14, 12, 14, 12, 16],
    ];

    readonly BigInteger[] sums = new BigInteger[(int)Currency.Diamond + 1];
    Vector3? finger;
    int swept, sweeps, paid;

    /// <summary>What a screen has paid is still on its way.</summary>
    public bool IsPaying => paid > 0;

    /// <summary>By the currency that they count.</summary>
    internal Purse?[] Purses { get; } = new Purse?[(int)Currency.Diamond + 1];

    public override void Init()
    {
        var yard = MoneyMgr.Instance;
        yard.SweepBegins += Begin;
        yard.Taken += Take;
        yard.SweepEnds += End;
    }

    /// <summary>Nothing flies to the beam while it is away, for a house that is put up.</summary>
    Purse? Seen(Currency type) => Purses[(int)type] is { IsLive: true, Box.Place.Width: > 0 } purse ? purse : null;

    void Begin(Vector3 place)
    {
        (finger, swept) = (place, 0);
        sweeps++;
        Array.Clear(sums);
    }

    /// <summary>Whatever was taken in one sweep has one tune, and one number for each currency.</summary>
    void End()
    {
        var place = finger!.Value;
        finger = null;
        if (swept > 1)
            ClockMgr.Instance.After(Arrival + Between * swept, () => AudioMgr.Instance.Play("gathered"));
        int line = 0;
        for (var type = Currency.Coin; (int)type < sums.Length; type++)
            if (sums[(int)type] is { Sign: > 0 } sum)
                UIShowProfit.Show(Ground.Open.Node, place + new Vector3(0, Above + Line * line++, 0), User.GetCoinIcon(type, sum));
    }

    /// <summary>What the player was given leaves the button that gave it, each currency in one stream.</summary>
    public void Pay(Node from, IEnumerable<Reward> rewards)
    {
        foreach (var gifts in rewards.GroupBy(reward => (Currency)reward.Id, reward => reward.Amount))
        {
            var amount = gifts.Aggregate(BigInteger.Add);
            Pay(from, gifts.Key, amount, (int)BigInteger.Min(amount, Pieces));
        }
    }

    /// <summary>
    /// The player owns an amount already, and is still to see it come: until then the beam does not count it. Less than nothing counts it again.
    /// </summary>
    public void Hold(Currency type, BigInteger amount) => Purses[(int)type]?.Hold(amount);

    /// <summary>A screen pays: so many pieces leave it. The amount must be the player's by the time the first arrives.</summary>
    public void Pay(Node from, Currency type, BigInteger amount, int pieces)
    {
        if (Seen(type) is not { } purse) return;
        var place = from.Get<Box>()!.Place;
        for (int i = 0; i < pieces; i++)
        {
            var part = amount * (i + 1) / pieces - amount * i / pieces;
            var (sin, cos) = MathF.SinCos(i * 2.4f);  // each from a spot of its own
            purse.Expect(part);
            paid++;
            Play(i, 0);
            App.Interface.Air.Send(User.GetCoinIcon(type, amount).Icon, place.Centre + new Vector2(cos, sin) * Apart,
                place.Height, purse.Box, Between * i, Pause,
                () =>
                {
                    paid--;
                    purse.Arrive(part, true);
                });
        }
    }

    /// <summary>A pickup leaves its place in the world.</summary>
    void Take(Currency type, BigInteger amount, Vector3 place)
    {
        sums[(int)type] += amount;
        if (Seen(type) is not { } purse || App.World.Camera is not { } eye || eye.ToScreen(place) is not { } pixels) return;
        var screen = App.Screen.Size;
        if (App.Interface.IsShaded || MoneyMgr.Instance.IsOutOfSight) return;                             // nobody saw it
        if (pixels.X < 0 || pixels.Y < 0 || pixels.X > screen.X || pixels.Y > screen.Y) return;
        float scale = App.Interface.Canvas.Size.X / screen.X;
        float size = Vector2.Distance(eye.ToScreen(place + eye.Node.World.X.AsVector3()) ?? pixels, pixels) * 1.35f * scale;
        var (lag, rest) = (0f, -1f);
        if (finger is { } from)
        {
            lag = Wave * Vector3.Distance(from, place);
            rest = Pause + Between * swept;
            Play(swept++, lag);
        }
        purse.Expect(amount);
        App.Interface.Air.Send(User.GetCoinIcon(type, amount).Icon, pixels * scale, size, purse.Box, lag, rest,
            () => purse.Arrive(amount, rest >= 0));
    }

    /// <summary>Up and up, for a long sweep round the top, and each a little softer: it is heard a thousand times an hour.</summary>
    void Play(int number, float lag)
    {
        var tune = tunes[sweeps % tunes.Length];
        float pitch = MathF.Pow(2, tune[Math.Min(number, tune.Length - 1)] / 12f);
        ClockMgr.Instance.After(lag + Between * number, () => AudioMgr.Instance.Play("gather", MathF.Pow(Softer, number), pitch));
    }
}
