using System.Collections.Immutable;
using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Systems;
using Game.World;
using Things = System.Collections.Immutable.ImmutableSortedDictionary<string, System.Numerics.BigInteger>;

namespace Tests.Game.Systems;

/// <summary>
/// Somebody pulls the plug while rewards of every kind are being claimed. A second set of books is kept by the rules that players know: what is
/// there comes in once, whole. The number of the last page stands in the progress itself, so that whatever is found on disk can be laid beside
/// its own page.
/// </summary>
public sealed class KillTests : IDisposable
{
    const int Bookmark = 0;                           // a card that nobody draws
    const int Day = 70;                               // restarts, each after ten minutes: tomorrow has other tasks
    const int Enough = 250;                           // kills, after which little is left to claim

    /// <summary>What the player has, and what was claimed.</summary>
    sealed record Page(Things Owned, ImmutableHashSet<string> Claimed);

    readonly Playthrough game = new(Belongings.Silence);
    readonly string wreck = Directory.CreateTempSubdirectory("lanterns").FullName;
    readonly Dictionary<(int Page, int Absences), Page> books = [];
    readonly Dictionary<string, int> paid = [];
    Random random = new(0);
    Page page = null!;

    static ShareData Player => User.ShareData;
    static SceneData School => User.SceneData;
    static TaskMgr Tasks => TaskMgr.Instance;

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(wreck, true);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whenever_the_game_is_killed_each_reward_was_paid_and_noted_or_still_waits(int seed) => Kill(times: 500, seed, restartEvery: 25);

    [Theory(Explicit = true)]                         // ten thousand together, each followed by a game: a few minutes
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    public void And_the_next_game_goes_on_from_there(int seed) => Kill(times: 2000, seed, restartEvery: 1);

    void Kill(int times, int seed, int restartEvery)
    {
        random = new(seed);
        int life = Math.Min(Enough, Day * restartEvery);
        for (int kill = 0; kill < times; kill++)
        {
            if (kill % life == 0) BeginAnew();
            for (int claims = random.Next(4); claims > 0; claims--)
            {
                Claim();
                game.Pass(random.Next(3) * 0.25, 0.25f);
            }
            var found = PullThePlug();
            if (kill % restartEvery == 0) Restart(found);
        }
        Assert.Equal(["ad", "diamonds", "goods", "letter", "login", "medals", "pack", "pickup", "sign", "task", "title"], paid.Keys.Order());
    }

    void BeginAnew()
    {
        game.Stop();
        foreach (string file in Directory.GetFiles(game.Almanac.SaveFolder)) File.Delete(file);
        game.Almanac.Skipped = TimeSpan.Zero;
        game.Start();
        TestGame.UnlockAll();
        User.Coin = DB.SceneInfoTable.FindByID(1002)!.FirstRunMoney + 1000;
        User.Diamond = 600;
        User.Medal = 200;
        game.GoTo(1002);
        game.GoTo(1001);                              // where all that is open now, and the other school waits
        SdkMgr.Instance.RewardVideo = new Video();
        game.Pass(2);
        books.Clear();
        page = new(Belongings.Of(User.UserData), []);
        Turn(page);
        for (int i = 0; i < 2; i++) Save();           // so that there is an older state
    }

    // ---- claiming ----

