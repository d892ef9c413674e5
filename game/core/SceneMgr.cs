using Engine;
using Game.Data;

namespace Game.Core;

/// <summary>
/// Which school is open, and the way to the next: the old one is cleared away, and the loading scene puts up the new one.
/// </summary>
public sealed partial class SceneMgr : Mgr<SceneMgr>
{
    public const string Loading = "LoadingScene";

    Routine? clearing;

    /// <summary>Puts the nodes of a school on stage.</summary>
    public Action School { get; set; } = () => { };

    /// <summary>Clears away what the managers know of the old school. It begins inside the call and takes some steps.</summary>
    public Func<Routine>? BeforeSceneLoad { get; set; }

    /// <summary>The new school must wait until the old one is forgotten.</summary>
    public bool IsClearing => clearing is { IsRunning: true };

    /// <summary>This is the first school since the game began.</summary>
    public bool IsStartGame { get; private set; }

    public int SceneId => UserInfo.Instance.ShareData.Scene;
    public SceneInfo Row => TableManager.Instance.DB.SceneInfoTable.FindByID(SceneId)!;

    public override void Init()
    {
        foreach (var school in TableManager.Instance.DB.SceneInfoTable.All) App.Scenes.Define(school.Scenes, () => School());
        App.Scenes.Keep(seasonLight);
        ChangeScene(true);
    }

    /// <summary>Goes to the school in which the player's records say that they are.</summary>
    public void ChangeScene(bool isInit)
    {
        IsStartGame = isInit;
        FollowSeasons();
        if (!isInit) clearing = BeforeSceneLoad?.Invoke();
        App.Scenes.Load(Loading);
    }
}
