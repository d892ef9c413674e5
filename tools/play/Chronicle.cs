using System.Globalization;
using System.Numerics;
using System.Text;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.World;

namespace Play;

/// <summary>What became of the schools: their pace at some minutes, when each thing came, and what could not be had.</summary>
sealed class Chronicle(Habit habit)
{
    public const double Glance = 5;                   // seconds from one look at the school to the next

    const int MostRefusals = 12, MostWaits = 8;
    const double Wait = 5;                            // minutes; a shorter one is none

    static readonly int[] told = [1, 5, 10, 20, 30, 60, 120, 180, 240, 360, 480, 720, 960, 1200, 1440, 1920, 2400, 2880];

    /// <summary>All that has come in up to a moment.</summary>
    readonly record struct Tally(double Minute, BigInteger Coins, BigInteger Honour, BigInteger Medals, int Graduates);

    /// <summary>Something came for the first time: after so many minutes of play, on which day.</summary>
    public readonly record struct Moment(string What, double Minute, int Day);

    readonly List<Tally> looks = [];                  // of the last three minutes
    readonly List<string> table = [];
    readonly List<string> csv = ["minute,school,coins/min,honour/min,medals/min,students/min,coins,medals,stars,title,honour level,bought"];
    readonly List<Moment> firsts = [];
    readonly HashSet<string> known = [];
    readonly HashSet<int> done = [];
    readonly Dictionary<int, BigInteger> begun = [];
    readonly Dictionary<string, int> missed = [];
    readonly SortedDictionary<int, string> open = []; // in each school
    readonly List<(double Minutes, double From, int School, string Hope)> waits = [];
    readonly List<(int School, double Minutes)> nights = [];          // what lay in the purse after each time away
    BigInteger coins, honour, medals;
    double lastNews, lastReward;
    (BigInteger Coins, double Income)? evening;
    int bought, everBought;

    public Habit Habit => habit;

    /// <summary>Minutes of play.</summary>
    public double Minute { get; private set; }

    public int Day { get; set; } = 1;

    /// <summary>Coins in a minute.</summary>
    public double Income => Rate(look => look.Coins);

    /// <summary>Coins a minute in each school, minute by minute of play.</summary>
    public SortedDictionary<int, List<(double Minute, double Coins)>> Incomes { get; } = [];

    /// <summary>Tasks that were paid.</summary>
    public IReadOnlySet<int> Done => done;

    /// <summary>How far tasks had come at best when the player looked back on them.</summary>
    public IReadOnlyDictionary<int, BigInteger> Begun => begun;

    /// <summary>The longest time without a reward that began in the first hour, whether it is over or not.</summary>
    public double LongestWait { get; private set; }

    /// <summary>Times with nothing bought, claimed, opened or reached, the longest first, and what the player was saving for.</summary>
    public IEnumerable<(double Minutes, double From, int School, string Hope)> Waits => waits.OrderByDescending(wait => wait.Minutes);

    /// <summary>What the player would buy next, and in how many minutes.</summary>
    public (string Name, double Minutes) Hope { get; set; }

    /// <summary>How many minutes of play a time away is worth in each school.</summary>
    public string Nights => string.Join(", ", nights.GroupBy(night => night.School).OrderBy(school => school.Key)
        .Select(school => $"{school.Select(night => night.Minutes).Order().ElementAt(school.Count() / 2):0}")) + " min";

    /// <summary>How many things were bought in each visit.</summary>
    public List<int> Purchases { get; } = [];

    /// <summary>How many things came for the first time in each week.</summary>
    public string News => string.Join(", ", Enumerable.Range(0, (Day + 6) / 7).Select(week => firsts.Count(moment => (moment.Day - 1) / 7 == week)));

    public int Stars { get; private set; }

    // ---- coming and going ----

