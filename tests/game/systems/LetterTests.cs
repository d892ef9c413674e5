using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Systems;

namespace Tests.Game.Systems;

public sealed class LetterTests : IDisposable
{
    readonly Playthrough game = new(RoundNumbers.Set);

    static UserMessageMgr Box => UserMessageMgr.Instance;
    static IEnumerable<int> Letters => User.SceneData.MessageInfos.Select(message => message.Id);

    public void Dispose() => game.Dispose();

    static void OpenBox() => TestGame.Unlock(UnlockSystemEnum.UserMsg);

    [Fact]
    public void What_is_enclosed_is_taken_out_once()
    {
        User.TitleId = 2;
        var letter = User.SceneData.MessageInfos.Single(message => message.Id == 1002);
        int unread = Box.MessageCount;
        var (medals, gift) = (User.Medal, DB.HappenInfoTable.FindByID(letter.Id)!.Rewards().Single().Amount);
        Assert.Null(Box.GetReward(letter));
        Assert.NotNull(Box.GetReward(letter));
        Assert.Equal((medals + gift, unread - 1), (User.Medal, Box.MessageCount));
        game.Start();
        Assert.NotNull(Box.GetReward(User.SceneData.MessageInfos.Single(message => message.Id == 1002)));
    }

    [Fact]
    public void Honour_that_came_overnight_brings_its_letters()
    {
        OpenBox();
        game.Pass(2);
        game.StayAway(TimeSpan.FromHours(9));
        Assert.True(User.HonorLv >= 4);
        Assert.Contains(7004, Letters);
    }

    [Fact]
    public void A_story_is_told_once_though_every_school_climbs_the_same_levels()
    {
        OpenBox();
        User.HonorLv = 5;
        Assert.Contains(7105, Letters);
        game.GoTo(1002);
        User.HonorLv = 5;
        Assert.DoesNotContain(7105, Letters);
    }

    [Fact]
    public void Whoever_waited_for_the_player_writes_once_and_each_school_has_people_of_its_own()
    {
        OpenBox();
        Assert.Empty(Letters);
        game.GoTo(1002);
        Assert.Equal([11011, 11012], Letters);
        for (int level = 2; level <= 13; level++) User.HonorLv = level;
        Assert.Contains(7203, Letters);
        Assert.DoesNotContain(7303, Letters);
        game.GoTo(1001);
        Assert.Equal([11001], Letters);               // home again
        game.GoTo(1002);
        Assert.Equal(1, Letters.Count(id => id == 11011));
    }

    [Fact]
    public void Graduates_write_now_and_then_but_not_twice_in_a_sitting()
    {
        OpenBox();
        for (int i = 0; i < 3000; i++) GameEventMgr.Instance.CallGameEvent(GameEventEnum.Graduation, 1);
        int[] letters = [.. Letters.Where(id => id is > 4000 and < 5000)];
        Assert.InRange(letters.Length, 1, 8);
        Assert.Distinct(letters);
    }

    [Fact]
    public void Nobody_asks_again_for_a_building_while_the_first_letter_lies_unread()
    {
        const int gardener = 8005;
        OpenBox();
        User.Honor = 100_000;
        Ask();
        Assert.Single(Letters, gardener);
        UserMessageMgr.Instance.GetReward(User.SceneData.MessageInfos.First(message => message.Id == gardener));
        Ask();
        Assert.Equal(2, Letters.Count(id => id == gardener));

        static void Ask()
        {
            for (int i = 0; i < 200; i++) Dispatcher.Instance.Dispatch(GameEventDefind.OnUserMesAciton);
        }
    }

    [Fact]
    public void The_books_come_with_their_report()
    {
        game.Pass(15 * 60 + 1, 1 / 8f);
        var books = User.SceneData.MessageInfos.Single(message => message.Id == 99999);
        Assert.NotEqual(0, ManagementDataMgr.Instance.GetManagement(books.ManagementId).EnterNumber);
    }

    [Fact]
    public void A_season_that_the_end_of_a_visit_cut_short_is_kept_but_measures_no_other()
    {
        const float season = 15 * 60 + 1;
        game.Pass(season, 1 / 8f);
        var books = ManagementDataMgr.Instance;
        books.SetData(Figure.Left, 1000);
        game.Start();
        books = ManagementDataMgr.Instance;
        game.Pass(season, 1 / 8f);
        Assert.Equal(books.GetManagement(1), books.GetSeasonBefore(3));
        Assert.InRange(books.GetManagement(2).OutNumber, 1000, 1100);
        Assert.True(books.MayRead(1) && books.MayRead(3));
        Assert.Null(books.GetSeasonBefore(1));
    }
}
