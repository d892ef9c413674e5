using Game.Traits;

namespace Game.Economy;

/// <summary>
/// Helpers who come for a while: the broom boy picks everything up, the street crier makes the school dearer. Their time goes on while the
/// player is away. Nobody has hired them yet: they can come to a school whose manager was begun by <see cref="Init"/>.
/// </summary>
public sealed class TimeBuffMgr : SchoolMgr<TimeBuffMgr>
{
    /// <summary>The helpers, by their rows of CommercialFunctionInfo.</summary>
    public const int BroomBoy = 1, StreetCrier = 2;

    readonly HashSet<int> active = [];

    /// <summary>Helpers can come to this school.</summary>
    public bool HasBegun { get; private set; }

    static SortedTable<CommercialFunctionInfo> Helpers => DB.CommercialFunctionInfoTable;

    public override void Init()
    {
        HasBegun = true;
        var away = new TimeSpan(User.SchoolTime - User.ShareData.LastLoginOutTicks);
        foreach (var helper in Helpers.All)
        {
            bool wasHere = GetTime(helper.ID) > default(TimeSpan);
            SetTime(helper.ID, GetTime(helper.ID) - away);
            Begin(helper);
            if (wasHere && helper.ID == BroomBoy && !active.Contains(BroomBoy)) Sweep(false);
        }
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnTimeBuffRefresh, OnTimeBuffRefresh);
        ClockMgr.Instance.Every(1, CheckClock);
    }

    /// <summary>How long a helper (CommercialFunctionInfo) stays.</summary>
    public TimeSpan GetTime(int id) => new(id == BroomBoy ? User.TimeBuff_Auto : User.TimeBuff_Attr);

    /// <summary>A helper comes, or stays longer, though not for ever.</summary>
    public void OnTimeBuffRefresh(int id)
    {
        if (Helpers.FindByID(id) is not { } helper) return;
        var (time, most) = (GetTime(id) + TimeSpan.FromMinutes(helper.Time), TimeSpan.FromMinutes(helper.MaxTime));
        SetTime(id, active.Contains(id) && time > most ? most : time);
        Begin(helper);
    }

    void CheckClock()
    {
        foreach (var helper in Helpers.All)
        {
            if (!active.Contains(helper.ID)) continue;
            SetTime(helper.ID, GetTime(helper.ID) - TimeSpan.FromSeconds(1));
            if (GetTime(helper.ID) > default(TimeSpan)) continue;
            active.Remove(helper.ID);
            Help(helper, false);
        }
    }

    void Begin(CommercialFunctionInfo helper)
    {
        if (GetTime(helper.ID) > default(TimeSpan) && active.Add(helper.ID)) Help(helper, true);
    }

    static void SetTime(int id, TimeSpan left)
    {
        long ticks = Math.Max(0, left.Ticks);
        if (id == BroomBoy) User.TimeBuff_Auto = ticks;
        else User.TimeBuff_Attr = ticks;
    }

    static void Help(CommercialFunctionInfo helper, bool isHere)
    {
        if (helper.ID == BroomBoy) Sweep(isHere);
        foreach (string gift in helper.Params.Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (gift.Split(',') is [var id, var value])
                AttributeMgr.Instance.CacAttribute(null, int.Parse(id), isHere ? BigInteger.Parse(value) : -BigInteger.Parse(value));
    }

    /// <summary>He goes along to other schools, and when he leaves he has left all of them.</summary>
    static void Sweep(bool isHere)
    {
        if (!isHere)
            foreach (var school in User.UserData.SceneMap.Values) school.AutoState = false;
        User.AutoState = isHere;
    }
}
