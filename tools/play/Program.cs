using System.Diagnostics;
using System.Globalization;
using Engine;
using Game.Core;
using Game.Data;
using Play;

// Plays the game as a sensible player would, hundreds of times faster than life, and tells what became of the school. The same seed plays
// the same game, to the last coin.
// --hours 4  --seed 1  --csv FILE  --visits 3 (ten minutes so often a day, instead of staying)  --until title4 (or land3, school2 ...)
// --save FOLDER  keeps the school, to be looked at: ./play --save FOLDER
string Option(string name, string otherwise) { int i = Array.IndexOf(args, "--" + name); return i < 0 ? otherwise : args[i + 1]; }

const double ShortVisit = 10;                         // minutes

double minutes = 60 * double.Parse(Option("hours", "4"), CultureInfo.InvariantCulture);
int visits = int.Parse(Option("visits", "0"));
string until = Option("until", ""), saves = Option("save", "");
Log.Reader = (severity, text) => { if (severity == Severity.Error) Console.Error.WriteLine(text); };
var calendar = new Visit.Calendar
{
    SaveFolder = saves == "" ? Directory.CreateTempSubdirectory("lanterns").FullName : saves, Random = new(int.Parse(Option("seed", "1"))),
};
if (saves != "") calendar.Begin = DateTime.UtcNow.AddMinutes(-minutes);          // the player has only just left
var watch = Stopwatch.StartNew();
var chronicle = new Chronicle();
try
{
    do
    {
        using (var visit = new Visit(calendar)) Stay(visit, chronicle.Minute + (visits > 0 ? ShortVisit : minutes));
        calendar.Skip(TimeSpan.FromDays(1.0 / Math.Max(1, visits)));
    }
    while (GoesOn());
}
finally
{
    if (saves == "") Directory.Delete(calendar.SaveFolder, true);
}
Console.WriteLine($"{chronicle.Text()}\n\nPlayed {chronicle.Minute / 60:0.0} hours in {watch.Elapsed.TotalSeconds:0} seconds.");
if (Option("csv", "") is { Length: > 0 } file) File.WriteAllText(file, chronicle.Csv());

bool GoesOn() => chronicle.Minute < minutes && !chronicle.Has(until);

void Stay(Visit visit, double end)
{
    chronicle.Listen();
    var headmaster = new Headmaster(chronicle);
    while (chronicle.Minute < end && GoesOn())
    {
        visit.Pass(Chronicle.Glance);
        chronicle.Look();
        headmaster.Look();
        if (!headmaster.Leaves()) continue;
        visit.Arrive();
        chronicle.Listen();
        headmaster = new(chronicle);
    }
    if (!GoesOn()) chronicle.End();
}
