namespace Game.Economy;

/// <summary>What the school's report counts.</summary>
public enum Figure { Entered = 1, Finished, Left, Earned, Spent, Wages }

/// <summary>
/// The books of the school: who came and went, what came in and went out since the last report. The last five stay, and the last two whole ones.
/// A season here is the time of one report, and not one of the calendar.
/// </summary>
public sealed class ManagementDataMgr : SchoolMgr<ManagementDataMgr>
{
    const int Kept = 5;

    ManagementData data = new();

    /// <summary>A report is complete; its number comes along.</summary>
    public event Action<int>? ReportIsReady;

    static SceneData Records => User.SceneData;

    public override void Init()
    {
        ResetData();
        GameEventMgr.Instance.Register(GameEventEnum.CoinRefresh,
            (change, _, _) => SetData(change > 0 ? Figure.Earned : Figure.Spent, BigInteger.Abs(change)));
        ClockMgr.Instance.Every(GlobalSetting.ReportTime / 1000f, Refresh, ClockType.fixdUpdate);
    }

    /// <summary>Adds to a figure of the running report.</summary>
    public void SetData(Figure figure, BigInteger value)
    {
        switch (figure)
        {
            case Figure.Entered: data.EnterNumber += (int)value; break;
            case Figure.Finished: data.FinishNumber += (int)value; break;
            case Figure.Left: data.OutNumber += (int)value; break;
            case Figure.Earned: data.GetMoney = (data.GetMoney.ToBigInteger() + value).ToByteString(); break;
            case Figure.Spent: data.PayMoney = (data.PayMoney.ToBigInteger() + value).ToByteString(); break;
            case Figure.Wages: data.MasterWages = (data.MasterWages.ToBigInteger() + value).ToByteString(); break;
        }
    }

    /// <summary>A report, empty if it is too old.</summary>
    public ManagementData GetManagement(int id) => Records.ManagedataInfo.GetValueOrDefault(id) ?? new();

    /// <summary>The last whole season before a report, if it is still kept: one that the end of a visit cut short is a poor measure.</summary>
    public ManagementData? GetSeasonBefore(int id) => Whole.FirstOrDefault(season => season.Key < id).Value;

    /// <summary>The newest first. Wages are written only when a season closes, so they tell which are whole.</summary>
    static IEnumerable<KeyValuePair<int, ManagementData>> Whole =>
        Records.ManagedataInfo.Where(season => !season.Value.Wages.IsEmpty).OrderByDescending(season => season.Key);

    /// <summary>A report is read beside the season before it, so both must still be there. The first has none.</summary>
    public bool MayRead(int id) => Records.ManagedataInfo.TryGetValue(id, out var report) &&
        (GetSeasonBefore(id) != null || Records.ManagedataInfo.ContainsKey(1) || report == GetSeasonBefore(Records.ManagedataID));

    /// <summary>The report is closed with the rates of the moment, and the next one begins.</summary>
    void Refresh()
    {
        int id = Records.ManagedataID;
        data.RoleEnterSpeed = User.GetStudentSpeed * 60;
        data.RoleFinishSpeed = (Income.Instance.FinishSpeed * 60 / Share).ToByteString();
        data.GetMoneySpeed = Records.GetMoneySpeed;
        BigInteger wages = 0;
        foreach (var master in AbilityMasterMgr.Instance.AmList) wages += master.GetMasterWages();
        data.Wages = wages.ToByteString();
        ResetData();
        ReportIsReady.Tell(id);
    }

    void ResetData()
    {
        data = new();
        Records.ManagedataID++;
        Records.ManagedataInfo[Records.ManagedataID] = data;
        var measures = Whole.Take(2).Select(season => season.Key);
        int[] old = [.. Records.ManagedataInfo.Keys.Where(id => id < Records.ManagedataID - Kept).Except(measures)];
        foreach (int id in old) Records.ManagedataInfo.Remove(id);
    }
}
