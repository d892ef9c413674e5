using Engine;
using Game.Core;

namespace Tests.Game.Core;

public class ClockTests : IDisposable
{
    const ClockType Steps = ClockType.fixdUpdate;

    readonly Almanac almanac = new();
    readonly App app;

    public ClockTests()
    {
        app = new(almanac);
        Step(1);                                      // the day's own clock joins
    }

    static ClockMgr clocks => ClockMgr.Instance;

    public void Dispose() => app.Dispose();

    void Step(int times)
    {
        for (int i = 0; i < times; i++)
        {
            app.Frame(GameTime.Step);
            clocks.FixedUpdate();
            clocks.Update();
        }
    }

    [Theory]
    [InlineData(1, 0, 1, 64)]                         // once, in the step in which the second is full
    [InlineData(0.5, 2, 3, 32)]
    [InlineData(0, 0, 1, 1)]
    [InlineData(0, 3, 3, 1)]
    public void A_clock_calls_as_often_as_it_was_told(float time, int repeats, int calls, int stepsEach)
    {
        foreach (var type in new[] { Steps, ClockType.updata })
        {
            int heard = 0;
            long uid = clocks.RegisterClock(time, () => heard++, repeats, type);
            Step(1);
            Assert.True(clocks.CheckClock(uid, type));
            for (int i = 1; i <= calls; i++)
            {
                Step(stepsEach - 1);
                Assert.Equal(i - 1, heard);
                Step(1);
                Assert.Equal(i, heard);
            }
            Step(200);
            Assert.Equal(calls, heard);
            Assert.False(clocks.CheckClock(uid, type));
        }
    }

    [Fact]
    public void A_long_clock_is_exact()
    {
        int heard = 0;
        clocks.After(16 * 3600, () => heard++, Steps);
        clocks.FixedUpdate();
        for (int i = 1; i < 16 * 3600 * 64; i++) clocks.FixedUpdate();
        Assert.Equal(0, heard);
        clocks.FixedUpdate();
        Assert.Equal(1, heard);
    }

    [Fact]
    public void Clocks_removed_in_a_call_are_silent_and_new_ones_wait_for_the_next_pass()
    {
        var heard = new List<string>();
        long before = clocks.Every(1 / 32f, () => heard.Add("before"), Steps), after = 0, queued = 0;
        clocks.After(1 / 32f, () =>
        {
            heard.Add("remover");
            clocks.RemoveClock(before, Steps);
            clocks.RemoveClock(after, Steps);
            queued = clocks.After(0, () => heard.Add("queued"), Steps);
            clocks.RemoveClock(queued, Steps);
            clocks.After(0, () => heard.Add("new"), Steps);
        }, Steps);
        after = clocks.Every(1 / 32f, () => heard.Add("after"), Steps);

        Step(3);
        Assert.Equal(["before", "remover"], heard);
        Assert.False(clocks.CheckClock(before, Steps) || clocks.CheckClock(after, Steps) || clocks.CheckClock(queued, Steps));
        Step(10);
        Assert.Equal(["before", "remover", "new"], heard);
    }

    [Fact]
    public void One_that_fails_stops_nobody()
    {
        int heard = 0;
        clocks.After(0, () => throw new InvalidOperationException(), Steps);
        clocks.After(0, () => heard++, Steps);
        Step(5);
        Assert.Equal(1, heard);
        Complaints.Expect("<One_that_fails_stops_nobody>");
    }

    [Fact]
    public void Every_midnight_of_a_year_is_told_once_whatever_the_player_does()
    {
        int days = 0;
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnDayRefreshAction, () => days++);
        var dice = new Random(1);
        var from = almanac.LocalNow.Date;
        int missed = 0;                               // nights through which the player was away are told as one
        while ((almanac.LocalNow.Date - from).Days < 365)
        {
            var day = almanac.LocalNow.Date;
            almanac.Skipped += TimeSpan.FromMinutes(dice.Next(5, 2000));
            missed += Math.Max(0, (almanac.LocalNow.Date - day).Days - 1);
            Step(dice.Next(2, 40));
        }
        Step(3);
        Assert.Equal((almanac.LocalNow.Date - from).Days, days + missed);
    }
}
