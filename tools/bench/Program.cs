using System.Globalization;
using System.Numerics;
using Bench;
using Engine;
using Engine.Render;
using Game.Core;
using Game.Start;
using Game.World;

// Measures what a frame of the world costs. Options, all of them optional:
// --school 1003 (of a new game, or of the one in --save FOLDER; or that folder alone: where its player is)
// or --yard tools/bench/town.txt (or square.txt: nobody hidden)
// --minutes 3 (for which the school has lived)  --press buildBtn,1_A (taps its way to a screen of the school)
// --screen pieces  --size 540x960  --season winter  --height 60
// --scale 1 (of 1 to 2: how much finer than the window people are drawn)
// --x 12.5 --z 16  --yaw 45 (of a yard only)  --seconds 12 (of the game)  --parts off (only the whole frame)  --pan on  --drops 300
// --screens all (or some, by their names: what it takes to open each, and to show it)  --shots FOLDER (for a picture of each)
// --letters 500 (so many in the letterbox, and what a frame takes while one scrolls through them)
// --shot picture.png --without wind,sparks (takes a picture first, the same in every run)
string Option(string name, string otherwise) { int i = Array.IndexOf(args, "--" + name); return i < 0 ? otherwise : args[i + 1]; }
float Number(string name, float otherwise) =>
    float.Parse(Option(name, otherwise.ToString(CultureInfo.InvariantCulture)), CultureInfo.InvariantCulture);

int[] size = [.. Option("size", "540x960").Split('x').Select(int.Parse)];
string progress = Path.Combine(Path.GetTempPath(), $"bench-{Environment.ProcessId}");
Directory.CreateDirectory(progress);
if (Option("save", "") is { Length: > 0 } save)
    foreach (string file in Directory.GetFiles(save, "user*.json")) File.Copy(file, Path.Combine(progress, Path.GetFileName(file)));
AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(progress, true);
using var app = new App(new Surroundings { SaveFolder = progress, Random = new(1) });
using var window = new Engine.Window(app, "Bench", size[0], size[1])
{
    FrameTime = 1 / 45f,                              // people and camera go as far as in the game
    FramesPerSecond = 0,
};
string season = Option("season", "spring");
float height = Number("height", 60);
bool isGame = new[] { "school", "save", "screens", "letters" }.Any(name => Option(name, "") != "");
var look = isGame ? OpenSchool() : OpenYard(Option("yard", Path.Combine(AppContext.BaseDirectory, "courtyard.txt")));
if (Option("screens", "") is { Length: > 0 } names)
{
    Bench.Screens.Tell(names, window, Option("shots", ""));
    return;
}
if ((int)Number("letters", 0) is > 0 and var letters)
{
    Letterbox.Tell(letters, window);
    return;
}
App.World.RenderScale = Number("scale", App.World.RenderScale);
Town.Drop((int)Number("drops", 0));

if (Option("screen", "") is { Length: > 0 } screen) App.Templates.Make("screens/" + screen, App.Interface.Canvases[^1]);

bool moving = Option("pan", "off") == "on";
string shot = Option("shot", "");
double seconds = Number("seconds", 12);

const int warmUp = 60;
if (shot != "") WorldPicture.LeftOut = Enum.Parse<WorldPicture.Parts>(Option("without", "None"), true);
for (int i = 0; i < warmUp; i++) Frame();
if (shot != "") window.SavePicture(shot);

// Each part is left out in turn, for a moment and many times over, so that other programs disturb all alike.
const WorldPicture.Parts World = WorldPicture.Parts.World, Screens = WorldPicture.Parts.Screens;
WorldPicture.Parts[] ways = [.. Enum.GetValues<WorldPicture.Parts>().Where(part => part != Screens), World | Screens];
if (Option("parts", "on") == "off") ways = [WorldPicture.Parts.None];
var sums = new Sum[ways.Length];
var times = new List<double>(100_000);                                      // of whole frames, in milliseconds
for (double end = App.Time.Real + seconds; App.Time.Real < end;)
    for (int i = 0; i < ways.Length; i++)
    {
        WorldPicture.LeftOut = ways[i];
        Frame();
        double began = Timing.Now, work = Timing.Work;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        int frames = i == 0 ? 16 : 6;
        for (int k = 0; k < frames; k++)
        {
            double before = Timing.Now;
            Frame();
            if (i == 0) times.Add(Timing.Now - before);
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        ref var sum = ref sums[i];
        sum = new(sum.Time + Timing.Now - began, sum.Work + Timing.Work - work, sum.Bytes + bytes, sum.Frames + frames, WorldPicture.Calls);
    }
if (seconds <= 0) return;

var whole = sums[0];
Console.WriteLine($"{1000 * whole.Frames / whole.Time:F0} frames/s, {whole.Time / whole.Frames:F1} ms each, {whole.Work / whole.Frames:F1} ms on all cores, " +
    $"{whole.Calls} calls, {whole.Bytes / whole.Frames} bytes allocated a frame");
Console.WriteLine(Timing.InWords(times));
for (int i = 1; i < ways.Length - 1; i++) Tell(ways[i], whole, sums[i]);
if (ways.Length > 1) Tell(Screens, sums[^2], sums[^1]);                    // by themselves: beside the world they would be lost in its ups and downs

static void Tell(WorldPicture.Parts part, Sum with, Sum without) =>
    Console.WriteLine($"  {part,-8} {with.Time / with.Frames - without.Time / without.Frames,7:F2} ms" +
        $"{with.Work / with.Frames - without.Work / without.Frames,8:F2} ms on all cores");

void Frame()
{
    float swing = moving ? 6 * MathF.Sin((float)App.Time.Real) : 0;
    look(swing);
    window.Step();
}

/// <summary>The game itself, seen by its own camera.</summary>
Action<float> OpenSchool()
{
    if (Option("school", "") is { Length: > 0 } school) UserInfo.Visited = int.Parse(school);
    Stages.Define();
    app.Begin(Stages.First);
    do window.Step();
    while (App.Scenes.Find(Stages.Loading) != null);
    Preview.Turn(Enum.Parse<SeasonType>(season, true));
    Preview.Live(app, Number("minutes", 3));
    foreach (string button in Option("press", "").Split(',', StringSplitOptions.RemoveEmptyEntries))
    {
        for (int i = 0; i < 60; i++) window.Step();
        Preview.Press(button);
    }
    var camera = CameraController.Instance;
    var middle = new Vector3(Number("x", camera.GetPos().X), 0, Number("z", camera.GetPos().Z));
    Preview.Look(height);
    return swing => camera.MoveTo(middle + new Vector3(swing, 0, 0));
}

Action<float> OpenYard(string file)
{
    Town.Build(file);
    App.World.Season = season;
    float turn = Number("yaw", 45);
    var behind = new Vector3(-MathF.Sin(turn * MathF.PI / 180), 1, -MathF.Cos(turn * MathF.PI / 180)) * height;
    var middle = new Vector3(Number("x", 12.5f), 0, Number("z", 16));
    var eye = new Node("Camera") { Angles = new(45, turn, 0) };
    eye.Add<Camera>();
    return swing => eye.Position = middle + new Vector3(swing, 0, 0) + behind;
}

/// <summary>What some frames took together, in milliseconds, and in those of all cores.</summary>
record struct Sum(double Time, double Work, long Bytes, int Frames, int Calls);
