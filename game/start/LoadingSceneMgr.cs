using Game.Characters;
using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.UI;
using Game.World;

namespace Game.Start;

/// <summary>
/// Puts up the school to which <see cref="SceneMgr"/> points, bit by bit, so that the loading screen stays alive meanwhile.
/// </summary>
public sealed class LoadingSceneMgr : Component
{
    /// <summary>Begun anew for each school, one in a frame. Each may rely on those before it.</summary>
    static IMgr[] InitList =>
    [
        MapMgr.Instance,
        BuildingSkills.Instance,
        Newcomers.Instance,
        Passers.Instance,
        GameManager.Instance,
        GameDataMgr.Instance,
        UserMessageMgr.Instance,
        MessageMgr.Instance,
        ActivityMgr.Instance,
        ShopMgr.Instance,
        ManagementDataMgr.Instance,
        Takings.Instance,
        RoleManager.Instance,
        AbilityMasterMgr.Instance,
        TaskMgr.Instance,                             // counts what those before it have put up
        GuideMgr.Instance,
        NoticeMgr.Instance,
        Calendar.Instance,
        Ranking.Instance,
        MoneyMgr.Instance,
        Gathering.Instance,
    ];

    /// <summary>What happens when everything stands, in this order.</summary>
    static Action[] AfterLoading =>
    [
        User.AfterLoading,
        () => UIMgr.Instance.OpenUIPage(UIDefined.MainUI),
        UserMessageMgr.Instance.AfterLoading,
        RvReporter.Listen,
        SdkMgr.Instance.ReportUserData,
        OutLineMgr.Instance.Init,
        Welcome.Greet,
        Ground.Open.Show,
        CameraController.Instance.AfterLoading,
        Bodies.Begin,
        GuideMgr.Instance.StartGuide,
    ];

    LoadUIController? screen;                         // without its file the school comes all the same

    protected override void OnWake() =>
        screen = App.Templates.Make("screens/loading", App.Interface.Canvases[^1]).Get<LoadUIController>();

    protected override void OnStart() => Run(Load());

    IEnumerator<Wait> Load()
    {
        while (SceneMgr.Instance.IsClearing) yield return Wait.Step;       // the new land would look at the old buildings
        string school = SceneMgr.Instance.Row.Scenes;
        yield return App.Scenes.LoadBeside(school);
        App.Scenes.Active = App.Scenes.Find(school)!;
        screen?.SetPercent(0.3f);

        var managers = InitList;
        for (int i = 0; i < managers.Length; i++)
        {
            Guard.Call(managers[i], static mgr => mgr.Init());
            screen?.SetPercent(0.4f + 0.5f * i / managers.Length);
            yield return Wait.Frame;
        }
        Guard.Call(Income.Instance, static income => income.AfterLoading());         // the school's day has begun, whatever the player still looks at
        foreach (float done in MapMgr.Instance.UpdateAStartData())
        {
            screen?.SetPercent(0.9f + 0.1f * done);
            yield return Wait.Frame;
        }

        screen?.SetPercent(1);
        while (screen is { IsOnWay: true }) yield return Wait.Frame;

        Guard.Each(AfterLoading, static step => step());
        GC.Collect(1);                                // a new school is much to look through: not at the player's first tap
        App.Scenes.Unload(Stages.Loading);
    }

    /// <summary>Also when the player is already on the way to yet another school.</summary>
    protected override void OnRemove()
    {
        if (screen is { Node.Exists: true }) screen.Close();
    }
}
