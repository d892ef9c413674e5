using System.Globalization;
using System.Numerics;
using System.Text;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.World;

namespace Play;

/// <summary>What became of the school: its pace at some minutes, when each thing came, and what could not be had.</summary>
sealed class Chronicle
{
    public const double Glance = 5;                   // seconds from one look at the school to the next

    const int MostRefusals = 12;

    static readonly int[] told = [1, 5, 10, 20, 30, 60, 120, 180, 240, 360, 480, 720, 960, 1440];

    /// <summary>All that has come in up to a moment.</summary>
    readonly record struct Tally(double Minute, BigInteger Coins, BigInteger Honour, BigInteger Medals, int Graduates);

    readonly List<Tally> looks = [];                  // of the last three minutes
    readonly List<string> table = [], firsts = [], csv = ["minute,coins/min,honour/min,medals/min,students/min,coins,title,honour level"];
    readonly HashSet<string> known = [];
    readonly Dictionary<string, int> missed = [];
    BigInteger coins, honour, medals;
    double idleSince = -1, longestIdle, lastReward, longestWait;
    string open = "";

    static UserInfo User => UserInfo.Instance;

    /// <summary>Minutes of play.</summary>
    public double Minute { get; private set; }

    /// <summary>Coins in a minute.</summary>
    public double Income => Rate(look => look.Coins);

    /// <summary>The player is in a school again.</summary>
    public void Listen()
    {
        MoneyMgr.Instance.Taken += (currency, amount, _) =>
        {
            if (currency == Currency.Coin) coins += amount;
            else if (currency == Currency.Honor) honour += amount;
            else medals += amount;
        };
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnSystemOpen, system => First($"{system} opens"));
        First($"school {SceneMgr.Instance.SceneId % 1000}: {SceneMgr.Instance.Row.Name}");
    }

    public void Look()
    {
        int before = (int)Minute;
        Minute += Glance / 60;
        looks.Add(new(Minute, coins, honour, medals, User.FinishRoleNumber));
        if (looks.Count > 180 / Glance) looks.RemoveAt(0);
        First($"title {User.TitleId}");
        First($"honour level {User.HonorLv}");
        if ((int)Minute != before) Write((int)Minute);
    }

    void Write(int minute)
    {
        double gained = Rate(look => look.Honour), won = Rate(look => look.Medals), students = Rate(look => look.Graduates);
        csv.Add(string.Create(CultureInfo.InvariantCulture,
            $"{minute},{Income:0},{gained:0.0},{won:0.0},{students:0.0},{User.Coin},{User.TitleId},{User.HonorLv}"));
        if (!told.Contains(minute)) return;
        var rooms = BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Teaching).Select(room => room.BuildingLv);
        table.Add($"{minute,6}  {Short(Income),9}  {gained,6:0}  {won,6:0.0}  {students,8:0.0}  {User.SceneData.UserAnnounceLv,7}  " +
            $"{User.HonorLv,6}  {User.TitleId,5}  {AbilityMasterMgr.Instance.AmList.Count,7}  {string.Join(' ', rooms.OrderDescending())}");
    }

    // ---- what the player did ----

    /// <summary>Something has come; told once.</summary>
    public void First(string what)
    {
        if (known.Add(what)) firsts.Add($"{Minute,6:0.0}  {what}");
    }

    /// <summary>Something was bought. Of the levels, each tenth is worth telling.</summary>
    public void Note(string name)
    {
        EndIdling();
        if (!name.Contains("level ") || name.EndsWith('0')) First(name);
    }

    /// <summary>A task is done.</summary>
    public void Reward(string name)
    {
        if (Minute <= 60) longestWait = Math.Max(longestWait, Minute - lastReward);
        lastReward = Minute;
        First($"    {name}");
    }

    public void Miss(string name, string why) => missed[$"{name}: {why}"] = missed.GetValueOrDefault($"{name}: {why}") + 1;

    public void NothingToDo()
    {
        if (idleSince < 0) idleSince = Minute;
    }

    /// <summary>The school still stands, but nobody plays any more.</summary>
    public void End() => open = Goals.Progress;

    void EndIdling()
    {
        if (idleSince >= 0) longestIdle = Math.Max(longestIdle, Minute - idleSince);
        idleSince = -1;
    }

    // ---- what is told of it ----

    /// <summary>Whether something has come already, written without its spaces: "title4".</summary>
    public bool Has(string what) =>
        what != "" && known.Any(name => name.Replace(" ", "").StartsWith(what, StringComparison.OrdinalIgnoreCase));

    public string Text()
    {
        EndIdling();
        var text = new StringBuilder("minute      coins  honour  medals  students  recruit  honour  title  masters  rooms\n");
        text.AppendJoin('\n', table).Append("\n\nminute  what came then\n").AppendJoin('\n', firsts);
        text.Append("\n\nStill to do\n").Append(open);
        text.Append($"\n\nLongest time with nothing worth buying: {longestIdle:0.0} minutes.");
        text.Append($"\nLongest time without a reward in the first hour: {longestWait:0.0} minutes.");
        if (missed.Count == 0) return text.ToString();
        var refusals = missed.OrderByDescending(miss => miss.Value).Take(MostRefusals).Select(miss => $"{miss.Value,5}  {miss.Key}");
        return text.Append("\nRefused, and how often:\n").AppendJoin('\n', refusals).ToString();
    }

    public string Csv() => string.Join('\n', csv) + '\n';

    double Rate(Func<Tally, BigInteger> what) =>
        looks.Count < 2 ? 0 : (double)(what(looks[^1]) - what(looks[0])) / (looks[^1].Minute - looks[0].Minute);

    static string Short(double coins) => coins switch
    {
        >= 1e9 => $"{coins / 1e9:0.0} B", >= 1e6 => $"{coins / 1e6:0.0} M", >= 1e4 => $"{coins / 1e3:0.0} k", _ => $"{coins:0}",
    };
}
