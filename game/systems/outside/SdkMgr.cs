using Game.Framework;

namespace Game.Systems;

/// <summary>Something short to watch, whose end is rewarded.</summary>
public interface IRewardedVideo
{
    bool IsReady { get; }

    /// <summary>Shows one. Only a player who has seen its end is rewarded.</summary>
    void Show(Action reward);
}

/// <summary>A shop for games in which the player has an account. It shows its own pages, also when something goes wrong there.</summary>
public interface IPlatform
{
    /// <param name="started">0 when it went well.</param>
    void InitGame(Action<int> started);

    /// <param name="done">How it ended (<see cref="SdkMgr"/> knows the codes). Whoever failed may try again, and it is told again.</param>
    void Login(Action<int> done);

    /// <summary>How far the player's school is.</summary>
    void ReportUserData(string school, int honorLevel);

    void ExitGame();
}

/// <summary>
/// The game's ways to services outside. Here there are none: nothing is sent, no key is needed, and the game itself stands in for them. Another
/// platform puts its own in their places.
/// </summary>
public sealed class SdkMgr : Mgr<SdkMgr>
{
    public IRewardedVideo RewardVideo { get; set; } = new TravellingPlayers();
    public IStatistics? Statistics { get; set; }
    public ICloud? Cloud { get; set; }
    public IPlatform? Platform { get; set; }

    const int LoggedIn = 10004, Cancelled = -20;

    bool isIn;

    /// <summary>The school opens at once, or when the platform knows who plays.</summary>
    public override void Init()
    {
        if (Platform == null) SceneMgr.Instance.Init();
        else Platform.InitGame(GameSdkInitCallBack);
    }

    void GameSdkInitCallBack(int status)
    {
        if (status == 0) Platform!.Login(GameLoginCallBack);
        else App.Log.Warning($"The platform did not start: {status}");
    }

    void GameLoginCallBack(int status)
    {
        if (status != LoggedIn) App.Log.Info(status == Cancelled ? "Nobody logged in." : $"The log-in failed: {status}");
        else if (!isIn)
        {
            isIn = true;
            SceneMgr.Instance.Init();
        }
    }

    /// <summary>The player is in a school.</summary>
    public void ReportUserData() => Guard.Call(this, static sdk => sdk.Platform?.ReportUserData(User.UserName, User.HonorLv));

    /// <summary>The game is over, and everything is saved.</summary>
    public void ExitGame() => Guard.Call(this, static sdk => sdk.Platform?.ExitGame());

    /// <summary>A short notice of the game, with a countdown.</summary>
    sealed class TravellingPlayers : IRewardedVideo
    {
        public bool IsReady => true;
        public void Show(Action reward) => UIMgr.Instance.OpenUIPage(UIDefined.RewardVideoView, reward);
    }
}
