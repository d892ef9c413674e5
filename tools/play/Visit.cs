using Engine;
using Game.Start;

namespace Play;

/// <summary>The whole game without a window, from its start until the player leaves. Its progress lies in a folder of its own.</summary>
sealed class Visit : IDisposable
{
    const float LongFrame = 8 * GameTime.Step;        // the longest that the game takes in one piece

    readonly App app;

    public Visit(Calendar calendar)
    {
        app = new(calendar);
        Stages.Define();
        app.Begin(Stages.First);
        Arrive();
    }

    /// <summary>Waits until the school stands.</summary>
    public void Arrive()
    {
        do Pass(LongFrame);
        while (App.Scenes.Find(Stages.Loading) != null);
    }

    /// <summary>Nothing is written until the player leaves: a second of the game, after which the game saves, is over in no time.</summary>
    public void Pass(double seconds)
    {
        User.IsRehearsal = true;
        app.Pass(seconds, LongFrame);
    }

    /// <summary>The player has heard all news: whoever looks at the school later finds it quiet.</summary>
    public void Dispose()
    {
        foreach (var school in User.UserData.SceneMap.Values) (school.ToldHonorLv, school.UntoldCoins) = (school.HonorLv, 0);
        User.ShareData.WaitingLessons.Clear();
        User.IsRehearsal = false;
        app.Dispose();
    }

    /// <summary>Goes with the game's seconds, and leaps over the time between two visits.</summary>
    internal sealed class Calendar : Surroundings
    {
        /// <summary>When the game started: first on a Saturday morning.</summary>
        public DateTime Begin { get; set; } = new(2026, 2, 28, 8, 0, 0);

        public override DateTime UtcNow => Begin + TimeSpan.FromSeconds(App.Time.Real);
        public override DateTime LocalNow => UtcNow;
        public override TimeSpan Uptime => UtcNow - DateTime.MinValue;
    }
}
