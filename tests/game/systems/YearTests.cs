using System.Numerics;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Tests.Game.Systems;

/// <summary>A year of a school whose headmaster keeps books of their own, and then reads everything that was written about it.</summary>
public sealed class YearTests : IDisposable
{
    /// <summary>What one's own books say about the time between two reports.</summary>
    sealed record Season(BigInteger Earned, BigInteger Spent, int Enrolled, int Graduates);

    static readonly Season nothing = new(0, 0, 0, 0);

    readonly Playthrough game = new(tables =>
    {
        RoundNumbers.Set(tables);
        var best = tables.Build().GradeInfoTable.FindByLevelAndRank(1, 1)!;
        best.GradeScore = [100, 100, 100];            // within the reach of a young school
        tables.Diff(best);
    });
    readonly Dictionary<int, Season> seasons = [];
    readonly List<string> came = [];                  // gifts, as a letter writes them
    Season now = nothing;
    BigInteger coins = User.Coin, honour = User.Honor, medals = User.Medal;

    static ShareData Player => User.ShareData;
    static UIMgr Screens => UIMgr.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void All_that_is_written_about_a_year_is_true()
    {
        TestGame.Unlock(UnlockSystemEnum.UserMsg, UnlockSystemEnum.TitleSys);
        KeepBooks();
        string midYear = "", newYear = "";
        for (int day = 0; day < 365; day++)
        {
            game.PassHours(GlobalSetting.OnlineGameTime / 3600.0);
            MoneyMgr.Instance.GetAllProfit();
            if (day % 10 == 0) BuildingMgr.Instance.All.FirstOrDefault(building => building.LvUpCost() != null && building.LvUp() == null);
            Screens.CloseUIPage(UIDefined.CallLvUpView);              // a new level is celebrated in front of everything
            if (Screens.IsOpen(UIDefined.ManagementConfirm)) ReadReport(seasons.Keys.Max());
            if (Screens.IsOpen(UIDefined.MidleConfirmView)) midYear = Read(UIDefined.MidleConfirmView, MidYearWords);
            if (!Screens.IsOpen(UIDefined.YearConfirmView2)) continue;
            game.Pass(3);
            game.Tap("OK_Btn");
            game.Pass(1);
            newYear = Read(UIDefined.YearConfirmView1, "mes");
        }

        Assert.Equal((coins, honour, medals), (User.Coin, User.Honor, User.Medal));
        Assert.Equal(User.FinishRoleNumber, seasons.Values.Append(now).Sum(season => season.Graduates));
        Assert.Equal(8, seasons.Count);
        Assert.Equal((2, 0, 1), (Player.GradleLevel, Player.GradleIndex, Player.GradeData.Single().Rank));
        ReadLetters(midYear, newYear);
        ReadProfile();
    }

    static readonly string[] MidYearWords = ["BuildValue", "TeachValue", "BaseBuildValue", "content"];

    void ReadLetters(string midYear, string newYear)
    {
        var box = User.SceneData.MessageInfos;
        MessageInfo[] letters = [.. box];
        Assert.InRange(letters.Length, 15, 100);
        int reports = 0;
        foreach (var letter in letters)
        {
            box.Clear();
            box.Add(letter);
            OpenBox();
            var row = DB.HappenInfoTable.FindByID(letter.Id)!;
            string gift = Seen.Node("item/actionBtn").Parent!.FindDeep("reward1") is { IsLive: true } reward ? reward.Find<Text>("value").Words : "";
            came.Clear();
            game.Tap("item/actionBtn");
            game.Pass(1);
            if (Screens.IsOpen(UIDefined.UserMessageConfirm))
            {
                Assert.Equal((row.EventName, row.Text), (Words("UserMessageConfirm", "title"), Words("UserMessageConfirm", "msgTxt")));
                game.Tap("confirmBtn");
                game.Pass(1);
            }
            Assert.True(UserMessageMgr.IsRead(letter), $"Letter {letter.Id} cannot be read.");
            if (gift != "") Assert.Contains(gift, came);
            if (row.CounterType == MessageCause.MidYear) Assert.Equal(midYear, Read(UIDefined.MidleConfirmView, MidYearWords));
            if (row.CounterType == MessageCause.YearEnd) Assert.Equal(newYear, Read(UIDefined.YearConfirmView1, "mes"));
            if (!Screens.IsOpen(UIDefined.ManagementView)) continue;                  // no report, or so old that nobody has kept it
            Compare(letter.ManagementId);
            reports++;
        }
        Assert.InRange(reports, 4, 5);
    }

