using Game.Characters;
using Game.Economy;
using Game.World;

namespace Game.Start;

/// <summary>
/// Scenes for whoever works on the game, with the real land, buildings and people, but no clock that moves them. Each has a file of its
/// name in content/screens: change it there, save, and look. A debug build opens one with <c>--scene DataTest</c>.
/// </summary>
public static class Trials
{
    public static readonly string[] Names = ["DataTest", "GroundTest", "TestView"];

    public static void Define()
    {
        foreach (string name in Names) App.Scenes.Define(name, () => PutUp(name));
    }

    static void PutUp(string name)
    {
        TableManager.Instance.Init();
        User.Init();
        new Node("Camera Rig") { Yaw = 45 }.Add<CameraController>();
        Stages.School();
        IMgr[] managers = [MapMgr.Instance, BuildingSkills.Instance, Newcomers.Instance, GameDataMgr.Instance];
        foreach (var manager in managers) manager.Init();
        CameraController.Instance.AfterLoading();
        Bodies.Begin();
        App.Templates.Make("screens/" + name, App.Interface.Canvases[1]);
    }
}
