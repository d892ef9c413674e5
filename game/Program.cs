using Engine;
using Game.Core;
using Game.Start;
using Game.UI;

string? Option(string name) => Array.IndexOf(args, "--" + name) is >= 0 and var i && i + 1 < args.Length ? args[i + 1] : null;

int[] size = [.. (Option("size") ?? "540x960").Split('x').Select(int.Parse)];
bool tries = args.Contains("--trial");                             // a school of its own, with the screens that are still to come
using var app = new App(tries ? new() { SaveFolder = Trial.Folder } : null);
_ = TableManager.Instance.ReadAhead();
_ = UserInfo.Instance.Open();
using var window = new Window(app, "Nine Lanterns", size[0], size[1]);
Stages.Define();
app.Begin(Option("scene") ?? Stages.First);
if (tries) App.Scenes.Keep(new Node("Trial").Add<Trial>().Node.Add<Harvest>().Node);

if (Option("picture") is { } picture)
{
    for (int i = 0; i < 450 && window.Step(); i++) { }
    window.SavePicture(picture);
    return;
}
while (window.Step()) { }
