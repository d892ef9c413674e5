namespace Game.Core;

/// <summary>
/// Which school is open, and the way to the next: the old one is cleared away, and the loading scene puts up the new one.
/// </summary>
public sealed partial class SceneMgr : Mgr<SceneMgr>
{
    public const string Loading = "LoadingScene";

    Routine? clearing;

    /// <summary>The school that is open or being put up.</summary>
    public School Open { get; private set; } = new();

    /// <summary>Puts the nodes of a school on stage.</summary>
    public Action Stage { get; set; } = () => { };

    /// <summary>Gives the managers of the old school a last turn. It begins inside the call and takes some steps.</summary>
    public Func<Routine>? BeforeSceneLoad { get; set; }

    /// <summary>The new school must wait until the old one is left.</summary>
    public bool IsClearing => clearing is { IsRunning: true };

    /// <summary>This is the first school since the game began.</summary>
    public bool IsStartGame { get; private set; }

    public int SceneId => User.ShareData.Scene;
    public SceneInfo Row => DB.SceneInfoTable.FindByID(SceneId)!;

    public override void Init()
    {
        foreach (var school in DB.SceneInfoTable.All) App.Scenes.Define(school.Scenes, () => Stage());
        App.Scenes.Keep(seasonLight);
        ChangeScene(true);
    }

    /// <summary>Goes to the school in which the player's records say that they are.</summary>
    public void ChangeScene(bool isInit)
    {
        IsStartGame = isInit;
        if (isInit) FollowSeasons();
        else clearing = BeforeSceneLoad?.Invoke();
        App.Scenes.Load(Loading);
    }

    /// <summary>The old school is left behind.</summary>
    public void Begin()
    {
        Open = new();
        FollowSeasons();
    }
}
