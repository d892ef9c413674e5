using Engine.Audio;
using Game.Characters;
using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.Start;

/// <summary>
/// Starts the game and drives it. A new manager gets a line in each list that it needs, where its order says.
/// </summary>
public sealed class Launcher : Component, IFrame, IFixedStep, IFocus
{
    /// <summary>Begun with the game. Each may rely on those before it.</summary>
    static IMgr[] StartList =>
    [
        Settings.Instance,
        TableManager.Instance,
        User,
        TouchMgr.Instance,
        SdkMgr.Instance,                              // asks for the school, which comes when all have begun
    ];

    /// <summary>Those of the open school that have a turn in each frame, and in each step.</summary>
    static IMgr[] EachFrame => [ClockMgr.Instance, GuideMgr.Instance, Ranking.Instance, UIMgr.Instance];
    static IMgr[] EachStep => [ClockMgr.Instance];

    /// <summary>Those who have something left to do when the player leaves a school.</summary>
    static IDispose[] LeaveList => [ClockMgr.Instance, RoleManager.Instance, UIMgr.Instance];

    School? school;
    IMgr[] updateList = [], fixedUpdate = [];

    protected override void OnWake()
    {
        KvData.Init();
        App.Scenes.Keep(Node);
        App.Scenes.Keep(new("[PoolRoot]"));
        AudioMgr.Instance.InitData(Node.Add<AudioSource>());
        SceneMgr.Instance.BeforeSceneLoad = () => Run(Leave());
        SceneMgr.Instance.Stage = Stages.School;
        User.Tell = Welcome.OfTrouble;
        User.Returned = static () => OutLineMgr.Instance.Init();
        Guard.Each(StartList, static mgr => mgr.Init());
        Run(EndFrames());
    }

    public void Frame()
    {
        Settings.Instance.Update();
        if (school != School.Open) (school, updateList, fixedUpdate) = (School.Open, EachFrame, EachStep);
#if DEBUG
        var panel = App.Scenes.FindNode("CanvasGuide/GMView");
        if (panel == null && App.Keys.WentDown(Key.F1)) App.Templates.Make("screens/gm", App.Interface.Canvases[^1]);
        if (panel != null && App.Keys.WentDown(Key.Escape))
        {
            panel.Remove();
            return;                                   // so nothing below it closes, too
        }
#endif
        Guard.Each(updateList, static mgr => mgr.Update());
    }

    public void FixedStep() => Guard.Each(fixedUpdate, static mgr => mgr.FixedUpdate());

    public void Focus(bool here)
    {
        User.Pasused = !here;
        if (!here) User.Leave();
        else if (User.IsInSchool) User.Returned?.Invoke();
    }

    protected override void OnRemove()
    {
        User.Close();
        SdkMgr.Instance.ExitGame();
    }

    static IEnumerator<Wait> EndFrames()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            Guard.Call(User, static user => user.EndFrame());
        }
    }

    /// <summary>
    /// One manager in each fixed step; the first within the call. With the last the old school is over: in a frame between, somebody could
    /// open a screen that nobody would clear away.
    /// </summary>
    static IEnumerator<Wait> Leave()
    {
        for (int i = 0; i < LeaveList.Length; i++)
        {
            if (i > 0) yield return Wait.Step;
            Guard.Call(LeaveList[i], static mgr => mgr.Dispose());
        }
        SceneMgr.Instance.Begin();
    }
}
