using Game.World;

namespace Game.Economy;

/// <summary>
/// What has really come in during the last five minutes. <see cref="Income"/> reckons what the school earns while nobody is there; this is what
/// tells whether a decision has paid.
/// </summary>
public sealed class Takings : SchoolMgr<Takings>
{
    const float Part = 10;                            // seconds
    const int Parts = 30, InMinute = (int)(60 / Part);
    const int Enough = 2 * InMinute;                  // before that, one lesson more or less would change the figure too much

    readonly Dictionary<(Currency Type, BuildingItem? Where), BigInteger[]> earned = [];
    int part;                                         // which of them is going on, counted from the start

    public override void Init()
    {
        MoneyMgr.Instance.Earned += Book;
        ClockMgr.Instance.Every(Part, BeginPart, ClockType.fixdUpdate);
        Dispatcher.Instance.AddEventListener(BuildingNews.Gone, building =>
        {
            foreach (var type in Enum.GetValues<Currency>()) earned.Remove((type, building));
        });
    }

    /// <summary>In a minute, in the whole school or by the work of one building.</summary>
    public BigInteger PerMinute(Currency type, BuildingItem? where = null)
    {
        if (part < Enough || !earned.TryGetValue((type, where), out var parts)) return 0;
        var sum = -parts[part % Parts];               // what is going on would make the figure jump
        foreach (var amount in parts) sum += amount;
        return sum * InMinute / Math.Min(part, Parts - 1);
    }

    public void Book(Currency type, BigInteger amount, BuildingItem? where)
    {
        Add((type, null));
        if (where != null) Add((type, where));

        void Add((Currency, BuildingItem?) of)
        {
            if (!earned.TryGetValue(of, out var parts)) earned[of] = parts = new BigInteger[Parts];
            parts[part % Parts] += amount;
        }
    }

    void BeginPart()
    {
        part++;
        foreach (var parts in earned.Values) parts[part % Parts] = 0;
    }
}