    void Claim()
    {
        switch (random.Next(13))
        {
            case 0: Finish(Any([.. School.AchievementTaskMap, .. Player.LevelTaskMap])); break;
            case 1: Finish(Any(School.DailyTaskMap)); break;
            case 2 when Tasks.MainTask.Any(): Finish(Any([.. Tasks.MainTask])); break;
            case 3:
                if (School.MilepostTaskMap.Count == 0) break;
                foreach (var goal in School.MilepostTaskMap) goal.NowCount = goal.MaxCount;
                var told = Tasks.GetMainTaskByGroup(School.MilepostTaskMap[0].Id);
                Take("title", Player.TitleId, told == null ? [] : Rewards(told), Tasks.TitleLvUp);
                if (told != null) page = Turn(page with { Claimed = page.Claimed.Add($"task {told.Id}") });
                break;
            case 4:
                Dispatcher.Instance.Dispatch(GameEventDefind.OnSysUnLock, Any([.. DB.HappenInfoTable.All]).ID);
                if (School.MessageInfos.Count == 0) break;            // nobody felt like writing
                var letter = Any(School.MessageInfos);
                Take("letter", letter.InstanceID, DB.HappenInfoTable.FindByID(letter.Id)!.Rewards(), () => UserMessageMgr.Instance.GetReward(letter));
                break;
            case 5:
                MakeABed();
                User.LastSignTicks = 0;
                var day = Any([.. ActivityMgr.Signs.Where(day => day.SignIn <= User.SigninTimes + 1)]);
                Take("sign", day.SignIn, [day.Reward()], () => ActivityMgr.Instance.GetSignReward(day));
                break;
            case 6 when ActivityMgr.NextLoginReward is { } next:
                MakeABed();
                User.LoginRewardTicks = 0;
                Take("login", next.ID, [next.Reward()], ActivityMgr.Instance.GetLoginReward);
                break;
            case 7 when ActivityMgr.NextAdReward is { } thanks:
                MakeABed();
                User.AdCount += thanks.ADQuantity;
                Take("ad", thanks.ID, [thanks.Reward()], ActivityMgr.Instance.GetAdReward);
                break;
            case 8: Buy(DB.ShopInfoTable.FindByID(Any([.. Player.TimeShopProductState.Keys]))!); break;
            case 9: Buy(DB.ShopInfoTable.FindByID(random.Next(1, 3))!); break;
            case 10:
                bool isEnough = Player.RechargeAdCount[1] == 1;
                int diamonds = DB.RechargeInfoTable.FindByID(1)!.BaseDiamond * (Player.FirstRecharge ? 1 : 2);
                Take("diamonds", random.Next(), isEnough ? [new(Currency.Diamond, diamonds)] : [],
                    () => ShopMgr.Instance.Shopping(ShoppingType.Diamond, 1));
                break;
            case 11:
                var gift = new Reward((Currency)random.Next(1, 4), random.Next(1, 100));
                Take("pickup", random.Next(), [gift], () =>
                {
                    MoneyMgr.Instance.ComputerEffect(gift.Amount, (Currency)gift.Id, new(20, 0, 10), 2);
                    return null;
                });
                if (random.Next(3) == 0) MoneyMgr.Instance.GetAllProfit();
                break;
            case 12:
                var other = User.UserData.SceneMap[1002];
                var medals = Schools.MedalsWaiting(other);
                if (medals > 0) Take("medals", random.Next(), [new(Currency.Medal, medals)], () => Schools.CollectMedals(other));
                break;
        }
    }

    void Finish(TaskMapData task)
    {
        task.NowCount = task.MaxCount;
        if (!task.IsGetReward) task.IsAdReward = random.Next(4) == 0;         // the travelling players have doubled it
        Take("task", task.Id, Rewards(task), () => Tasks.FinishTask(task));
    }

    static IEnumerable<Reward> Rewards(TaskMapData task) =>
        DB.MissionInfoTable.FindByID(task.Id)!.Rewards().Select(gift => gift with { Amount = task.IsAdReward ? 2 * gift.Amount : gift.Amount });

    void Buy(ShopInfo offer)
    {
        var price = offer.Cost();
        if (User.MayPay(price, "") != null) return;
        Take(offer.Type == ShopType.Goods ? "goods" : "pack", offer.ID,
            [new(Currency.Medal, -price.Medal), new(Currency.Diamond, -price.Diamond)],
            () => ShopMgr.Instance.Shopping(ShoppingType.Resources, offer.ID),
            offer.Type == ShopType.Goods ? (Belongings.Scraps(offer.Items), int.Parse(offer.itemNum)) : (Belongings.Pack(offer.ID), 1));
    }

    /// <summary>Masters are gifts, too, and wait until there is room for them.</summary>
    static void MakeABed()
    {
        if (AbilityMasterMgr.Instance.IsMasterMax()) AbilityMasterMgr.Instance.FireMaster(AbilityMasterMgr.Instance.AmList[0]);
    }

