using System.Globalization;
using Game.Start;
using Game.World;

// Options are for us who make the game. Those that try something play in a school of their own, unless --save FOLDER names one.
string? Option(string name) => Array.IndexOf(args, "--" + name) is >= 0 and var i && i + 1 < args.Length ? args[i + 1] : null;

bool tries = new[] { "picture", "school", "season", "speed", "press", "scene" }.Any(name => Option(name) != null);
string? saves = Option("save"), trial = tries && saves == null ? Directory.CreateTempSubdirectory("lanterns").FullName : null;
AppDomain.CurrentDomain.ProcessExit += (_, _) => { if (trial != null) Directory.Delete(trial, true); };
using var app = new App((saves ?? trial) is { } folder ? new() { SaveFolder = Path.GetFullPath(folder) } : null);
LastWords.Prepare();
_ = TableManager.Instance.ReadAhead();
_ = User.Open();

var picture = Option("picture");
int[] size = [.. (Option("size") ?? (picture == null ? "0x0" : "540x960")).Split('x').Select(int.Parse)];      // 0: what suits the screen
using var window = new Window(app, "Nine Lanterns", size[0], size[1]);
if (Obstacle.Find(window.Furnish) is { } words)
{
    Log.Reader(Severity.Error, words);
    var notice = new Notice(words);
    while (Option("picture") == null && notice.Step()) { }
    return;
}
using var asked = LastWords.LeaveWhenAsked();
Stages.Define();
if (Option("school") is { } school) UserInfo.Visited = int.Parse(school);
string first = Stages.First;
#if DEBUG
Trials.Define();
first = Option("scene") ?? first;
#endif
app.Begin(first);
if (tries)
{
    bool IsThere() => App.Scenes.FindNode("CanvasStatic/MainUI") != null && App.Scenes.Find(Stages.Loading) == null;
    while (first == Stages.First && !IsThere() && window.Step()) { }
    Stage();
}
for (int i = 0; (picture == null || i < 250) && window.Step(); i++) { }
if (picture != null) window.SavePicture(picture);

// --minutes 3 (for which the school has lived, without lessons) --season winter --height 90 --at 20,12 --speed 4 --press buildBtn,1_A
void Stage()
{
    float? Number(string name) => Option(name) is { } text ? float.Parse(text, CultureInfo.InvariantCulture) : null;
    if (Enum.TryParse<SeasonType>(Option("season"), true, out var season)) Preview.Turn(season);
    if (Number("minutes") is { } minutes) Preview.Live(app, minutes);
    if (Number("height") is { } height) Preview.Look(height);
    if (Option("at")?.Split(',') is [var x, var z]) CameraController.Instance.MoveTo(new(float.Parse(x), 0, float.Parse(z)));
    if (Number("speed") is { } speed) App.Time.Scale = speed;
    foreach (string button in Option("press")?.Split(',') ?? [])
    {
        Preview.Press(button);
        for (int i = 0; i < 45; i++) window.Step();                   // until the screen is there
    }
}
