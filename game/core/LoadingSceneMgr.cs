using Engine;

namespace Game.Core;

/// <summary>
/// Puts up the school to which <see cref="SceneMgr"/> points, bit by bit, so that the loading screen stays alive meanwhile.
/// </summary>
public sealed class LoadingSceneMgr : Component
{
    /// <summary>Begun anew for each school, one in a frame. Each may rely on those before it.</summary>
    static IMgr[] InitList =>
    [
        Calendar.Instance,
    ];

    /// <summary>What happens when everything stands, in this order.</summary>
    static Action[] AfterLoading =>
    [
        UserInfo.Instance.AfterLoading,
    ];

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    protected override void OnStart() => Run(Load());

    IEnumerator<Wait> Load()
    {
        string school = SceneMgr.Instance.Row.Scenes;
        yield return App.Scenes.LoadBeside(school);
        App.Scenes.Active = App.Scenes.Find(school)!;
        Progress = 0.3f;
        while (SceneMgr.Instance.IsClearing) yield return Wait.Step;

        var managers = InitList;
        for (int i = 0; i < managers.Length; i++)
        {
            Guard.Call(managers[i], static mgr => mgr.Init());
            Progress = 0.4f + 0.5f * i / managers.Length;
            yield return Wait.Frame;
        }
        Progress = 1;
        yield return Wait.Step;

        Guard.Each(AfterLoading, static step => step());
        App.Scenes.Unload(Stages.Loading);
    }
}
