using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Systems;

namespace Tests.Game.Systems;

public sealed class HallNewsTests : IDisposable
{
    readonly Playthrough game = new(RoundNumbers.Set);

    static MessageMgr Hall => MessageMgr.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_hall_hears_once_of_each_great_day_also_in_another_school()
    {
        Graduate(2);
        User.HonorLv = 2;
        game.GoTo(1002);
        Graduate(100);
        User.HonorLv = 3;
        User.HonorLv = 4;
        Assert.Equal([6, 4, 7, 5], Hall.HallMsgQueue.Select(line => line.Type));
        Assert.All(Hall.HallMsgQueue, line => Assert.NotEmpty(line.Msg));

        static void Graduate(int students)
        {
            for (int i = 0; i < students; i++)
            {
                User.FinishRoleNumber++;
                GameEventMgr.Instance.CallGameEvent(GameEventEnum.Graduation, 1);
            }
        }
    }

    [Fact]
    public void The_board_keeps_the_newest_twenty_and_every_line_is_whole()
    {
        for (int i = 0; i < 40; i++) Hall.GetHallMessge();
        Assert.Equal(20, Hall.HallMsgQueue.Count);
        Assert.All(Hall.HallMsgQueue, line => Assert.Matches(@"^\w.{20,}\.$", line.Msg));
        Assert.True(Hall.HallMsgQueue.Select(line => line.Type).Distinct().Count() > 1);
    }

    [Fact]
    public void What_lies_with_the_news_waits_behind_a_closed_window()
    {
        User.HonorLv = 2;
        game.Start();
        for (int i = 0; i < 40; i++) Hall.GetHallMessge(HallNews.Fame);           // and is not pushed off the board
        var before = User.Coin;
        MessageMgr.Take(Hall.Next!);
        game.Start();
        Assert.Equal((before + GlobalSetting.EventReward2, 0), (User.Coin, Hall.Next!.Type));
    }

    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(2, 0, 20)]
    [InlineData(3, 500, 0)]
    [InlineData(7, 1500, 0)]
    public void What_comes_with_news_is_taken_once(int type, int coins, int honour)
    {
        Hall.HallMsgQueue.Add(new() { Type = type, Msg = "Dumplings!" });
        Hall.HallMsgQueue.Add(new() { Msg = "More dumplings!" });
        UIMgr.Instance.OpenUIPage(UIDefined.UserMessageView);
        User.Honor = 0;
        var before = User.Coin;
        for (int i = 0; i < 2; i++)
        {
            game.Pass(1);
            game.Tap("hallBtn");
            game.Pass(1);
            game.Tap("btn");
            game.Pass(1);
        }
        Assert.Equal((before + coins, honour, "More dumplings!"), (User.Coin, User.Honor, Seen.Words("hallNews")));
    }

    [Theory]
    [InlineData(0, "a nice garden", "a rumour")]
    [InlineData(int.MaxValue, "strong", "more than he has words for")]
    public void Masters_who_try_us_go_by_what_the_school_is_known_for(int points, string school, string course)
    {
        for (int type = 1; type <= User.SceneData.WuXueZaoYiDataList.Count; type++) User.SetTypeOfWuXueZaoYi(type, points);
        for (int i = 0; i < 30; i++) Hall.GetLeiTaiMessage();
        Assert.Equal(20, Hall.MsgQueue.Count);
        Assert.Contains(Hall.MsgQueue, line => line.MsgStr.Contains($"our school {school}"));
        Assert.All(Hall.MsgQueue, line => Assert.Contains($"our First Steps {course}, and our Strength Training {course}.", line.MsgStr));
    }
}