    void OpenBox()
    {
        Screens.OpenUIPage(UIDefined.UserMessageView);
        game.Pass(1);
    }

    /// <summary>From the note that it is there to its last line.</summary>
    void ReadReport(int report)
    {
        game.Pass(1);
        game.Tap("confirmBtn");
        Compare(report);
    }

    void Compare(int report)
    {
        game.Pass(3);
        var season = seasons[report];
        Assert.Equal($"{season.Enrolled}", Line("roleNumber", "value"));
        Assert.Equal($"{season.Graduates}", Line("finishNumber", "value"));
        Assert.Equal(User.GetCoinIcon(season.Earned).Text, Line("money", "value"));
        if (seasons.TryGetValue(report - 1, out var before))
        {
            Assert.Contains($"{season.Graduates - before.Graduates:+0;-0;+0}", Line("finishNumber", "change"));
            Assert.Contains(User.GetCoinIcon(BigInteger.Abs(season.Earned - before.Earned)).Text, Line("money", "change"));
        }
        else Assert.Equal(("", ""), (Line("finishNumber", "change"), Line("money", "change")));       // there is nothing to compare with
        var wages = ManagementDataMgr.Instance.GetManagement(report).MasterWages.ToBigInteger();
        Assert.Equal((User.GetCoinIcon(season.Spent - wages).Text, User.GetCoinIcon(wages).Text), (Line("buildMoney", "value"), Line("masterMoney", "value")));
        Screens.CloseUIPage(UIDefined.ManagementView);
        game.Pass(1);

        static string Line(string line, string part) => Seen.Node("ManagementView").FindDeep(line)!.FindDeep<Text>(part).Words;
    }

    void ReadProfile()
    {
        Screens.OpenUIPage(UIDefined.UserInfoView);
        game.Pass(1);
        Assert.Equal($"{honour}/{User.NextHonorLevel!.NeedHonor}", Words("UserInfoView", "honorSliderText"));
        string students = Words("UserInfoView", "studentNumber"), enrolled = Words("UserInfoView", "roleEnterText");
        Screens.CloseUIPage(UIDefined.UserInfoView);
        Screens.OpenUIPage(UIDefined.SchoolStateView);
        Assert.Equal((students, enrolled), (Words("SchoolStateView", "roleNumber"), Words("SchoolStateView", "roleEnterSpeed")));
    }

    /// <summary>What a page says. Then it is closed.</summary>
    string Read(AnyPage page, params string[] parts)
    {
        game.Pass(3);
        string words = string.Join(' ', parts.Select(part => Words(page.Name, part)));
        Screens.CloseUIPage(page);
        game.Pass(1);
        return words;
    }

    static string Words(string view, string part) => Seen.Node(view).FindDeep<Text>(part).Words;

    void KeepBooks()
    {
        var news = GameEventMgr.Instance;
        news.Register(GameEventEnum.CoinRefresh, (change, _, _) =>
        {
            coins += change;
            now = change > 0 ? now with { Earned = now.Earned + change } : now with { Spent = now.Spent - change };
            Came(Currency.Coin, change);
        });
        news.Register(GameEventEnum.HonerExpRefresh, (change, _, _) =>
        {
            honour += change;
            Came(Currency.Honor, change);
        });
        news.Register(GameEventEnum.MedalRefresh, (change, _, _) =>
        {
            medals += change;
            Came(Currency.Medal, change);
        });
        news.Register(GameEventEnum.Enrolled, (_, _, _) => now = now with { Enrolled = now.Enrolled + 1 });
        news.Register(GameEventEnum.Graduation, (_, _, _) => now = now with { Graduates = now.Graduates + 1 });
        ManagementDataMgr.Instance.ReportIsReady += report => (seasons[report], now) = (now, nothing);

        void Came(Currency currency, BigInteger change) => came.Add("+" + User.GetCoinIcon(currency, change).Text);
    }
}
