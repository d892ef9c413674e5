using Engine;
using Game.Core;
using Game.Framework;
using Game.Start;

namespace Game.UI;

/// <summary>
/// `./play --trial`: a school of its own in which the buttons of the main screen open what is still to come, filled with made-up values.
/// The arrow keys go from one screen to the next. Nothing outside this folder knows of it: whoever writes the real manager of a screen
/// takes its line out here and in <see cref="TrialScreens"/>.
/// </summary>
public sealed class Trial : Component, IFrame
{
    static readonly (string Button, string Screen)[] doors =
    [
        ("masterBtn", "masters"), ("announceBtn", "recruit"), ("actionBtn", "letters"), ("taskBtn", "main-tasks"), ("todayBtn", "tasks"),
        ("achievementBtn", "achievements"), ("activityBtn", "week"), ("nextLoginBtn", "tomorrow"), ("openSateView", "figures"),
        ("userInfoBtn", "profile"), ("openInfoView", "profile"), ("GradeShowbtn", "standing"), ("loadSceneBtn", "schools"),
    ];

    Node? hud;
    int shown;

    public static string Folder => Path.Combine(Path.GetTempPath(), "nine-lanterns-trial");

    public void Frame()
    {
        if (App.Scenes.Find(Stages.Loading) != null || App.Scenes.FindNode("CanvasStatic/hud") is not { } now) return;
        if (now != hud) Furnish(hud = now);
        int way = (App.Keys.WentDown(Key.Right) ? 1 : 0) - (App.Keys.WentDown(Key.Left) ? 1 : 0);
        if (way == 0) return;
        Close();
        shown = (shown + way + TrialScreens.All.Length) % TrialScreens.All.Length;
        TrialScreens.All[shown].Open();
    }

    static void Furnish(Node hud)
    {
        TrialScreens.School();
        foreach (var (button, screen) in doors)
        {
            var door = hud.FindDeep(button)!.Get<DBtn>()!;
            door.RemoveAll();
            door.Add(TrialScreens.All.First(one => one.Name == screen).Open);
        }
    }

    public static void Close()
    {
        foreach (var canvas in App.Interface.Canvases)
            foreach (var screen in canvas.Children)
                if (screen.Active && screen.Get<ViewBase>() is { IsOpen: true } view) view.CloseView();
    }
}
