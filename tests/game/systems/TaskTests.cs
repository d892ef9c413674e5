using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Systems;

namespace Tests.Game.Systems;

public class TaskTests : IDisposable
{
    readonly SmallGame game = new();

    static UserInfo User => UserInfo.Instance;
    static TaskMgr Tasks => TaskMgr.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_task_is_paid_once_and_makes_room_for_the_next()
    {
        var task = Tasks.MainTask.First();
        Assert.Equal("Quest_2", Tasks.FinishTask(task)!.Key);
        task.NowCount = task.MaxCount;
        var (coins, medals) = (User.Coin, User.Medal);
        Assert.Null(Tasks.FinishTask(task));
        Assert.NotNull(Tasks.FinishTask(task));
        Assert.Equal((coins + 100, medals + 1), (User.Coin, User.Medal));
        Assert.Equal([2002, 2003, 2004], Tasks.MainTask.Select(open => open.Id));
        game.Start();
        Assert.Equal([2002, 2003, 2004], Tasks.MainTask.Select(open => open.Id));
        Assert.True(Tasks.CheckTaskState(2001));
    }
}
