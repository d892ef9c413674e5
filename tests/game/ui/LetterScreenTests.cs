using Engine;
using Engine.Ui;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.Systems;

namespace Tests.Game;

/// <summary>The letterbox as a player uses it.</summary>
public sealed class LetterScreenTests : IDisposable
{
    const int Baker = 7003, Mother = 7105, NewYear = 5001;

    readonly Playthrough game = new(RoundNumbers.Set);

    public void Dispose() => game.Dispose();

    static MessageInfo Write(int letter, string words = "")
    {
        var box = User.SceneData.MessageInfos;
        var message = new MessageInfo { Id = letter, InstanceID = box.Count + 1, MsgTick = box.Count, MsgInfo = words };
        box.Add(message);
        return message;
    }

    void Open()
    {
        TestGame.Unlock(UnlockSystemEnum.UserMsg);
        game.Tap("actionBtn");
        game.Pass(1);
    }

    static string[] Titles()
    {
        var titles = new List<string>();
        Seen.Node("UserMessageView").ForAll(node =>
        {
            if (node is { Name: "actionTitle", IsLive: true }) titles.Add(node.Get<Text>()!.Words);
        });
        return [.. titles];
    }

    [Fact]
    public void Thousands_of_letters_cost_no_more_than_those_in_view()
    {
        for (int i = 0; i < 3000; i++) Write(i % 2 == 0 ? Baker : Mother);
        Open();
        var list = Seen.Node("UserMessageView").GetBelow<Scroll>()!;
        var taken = new List<long>();                 // bytes, frame by frame
        for (int i = 0; i < 200; i++)                 // a strong throw, then a leap to somewhere else
        {
            list.Offset = i < 100 ? i * 200 : list.Reach * (200 - i) / 100;
            long before = GC.GetAllocatedBytesForCurrentThread();
            game.Pass(1 / 32f);
            taken.Add(GC.GetAllocatedBytesForCurrentThread() - before);
            Assert.InRange(Titles().Length, 4, 12);
        }
        taken.Sort();
        Assert.InRange(taken[taken.Count / 2], 0, 20_000);            // whoever goes through all letters takes more
    }

    [Fact]
    public void A_short_letter_is_read_in_the_box_and_a_long_one_on_its_page()
    {
        var (mother, baker) = (Write(Mother), Write(Baker));
        Open();
        Assert.Equal(["A mother", "The baker"], Titles());

        game.Tap("item/actionBtn");
        game.Pass(1);
        Assert.Equal(0, mother.State);
        UIMgr.Instance.CloseUIPage(UIDefined.UserMessageConfirm);
        game.Pass(1);
        Assert.Equal(0, mother.State);
        game.Tap("item/actionBtn");
        game.Pass(1);
        var coins = User.Coin;
        game.Tap("confirmBtn");
        game.Pass(1);
        Assert.Equal(1, mother.State);
        Assert.True(User.Coin > coins);
        Assert.Equal("Open", Seen.Words("item/actionBtn/btnDes"));    // one may read her again

        Assert.Null(UserMessageMgr.Instance.GetReward(baker));
        UIMgr.Instance.CloseUIPage(UIDefined.UserMessageView);
        game.Pass(1);
        Assert.False(Seen.Node("redPoint").IsLive);
    }

    [Fact]
    public void One_tap_takes_all_that_came_with_letters_and_leaves_the_stories_to_be_read()
    {
        MessageInfo[] letters = [Write(Mother), Write(Baker), Write(Baker)];
        var expected = letters.SelectMany(letter => DB.HappenInfoTable.FindByID(letter.Id)!.Rewards())
            .Aggregate(User.Coin, (coins, gift) => coins + gift.Amount);
        Open();
        game.Tap("allBtn");
        Assert.Equal(expected, User.Coin);
        game.Pass(1);
        Assert.True(Seen.Node("settled").IsLive);
        Assert.All(letters, letter => Assert.True(UserMessageMgr.IsRead(letter)));
        Assert.False(Seen.Node("allBtn").IsLive);
        game.Tap("item/actionBtn");
        game.Pass(1);
        Assert.True(Seen.IsOpen("UserMessageConfirm"));
    }

    [Fact]
    public void New_post_appears_in_the_open_box()
    {
        Write(Mother);
        Open();
        Write(Baker);
        UserMessageMgr.Instance.MessageRefresh();
        game.Pass(0.1);
        Assert.Equal(["The baker", "A mother"], Titles());
    }

    /// <summary>The row under the finger is another letter as soon as the first one is read.</summary>
    [Fact]
    public void A_tap_opens_the_letter_that_one_sees_though_post_has_come_meanwhile()
    {
        Write(NewYear, "2|3");
        Open();
        Write(Baker);
        game.Tap("item/actionBtn");
        game.Pass(1);
        Assert.Contains("[#e2818b]3[/]", Seen.Words("mes"));
    }

    [Fact]
    public void Post_that_comes_under_a_finger_waits_until_it_is_lifted()
    {
        var mother = Write(Mother);
        Open();
        var button = Seen.Place("item/actionBtn");
        App.Pointer.Report(button, true);
        game.Pass(0.1);
        Write(Baker);
        UserMessageMgr.Instance.MessageRefresh();
        game.Pass(0.1);
        App.Pointer.Report(button, false);
        game.Pass(1);
        Assert.True(Seen.IsOpen("UserMessageConfirm"));
        game.Tap("confirmBtn");
        Assert.Equal(1, mother.State);
        Assert.Equal(["The baker", "A mother"], Titles());
    }

    [Fact]
    public void Two_letters_of_the_judges_say_when_each_was_written()
    {
        Write(NewYear, "2|3").MsgTick = new DateTime(2026, 3, 1, 9, 5, 0).Ticks;
        Write(NewYear, "2|2").MsgTick = new DateTime(2026, 3, 1, 9, 17, 0).Ticks;
        Open();
        Assert.Equal(["The ranking, 1 Mar, 11:05", "The ranking, 1 Mar, 11:17"], Titles().Order());
    }

    [Fact]
    public void A_question_about_the_books_that_has_waited_leads_to_the_newest_and_they_are_read()
    {
        for (int minute = 0; minute <= 30; minute++)
        {
            game.Pass(60, 1 / 8f);
            UIMgr.Instance.CloseUIPage(UIDefined.CallLvUpView);       // a new level is celebrated in front of everything
        }
        game.Tap("confirmBtn");
        game.Pass(3);
        var books = User.SceneData.MessageInfos.Where(letter => letter.ManagementId > 0).ToDictionary(letter => letter.ManagementId);
        Assert.Equal((2, false, true), (books.Count, UserMessageMgr.IsRead(books[1]), UserMessageMgr.IsRead(books[2])));
        Assert.Equal($"{ManagementDataMgr.Instance.GetManagement(2).EnterNumber}",
            Seen.Node("ManagementView").FindDeep("roleNumber")!.FindDeep<Text>("value").Words);
    }

    [Theory]
    [InlineData("2|3", "[#e2818b]3[/]")]
    [InlineData("2|0", "County")]                     // they came at a bad time, and the school had no place there yet
    public void The_judges_letter_shows_their_review_again(string review, string says)
    {
        var letter = Write(NewYear, review);
        Open();
        game.Tap("item/actionBtn");
        game.Pass(1);
        Assert.Equal(1, letter.State);
        Assert.Contains(says, Seen.Words("mes"));
    }
}
