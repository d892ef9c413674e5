using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Bench;
using Engine;
using Engine.Render;
using Raylib_cs;

// Measures what a frame of the world costs. Options, all of them optional:
// --town courtyard.txt  --size 540x960  --season winter  --height 60  --x 12.5 --z 16  --seconds 4  --moving on  --shot picture.png
string Option(string name, string otherwise) { int i = Array.IndexOf(args, "--" + name); return i < 0 ? otherwise : args[i + 1]; }
float Number(string name, float otherwise) =>
    float.Parse(Option(name, otherwise.ToString(CultureInfo.InvariantCulture)), CultureInfo.InvariantCulture);

int[] size = [.. Option("size", "540x960").Split('x').Select(int.Parse)];
using var app = new App();
using var window = new Engine.Window(app, "Bench", size[0], size[1]);
Raylib.SetTargetFPS(0);
App.World.Season = Option("season", "spring");
App.World.RenderScale = Number("scale", 1);
Town.Build(Path.Combine(AppContext.BaseDirectory, Option("town", "courtyard.txt")));

float height = Number("height", 60), yaw = Number("yaw", 45);
var target = new Vector3(Number("x", 12.5f), 0, Number("z", 16));
var eye = new Node("Eye") { Angles = new(45, yaw, 0) };
eye.Add<Eye>();
bool moving = Option("moving", "off") == "on";
string shot = Option("shot", "");

var clock = Stopwatch.StartNew();
double seconds = Number("seconds", 4), began = 0;
const int warmUp = 60;
long bytes = 0;
TimeSpan work = default;
int frames = 0;
while (frames < warmUp || clock.Elapsed.TotalSeconds - began < seconds)
{
    float swing = moving ? 6 * MathF.Sin((float)clock.Elapsed.TotalSeconds) : 0, turn = yaw * MathF.PI / 180;
    eye.Position = target + new Vector3(swing, 0, 0) + new Vector3(-MathF.Sin(turn), 1, -MathF.Cos(turn)) * height;
    if (!window.Step()) break;
    if (++frames != warmUp) continue;
    if (shot != "")
    {
        Raylib.TakeScreenshot("shot.png");
        File.Move("shot.png", shot, true);
        if (seconds <= 0) return;
    }
    (began, bytes, work) = (clock.Elapsed.TotalSeconds, GC.GetAllocatedBytesForCurrentThread(), Process.GetCurrentProcess().TotalProcessorTime);
}
double time = clock.Elapsed.TotalSeconds - began;
frames -= warmUp;
Console.WriteLine($"{frames / time:F0} frames/s, {time / frames * 1000:F1} ms each, " +
    $"{(Process.GetCurrentProcess().TotalProcessorTime - work).TotalMilliseconds / frames:F1} ms of processor time, {WorldPicture.Calls} calls, " +
    $"{(GC.GetAllocatedBytesForCurrentThread() - bytes) / frames} bytes allocated a frame");
