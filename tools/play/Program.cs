using System.Diagnostics;
using System.Globalization;
using Engine;
using Play;

const string help = """
    Plays the game as a sensible player would, hundreds of times faster than life, and tells what became of the schools.
    The same seed plays the same game, to the last coin.

    --road FILE.svg   three players: one who does not leave for thirty hours, one who comes for a quarter of an hour three times a day,
                      and one who has two hours on each day of a weekend, both for some weeks. Prints a table of their roads and the
                      tasks that none has done, and draws a chart. Takes some minutes. With --csv FILE, a file for each player
    --player NAME     one of them, with all that came: always, visits, weekends. Usually always
    --taste NAME      plays less sensibly: dearest, few, many, masters, garden, plain; or without something: bondless, shopless, alike
                      (Taste.cs). With --tastes, all of them up to the second school, and the hours that each took
    --hours 4         of play, at most
    --weeks 4         of visits or weekends, at most eight
    --seed 1
    --until title4    or land3, school2, or way2: the second school is open, and the player still in the first
    --csv FILE        its pace, minute by minute
    --save FOLDER     keeps the schools, to be looked at: ./play --save FOLDER. What is there already goes on
    --begin DATE      of the first visit. Without it a school that is kept has only just been left, or as long ago as --until saved of its
                      hours; with it two runs keep the same file, to the last byte: so one sees whether a change to the code has changed
                      the play
    """;
string Option(string name, string otherwise) { int i = Array.IndexOf(args, "--" + name); return i < 0 ? otherwise : args[i + 1]; }

if (args.Contains("--help"))
{
    Console.WriteLine(help);
    return;
}
Log.Reader = (severity, text) => { if (severity == Severity.Error) Console.Error.WriteLine(text); };
var watch = Stopwatch.StartNew();
int seed = int.Parse(Option("seed", "1"));
int weeks = int.Parse(Option("weeks", "4"));
string csv = Option("csv", ""), chart = Option("road", "");
if (chart != "")
{
    var players = new Chronicle[Habit.All.Count];
    var lives = players.Select((_, i) => new Thread(() => players[i] = Life.Of(Habit.All[i].For(weeks), seed))).ToArray();
    foreach (var life in lives) life.Start();
    foreach (var life in lives) life.Join();
    Console.WriteLine($"{Road.Table(players)}\n\n{Road.Undone(players)}");
    File.WriteAllText(chart, Chart.Of(players));
    if (csv != "") foreach (var player in players) File.WriteAllText(Path.ChangeExtension(csv, $"{player.Habit.Name}.csv"), player.Csv());
}
else if (args.Contains("--tastes"))
{
    foreach (var taste in Taste.All)
    {
        var player = Life.Of(Habit.Find("always"), seed, 60 * double.Parse(Option("hours", "10"), CultureInfo.InvariantCulture), "way2", "", taste);
        Console.WriteLine($"{taste.Name,-9}  {player.When("way2")?.Minute / 60 ?? double.NaN,5:0.0} h to the second school, " +
            $"{player.Stars,3} stars, {Chronicle.Short(player.Income)} coins a minute");
    }
}
else
{
    string hours = Option("hours", args.Contains("--player") ? "1000" : "4");
    var player = Life.Of(Habit.Find(Option("player", "always")).For(weeks), seed, 60 * double.Parse(hours, CultureInfo.InvariantCulture),
        Option("until", ""), Option("save", ""), Taste.Find(Option("taste", "sensible")),
        Option("begin", "") is { Length: > 0 } day ? DateTime.Parse(day, CultureInfo.InvariantCulture) : null);
    Console.WriteLine($"{player.Text()}\n\nPlayed {player.Minute / 60:0.0} hours in {watch.Elapsed.TotalSeconds:0} seconds.");
    if (csv != "") File.WriteAllText(csv, player.Csv());
}