    T Any<T>(IList<T> things) => things[random.Next(things.Count)];

    /// <summary>What has not come yet must come now, and what has come must not come again.</summary>
    void Take(string kind, int id, IEnumerable<Reward> gifts, Func<Refusal?> claim, (string Name, BigInteger Number)? thing = null)
    {
        var (right, expected) = ($"{kind} {id}", page.Owned);
        foreach (var gift in gifts.ToArray()) expected = expected.With(gift);
        if (thing is var (name, number)) expected = expected.With(name, number);
        bool isNew = !page.Claimed.Contains(right);
        Assert.Equal(isNew, claim() == null);
        if (!isNew) return;
        paid[kind] = paid.GetValueOrDefault(kind) + 1;
        page = Turn(new(expected, page.Claimed.Add(right)));
    }

    // ---- the books ----

    Page Turn(Page next)
    {
        Player.CardInfo[Bookmark] = Player.CardInfo.TryGetValue(Bookmark, out int number) ? number + 1 : 1;
        books[Place(Player)] = next;
        Compare(next, User.UserData);
        return next;
    }

    static (int, int) Place(ShareData player) => (player.CardInfo[Bookmark], player.OutlineRewardCount);

    static void Compare(Page page, UserData progress) => Assert.Equal(page.Owned.InWords(), Belongings.Of(progress).InWords());

    // ---- dying, and going on ----

    static void Save()
    {
        User.Save();
        User.Leave();
    }

    /// <summary>The game dies somewhere in its next save. Returns what is found afterwards, and leaves the files in <see cref="wreck"/>.</summary>
    UserData PullThePlug()
    {
        Save();
        byte[] newest = File.ReadAllBytes(Path.Combine(game.Almanac.SaveFolder, "user.json"));
        byte[] before = File.ReadAllBytes(Path.Combine(game.Almanac.SaveFolder, "user.backup.json"));
        int step = random.Next(5);
        Write("user.json", step < 3 ? before : step == 4 ? newest : null);
        Write("user.backup.json", step < 3 ? null : before);
        Write("user.new.json", step == 1 ? newest[..random.Next(newest.Length)] : step is 2 or 3 ? newest : null);
        Assert.Equal(Found.Progress, new SaveFile(wreck, game.Almanac.CreateFile).Load(out var found));
        if (step >= 2) Assert.Equal(Place(Player), Place(found!.ShareData));
        Compare(books[Place(found!.ShareData)], found);
        return found;

        void Write(string name, byte[]? content)
        {
            string path = Path.Combine(wreck, name);
            if (content == null) File.Delete(path);
            else File.WriteAllBytes(path, content);
        }
    }

    /// <summary>The next game goes on from what is left, ten minutes after the last, and pays for them.</summary>
    void Restart(UserData found)
    {
        var (known, school) = (Place(found.ShareData), found.SceneMap[1001]);
        var seen = new DateTime(school.LastLoginOutTicks);
        game.Stop();
        foreach (string file in Directory.GetFiles(game.Almanac.SaveFolder)) File.Delete(file);
        foreach (string file in Directory.GetFiles(wreck)) File.Copy(file, Path.Combine(game.Almanac.SaveFolder, Path.GetFileName(file)));
        game.Almanac.Skipped = seen + game.Almanac.Zone + TimeSpan.FromMinutes(10.3) - game.Almanac.Start;
        game.Start();
        SdkMgr.Instance.RewardVideo = new Video();

        var part = (BigInteger)10 * GlobalSetting.OfflineIncome;
        var owned = books[known].Owned.With(Currency.Coin, User.GetMoneySpeed * part / 10_000)
            .With(Currency.Honor, User.GetHonorSpeed * part / BigInteger.Pow(10_000, 3))
            .With(Currency.Medal, User.GetMedalSpeed * part / BigInteger.Pow(10_000, 5));
        page = books[Place(Player)] = books[known] with { Owned = owned };
        Compare(page, User.UserData);
    }

    /// <summary>A play that is over at once.</summary>
    sealed class Video : IRewardedVideo
    {
        public bool IsReady => true;
        public void Show(Action reward) => reward();
    }
}