    /// <summary>The player is in a school again.</summary>
    public void Arrive()
    {
        looks.Clear();
        if (evening is { } last) nights.Add((SceneMgr.Instance.SceneId, (double)(User.Coin - last.Coins) / last.Income));
        evening = null;
        MoneyMgr.Instance.Taken += (currency, amount, _) =>
        {
            if (currency == Currency.Coin) coins += amount;
            else if (currency == Currency.Honor) honour += amount;
            else medals += amount;
        };
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnSystemOpen, system => First($"{system} opens"));
        First($"school {SceneMgr.Instance.SceneId % 1000}: {SceneMgr.Instance.Row.Name}");
    }

    /// <summary>The player closes the game.</summary>
    public void Leave()
    {
        done.UnionWith(Goals.Done);
        if (Incomes.TryGetValue(SceneMgr.Instance.SceneId, out var minutes)) evening = (User.Coin, Usual(minutes));
        Purchases.Add(bought);
        bought = 0;
    }

    /// <summary>Coins in one of the last minutes in a school. Whoever has just come back finds full trees there, and that is not usual.</summary>
    static double Usual(List<(double Minute, double Coins)> minutes)
    {
        double[] last = [.. minutes.TakeLast(15).Select(minute => minute.Coins).Order()];
        return last[last.Length / 2];
    }

    /// <summary>Notes what is still to do in a school that the player leaves.</summary>
    public void LookBack(string wishes)
    {
        open[SceneMgr.Instance.SceneId] = $"{SceneMgr.Instance.Row.Name}\n{Goals.Progress}\n  Next to buy: {wishes}";
        foreach (var (task, count) in Goals.Counts) begun[task] = BigInteger.Max(count, begun.GetValueOrDefault(task));
    }

    public void Look()
    {
        int before = (int)Minute;
        Minute += Glance / 60;
        looks.Add(new(Minute, coins, honour, medals, User.FinishRoleNumber));
        if (looks.Count > 180 / Glance) looks.RemoveAt(0);
        First($"title {User.TitleId}");
        First($"honour level {User.HonorLv}");
        if (lastReward < 60) LongestWait = Math.Max(LongestWait, Minute - lastReward);
        if ((int)Minute != before) Write((int)Minute);
    }

    void Write(int minute)
    {
        double gained = Rate(look => look.Honour), won = Rate(look => look.Medals), students = Rate(look => look.Graduates);
        int school = SceneMgr.Instance.SceneId;
        Stars = User.Stars;
        if (looks.Count > 60 / Glance)
        {
            if (!Incomes.TryGetValue(school, out var incomes)) Incomes[school] = incomes = [];
            incomes.Add((Minute, Income));
        }
        csv.Add(string.Create(CultureInfo.InvariantCulture, $"{minute},{school},{Income:0},{gained:0.0},{won:0.0},{students:0.0}," +
            $"{User.Coin},{User.Medal},{Stars},{User.TitleId},{User.HonorLv},{everBought}"));
        if (!told.Contains(minute)) return;
        var rooms = BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Teaching).Select(room => room.BuildingLv);
        table.Add($"{minute,6}  {school % 1000,6}  {Short(Income),9}  {gained,6:0}  {won,6:0.0}  {students,8:0.0}  " +
            $"{User.SceneData.UserAnnounceLv,7}  {User.HonorLv,6}  {User.TitleId,5}  {Stars,5}  " +
            $"{AbilityMasterMgr.Instance.AmList.Count,7}  " + string.Join(' ', rooms.OrderDescending()));
    }

    // ---- what the player did ----

    /// <summary>Something has come; told once.</summary>
    public void First(string what)
    {
        if (!known.Add(what)) return;
        firsts.Add(new(what, Minute, Day));
        HearNews();
    }

    /// <summary>The player has something new.</summary>
    void HearNews()
    {
        if (Minute - lastNews > Wait)
            waits.Add((Minute - lastNews, lastNews, SceneMgr.Instance.SceneId % 1000, $"{Hope.Name} in {Hope.Minutes:0} min"));
        lastNews = Minute;
    }

    /// <summary>Something was bought. Of the levels, those are worth telling that cost medals: a new star, or more of a treasure.</summary>
    public void Note(string name, Price price = default)
    {
        if (name != Wishes.Asking)
        {
            HearNews();
            (bought, everBought) = (bought + 1, everBought + 1);
        }
        if (!name.Contains("level ") || price.Medal > 0) First(name);
    }

    /// <summary>A task is done, or a gift was waiting.</summary>
    public void Reward(string name, int task = 0)
    {
        HearNews();
        lastReward = Minute;
        if (task > 0) done.Add(task);
        First($"    {name}");
    }

    public void Miss(string name, string why) => missed[$"{name}: {why}"] = missed.GetValueOrDefault($"{name}: {why}") + 1;

    // ---- what is told of it ----

    /// <summary>Whether something has come already, written without its spaces: "title4".</summary>
    public bool Has(string what) => what != "" && When(what) != null;

    public Moment? When(string what)
    {
        int i = firsts.FindIndex(moment => moment.What.Replace(" ", "").StartsWith(what, StringComparison.OrdinalIgnoreCase));
        return i < 0 ? null : firsts[i];
    }

    public string Text()
    {
        var text = new StringBuilder("minute  school      coins  honour  medals  students  recruit  honour  title  stars  masters  rooms\n")
            .AppendJoin('\n', table).Append("\n\nminute  day  what came then\n");
        text.AppendJoin('\n', firsts.Select(moment => $"{moment.Minute,6:0.0}  {moment.Day,3}  {moment.What}"));
        text.Append("\n\nStill to do, and what it waits for\n").AppendJoin('\n', open.Values);
        text.Append("\n\nNothing bought, claimed, opened or reached:\nminutes  from  school  and the next wish\n").AppendJoin('\n',
            Waits.Take(MostWaits).Select(wait => $"{wait.Minutes,7:0.0}  {wait.From,4:0}  {wait.School,6}  {wait.Hope}"));
        text.Append($"\nLongest time without a reward in the first hour: {LongestWait:0.0} minutes.");
        if (nights.Count > 0) text.Append($"\nA time away is worth, in each school: {Nights}.");
        if (missed.Count == 0) return text.ToString();
        var refusals = missed.OrderByDescending(miss => miss.Value).Take(MostRefusals).Select(miss => $"{miss.Value,5}  {miss.Key}");
        return text.Append("\nRefused, and how often:\n").AppendJoin('\n', refusals).ToString();
    }

    public string Csv() => string.Join('\n', csv) + '\n';

    double Rate(Func<Tally, BigInteger> what) =>
        looks.Count < 2 ? 0 : (double)(what(looks[^1]) - what(looks[0])) / (looks[^1].Minute - looks[0].Minute);

    public static string Short(double coins) => coins switch
    {
        >= 1e12 => $"{coins / 1e12:0.0} T", >= 1e9 => $"{coins / 1e9:0.0} B", >= 1e6 => $"{coins / 1e6:0.0} M",
        >= 1e4 => $"{coins / 1e3:0.0} k", _ => $"{coins:0}",
    };
}
