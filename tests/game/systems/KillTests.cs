using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Systems;

namespace Tests.Game.Systems;

/// <summary>Somebody pulls the plug while rewards are being claimed. Medals show whether one was paid twice, or lost.</summary>
public sealed class KillTests : IDisposable
{
    const int Lives = 4, Claims = 100;

    readonly Playthrough game = new();
    readonly Random random = new(15);
    BigInteger first;
    int moments;

    static UserInfo User => UserInfo.Instance;
    static TaskMgr Tasks => TaskMgr.Instance;
    static MemoryDatabase Tables => TestGame.Tables;

    public void Dispose() => game.Dispose();

    [Fact]
    public void At_no_moment_is_a_reward_paid_twice_or_lost()
    {
        for (int life = 0; life < Lives; life++)
        {
            Restart("");
            first = User.Medal - Claimed(User.UserData);
            User.Save();
            User.Leave();
            for (int claim = 1; claim <= Claims; claim++)
            {
                Claim(random.Next(9));
                for (int frames = random.Next(4); frames > 0; frames--)
                {
                    game.Pass(0.25, 0.25f);
                    Look(User.UserData);
                    LookAtDisk();
                }
                if (claim % 20 == 0) Restart(OnDisk());
                Look(User.UserData);
            }
        }
        Assert.True(moments > 10 * Lives * Claims / 4, $"{moments}");
    }

    void Claim(int kind)
    {
        switch (kind)
        {
            case 0: Finish(Any(User.SceneData.AchievementTaskMap)); break;
            case 1: Finish(Any(User.SceneData.DailyTaskMap)); break;
            case 2: Finish(Any([.. Tasks.MainTask])); break;
            case 3:
                foreach (var goal in User.SceneData.MilepostTaskMap) goal.NowCount = goal.MaxCount;
                Tasks.TitleLvUp();
                break;
            case 4:
                Dispatcher.Instance.Dispatch(GameEventDefind.OnSysUnLock, Any([.. Tables.HappenInfoTable.All]).ID);
                if (User.SceneData.MessageInfos.Count > 0) UserMessageMgr.Instance.GetReward(Any(User.SceneData.MessageInfos));
                break;
            case 5:
                User.LastSignTicks = 0;
                foreach (var day in ActivityMgr.Signs) if (ActivityMgr.Instance.GetSignReward(day) == null) break;
                break;
            case 6:
                User.LoginRewardTicks = 0;
                ActivityMgr.Instance.GetLoginReward();
                break;
            case 7:
                User.AdCount += 20;
                ActivityMgr.Instance.GetAdReward();
                break;
            case 8:
                if (User.ShareData.TimeShopProductState.Count > 0)
                    ShopMgr.Instance.Shopping(ShoppingType.Resources, Any([.. User.ShareData.TimeShopProductState.Keys]));
                break;
        }
    }

    static void Finish(TaskMapData task)
    {
        task.NowCount = task.MaxCount;
        Tasks.FinishTask(task);
    }

    T Any<T>(IList<T> things) => things[random.Next(things.Count)];

    /// <summary>The game is gone without a word, and begins again from what the disk knows; from nothing if that is empty.</summary>
    void Restart(string progress)
    {
        game.Stop();
        foreach (string file in Directory.GetFiles(game.Almanac.SaveFolder, "user*.json")) File.Delete(file);
        if (progress != "") File.WriteAllText(Path.Combine(game.Almanac.SaveFolder, "user.json"), progress);
        game.Start();
        foreach (var part in new[] { UnlockSystemEnum.ShopSys, UnlockSystemEnum.TimeShop })
            Dispatcher.Instance.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Opened, (int)part));
        foreach (var step in new[] { GameEventEnum.CoinRefresh, GameEventEnum.MedalRefresh, GameEventEnum.HonerExpRefresh, GameEventEnum.DailyTaskDone })
            GameEventMgr.Instance.Register(step, (_, _, _) => LookAtDisk());
    }

    void LookAtDisk()
    {
        if (OnDisk() is not "" and var progress && SaveText.Read(progress, out _) is { } known) Look(known);
    }

    /// <summary>The file is away for the blink in which the next takes its place.</summary>
    string OnDisk()
    {
        while (true)
        {
            try { return File.ReadAllText(Path.Combine(game.Almanac.SaveFolder, "user.json")); }
            catch (FileNotFoundException) { Thread.Yield(); }
        }
    }

    void Look(UserData progress)
    {
        moments++;
        Assert.Equal(first + Claimed(progress), progress.ShareData.Medal.ToBigInteger());
    }

    /// <summary>The medals of everything that the progress calls claimed, less what was bought.</summary>
    static BigInteger Claimed(UserData progress)
    {
        var (share, school) = (progress.ShareData, progress.SceneMap[1001]);
        var tasks = school.AchievementTaskMap.Concat(school.DailyTaskMap).Where(task => task.IsGetReward).Select(task => task.Id)
            .Concat(school.MainTaskFinishIDs).SelectMany(id => Tables.MissionInfoTable.FindByID(id)!.Rewards());
        var letters = school.MessageInfos.Where(UserMessageMgr.IsRead).SelectMany(letter => Tables.HappenInfoTable.FindByID(letter.Id)!.Rewards());
        var gifts = Tables.SignInfoTable.All.Where(day => day.SignIn <= share.SigninTimes).Select(day => day.Reward())
            .Concat(Tables.TomorrowInfoTable.All.Where(day => day.ID <= share.LoginRewardId).Select(day => day.Reward()))
            .Concat(Tables.ADInfoTable.All.Where(step => step.ID <= share.AdReward).Select(step => step.Reward()));
        var goods = share.TimeShopProductState.Where(offer => offer.Value).Select(offer => Tables.ShopInfoTable.FindByID(offer.Key)!.Cost().Medal);
        return tasks.Concat(letters).Concat(gifts).Where(gift => gift.Kind == RewardKind.Currency && gift.Id == (int)Currency.Medal)
            .Aggregate(BigInteger.Zero, (sum, gift) => sum + gift.Amount) - goods.Aggregate(BigInteger.Zero, (sum, price) => sum + price);
    }
}
