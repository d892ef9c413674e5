using Game.Data;

namespace Play;

/// <summary>The roads of several players side by side, and the tasks that none of them has done.</summary>
static class Road
{
    public static string Table(IReadOnlyList<Chronicle> players)
    {
        var lines = new List<string> { Line("", players.Select(player => player.Habit.Name)), Line("---", players.Select(_ => "---")) };
        void Tell(string name, Func<Chronicle, string> what) => lines.Add(Line(name, players.Select(what)));
        void Came(string name, string what) => Tell(name, player => player.When(what) is { } moment ? Time(moment) : "-");

        Tell("played", player => $"{player.Minute / 60:0} h in {player.Day} days");
        for (int lantern = 2; lantern <= 9; lantern++) Came($"lantern {lantern}", $"title{lantern}");
        Came("second school", "school2");
        Came("third school", "school3");
        Tell("stars", player => $"{player.Stars}");
        Tell("hours in each school", player => string.Join(", ", player.Incomes.Values.Select(school => $"{school.Count / 60.0:0.0}")));
        Tell("bought in a visit: fewest, middle", player =>
            $"{player.Purchases.Min()}, {player.Purchases.Order().ElementAt(player.Purchases.Count / 2)}");
        Tell("new in each week", player => player.News);
        Tell("a time away is worth, in each school", player => player.Nights);
        Tell("first hour: longest without a reward", player => $"{player.LongestWait:0.0} min");
        Tell("nothing new for", player => string.Join(", ", player.Waits.Take(3)
            .Select(wait => $"{wait.Minutes:0} min at {wait.From / 60:0.0} h")));
        return string.Join('\n', lines);
    }

    public static string Undone(IReadOnlyList<Chronicle> players)
    {
        var tasks = new MemoryDatabase(File.ReadAllBytes(Path.Combine(new Visit.Calendar().ContentFolder, "tables_En"))).MissionInfoTable;
        var done = players.SelectMany(player => player.Done).ToHashSet();
        var undone = tasks.All.Where(task => !done.Contains(task.ID) &&
            task.QuestType is TaskType.MainTask or TaskType.DailyTask or TaskType.Achievement);
        return string.Join('\n', undone.Select(task => $"{task.ID}  {HowFar(task)}  {task.QuestName}").Prepend("Tasks that nobody has done:"));

        string HowFar(MissionInfo task) =>
            players.Where(player => player.Begun.ContainsKey(task.ID)).Select(player => player.Begun[task.ID]).ToArray() is { Length: > 0 } counts
                ? $"{counts.Max(),8} of {task.Params,-6}" : "        never came";
    }

    static string Time(Chronicle.Moment moment)
    {
        string time = moment.Minute < 120 ? $"{moment.Minute:0} min" : $"{moment.Minute / 60:0.0} h";
        return moment.Day == 1 ? time : $"{time}, day {moment.Day}";
    }

    static string Line(string name, IEnumerable<string> cells) =>
        $"| {name,-36} | {string.Join(" | ", cells.Select(cell => $"{cell,-20}"))} |";
}
