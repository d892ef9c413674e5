using Game.Characters;

namespace Game.Systems;

/// <summary>What the board tells of. The first four are about somebody who learned here.</summary>
public enum HallNews { Fame, Tournament, Talk, Gift, SecondLevel, ThirdLevel, FirstGraduate, HundredthGraduate }

/// <summary>What a master of another school thought of ours.</summary>
public sealed record LeiTaiMessage(string TimeStr, string MsgStr);

/// <summary>
/// The board in the hall: what the school and its graduates are proud of. It goes along to every school, and keeps what comes with a line until
/// somebody takes it. Whoever came to try our masters is remembered until the end of the game.
/// </summary>
public sealed class MessageMgr : Mgr<MessageMgr>
{
    const int Kept = 20;

    public IList<HallMessgae> HallMsgQueue => User.ShareData.HallMsgQueue;
    public Queue<LeiTaiMessage> MsgQueue { get; } = [];

    static RandomMgr Luck => RandomMgr.Instance;
    static string Now => TimeHelper.DayAndTime(App.Surroundings.LocalNow);
    static string SomeName => RoleManager.Instance.GetRoleName(RoleManager.RandomName, RoleManager.RandomName);

    /// <summary>Each school is listened to anew.</summary>
    public override void Init()
    {
        User.News.OnUserInfoLevelUpdate += level =>
        {
            if (level == 2) GetHallMessge(HallNews.SecondLevel);
            if (level == 3) GetHallMessge(HallNews.ThirdLevel);
        };
        GameEventMgr.Instance.Register(GameEventEnum.Graduation, (_, _, _) =>
        {
            if (User.FinishRoleNumber == 1) GetHallMessge(HallNews.FirstGraduate);
            if (User.FinishRoleNumber == 100) GetHallMessge(HallNews.HundredthGraduate);
        });
    }

    /// <summary>News of some graduate.</summary>
    public void GetHallMessge() => GetHallMessge((HallNews)Luck.Next((int)HallNews.SecondLevel));

    public void GetHallMessge(HallNews type)
    {
        string key = $"HallNews_{(int)type}";
        string words = type switch
        {
            HallNews.Tournament => Texts.Get(key, SomeName, Luck.Next(1, 4)),
            HallNews.Gift => Texts.Get(key, SomeName, GlobalSetting.EventReward),
            HallNews.Fame or HallNews.Talk => Texts.Get(key, SomeName),
            _ => Texts.Get(key),
        };
        HallMsgQueue.Add(new() { Type = (int)type, TimeStr = Now, Msg = words });
        if (HallMsgQueue.Count > Kept) HallMsgQueue.Remove(HallMsgQueue.FirstOrDefault(line => RewardOf(line) == null) ?? HallMsgQueue[0]);
        Dispatcher.Instance.Dispatch(GameEventDefind.OnUserMessageRefresh);
    }

    /// <summary>What one should read next: the oldest line with which something still lies, or else the newest.</summary>
    public HallMessgae? Next => HallMsgQueue.FirstOrDefault(line => RewardOf(line) != null) ?? HallMsgQueue.LastOrDefault();

    /// <summary>What comes with a line, until somebody takes it.</summary>
    public static Reward? RewardOf(HallMessgae news) => news.IsTaken ? null : (HallNews)news.Type switch
    {
        HallNews.Talk => new(Currency.Honor, GlobalSetting.EventReward4),
        HallNews.Gift => new(Currency.Coin, GlobalSetting.EventReward),
        HallNews.SecondLevel => new(Currency.Coin, GlobalSetting.EventReward2),
        HallNews.ThirdLevel => new(Currency.Coin, GlobalSetting.EventReward3),
        HallNews.FirstGraduate => new(Currency.Coin, GlobalSetting.EventReward5),
        HallNews.HundredthGraduate => new(Currency.Coin, GlobalSetting.EventReward6),
        _ => null,
    };

    public static void Take(HallMessgae news)
    {
        if (RewardOf(news) is not { } gift) return;
        news.IsTaken = true;
        User.Give((Currency)gift.Id, gift.Amount);
        Dispatcher.Instance.Dispatch(GameEventDefind.OnUserMessageRefresh);
    }

    /// <summary>Somebody tries our masters. The more the school is known for, the better for us.</summary>
    public void GetLeiTaiMessage()
    {
        int lead = User.GetAllWuXueZaoYi() - Luck.Next(36);
        string key = lead >= 3 ? "Challenge_Won" : lead >= -1 ? "Challenge_Even" : "Challenge_Lost";
        int low = User.GetLowWuXueZaoYi(), high = User.GetHigherWuXueZaoYi();
        var (worst, ofWorst) = Look(low);
        var (best, ofBest) = Look(high == low ? low + 1 : high);      // all are alike, so he remembers the next one
        MsgQueue.Enqueue(new(Now, Texts.Get(key, SomeName, worst, ofWorst, best, ofBest)));
        if (MsgQueue.Count > Kept) MsgQueue.Dequeue();
    }

    /// <summary>A course, and how it strikes a stranger.</summary>
    static (string? Course, string? Impression) Look(int course) =>
        (DB.CourseInfoTable.FindByID(course)?.WuGongDesc, DB.WuGongLevelInfoTable.FindByID(User.GetTypeOfWuXueZaoYi(course).Level)?.Impression);
}
