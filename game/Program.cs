using Engine;
using Game.Core;
using Game.Start;
using Game.UI;
using Game.World;

string? Option(string name) => Array.IndexOf(args, "--" + name) is >= 0 and var i && i + 1 < args.Length ? args[i + 1] : null;

int[] size = [.. (Option("size") ?? (Option("picture") == null ? "0x0" : "540x960")).Split('x').Select(int.Parse)];    // 0: what suits the screen
using var app = new App();
_ = TableManager.Instance.ReadAhead();
_ = UserInfo.Instance.Open();
using var window = new Window(app, "Nine Lanterns", size[0], size[1]);
Stages.Define();
if (Option("school") is { } school) UserInfo.Visited = int.Parse(school);
app.Begin(Option("scene") ?? Stages.First);

if (Option("picture") is { } picture)
{
    while (App.Scenes.FindNode("People") == null && window.Step()) { }
    Stage();
    for (int i = 0; i < 250 && window.Step(); i++) { }
    window.SavePicture(picture);
    return;
}
while (window.Step()) { }

// What a picture shall show: --season winter --height 90 --at 20,12
void Stage()
{
    if (Enum.TryParse<SeasonType>(Option("season"), true, out var season))
    {
        UserInfo.Instance.ShareData.GameTime = 92 * (int)season;      // the first day of the game is one of spring
        Dispatcher.Instance.Dispatch(GameEventDefind.OnSeasonChange, UserInfo.Instance.GetGameTime().Month);
    }
    var camera = CameraController.Instance;
    if (Option("height") is { } height) camera.MoveOnPinch(60 - float.Parse(height), App.Screen.Size / 2);
    if (Option("at")?.Split(',') is [var x, var z]) camera.MoveTo(new(float.Parse(x), 0, float.Parse(z)));
}
