using System.Collections;
using Engine;
using Kembrel;

namespace Tests.Library;

public sealed class SchedulerTests : IDisposable
{
    const float Frame = 1 / 8f;

    readonly App app = new();
    readonly CSP csp = CSP.LazyInst;
    readonly List<string> heard = [];
    long now;                                         // in milliseconds, when a test says so

    public SchedulerTests() => csp.Clock = () => now;

    public void Dispose() => app.Dispose();

    void Pass(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            now += 125;
            app.Frame(Frame);
        }
    }

    IEnumerator Steps(string name, int count, object? between = null, long takes = 0)
    {
        for (int i = 1; i <= count; i++)
        {
            heard.Add(name + i);
            now += takes;
            yield return between;
        }
    }

    string Heard()
    {
        string text = string.Join(' ', heard);
        heard.Clear();
        return text;
    }

    public static TheoryData<Func<object?>, int> Yields => new()
    {
        { () => null, 1 },
        { () => "a word for the log", 1 },
        { () => Wait.EndOfFrame, 1 },
        { () => 0, 0 },
        { () => 1, 8 },
        { () => 1u, 8 },
        { () => 0.5f, 4 },
        { () => 0.5, 4 },
        { () => 0.5m, 4 },
        { () => Wait.Seconds(0.5), 4 },
        { () => (Key.Enter, 0.25f), 2 },
        { () => Skip.New.Start(3), 3 },
        { () => Condition.New.Start(null), 0 },
        { () => Condition.New.Start(passed => passed >= 250), 2 },
        { () => App.Scenes.Load("next"), 1 },
        { () => CSP.LazyInst.Do(Wait2(), "other"), 3 },              // begins in the next pass
        { () => Wait2(), 2 },
        { () => new Result(5), 0 },
    };

    static IEnumerator Wait2()
    {
        yield return null;
        yield return null;
    }

    [Theory(DisableDiscoveryEnumeration = true), MemberData(nameof(Yields))]
    public void What_a_routine_yields_says_how_many_frames_it_sleeps(Func<object?> yields, int frames)
    {
        App.Scenes.Define("next", () => { });
        long began = 0, woke = -1;
        IEnumerator Routine()
        {
            began = App.Time.Frames;
            yield return yields();
            woke = App.Time.Frames;
        }
        var proc = Routine().Go("sleeper");
        Pass(12);
        Assert.Equal(frames, woke - began);
        Assert.True(proc.isFinished);
    }

    [Fact]
    public void Real_seconds_pass_while_the_game_stands_still()
    {
        App.Time.Scale = 0;
        Steps("real", 2, 0.25m).Go("");
        Steps("game", 2, 0.25).Go("");
        Pass(5);
        Assert.Equal("real1 game1 real2", Heard());
    }

    [Fact]
    public void A_held_key_wakes_before_its_time()
    {
        Steps("key", 2, (Key.Enter, 100f)).Go("");
        Pass(2);
        Assert.Equal("key1", Heard());
        App.Keys.Report(key => key == Key.Enter);
        Pass();
        Assert.Equal("key2", Heard());
    }

    [Theory]                                          // milliseconds of a step, and who takes one in the first two passes
    [InlineData(1, "a1 b1 c1 a2 b2 c2 a3 b3 c3", "a4 b4 c4 a5 b5 c5 a6 b6 c6")]
    [InlineData(3, "a1 b1 c1 a2 b2 c2", "a3 b3 c3 a4 b4 c4")]
    [InlineData(6, "a1 b1 c1", "a2 b2 c2")]           // would have time for a fourth, were it not a second round
    [InlineData(15, "a1 b1", "c1 a2")]
    public void Everybody_takes_turns_within_the_time_of_a_pass(int takes, string first, string second)
    {
        foreach (string name in new[] { "a", "b", "c" }) Steps(name, 9, 0, takes).Go(name);
        Pass();
        Assert.Equal(first, Heard());
        Pass();
        Assert.Equal(second, Heard());
    }

    [Fact]
    public void Who_fails_yields_nonsense_or_is_no_longer_valid_leaves_the_others_their_turn()
    {
        IEnumerator Failing()
        {
            yield return null;
            throw new InvalidOperationException();
        }
        bool valid = true;
        var dropped = csp.Do(Steps("dropped", 9), "dropped", () => valid);
        var failed = Failing().Go("failing");
        var nonsense = Steps("nonsense", 9, true).Go("nonsense");
        Steps("last", 4).Go("last");
        Pass();
        Assert.Equal("dropped1 nonsense1 last1", Heard());
        valid = false;
        Pass(3);
        Assert.Equal("last2 last3 last4", Heard());
        Complaints.Expect("the routine 'failing' failed", "yield return value of type Booleanare not supported.");
        Assert.Equal((false, true, true), (dropped.isFinished, failed.isFinished, nonsense.isFinished));

        Pass(2);
        long ticks = csp.TotalTicks;
        Pass(3);
        Assert.Equal(ticks, csp.TotalTicks);          // nobody left
    }

    [Fact]
    public void A_first_wait_and_a_queue_jumper_come_before_the_routine()
    {
        Steps("late", 1).Go("late").Delay(OndrelSecond.New.Start(0.5f)).QueueJump(Steps("first", 1));
        Pass(3);
        Assert.Equal("", Heard());
        Pass(3);
        Assert.Equal("first1 late1", Heard());

        var proc = Steps("again", 1).Go("again").Delay(Skip.New.Start(9)).Delay(Skip.New.Start(0));
        Pass();
        Assert.Equal("again1", Heard());
        proc.QueueJump(Steps("more", 1));
        Complaints.Expect("delay object are already set", "this proc is currently running");
    }

    [Fact]
    public void Results_are_handed_out_without_waiting()
    {
        static IEnumerator Routine()
        {
            yield return new Result(1);
            yield return new Result("two");
            yield return 100;
        }
        var proc = Routine().Go("");
        Pass();
        Assert.Equal([1, "two"], proc.Channel);
        Assert.Equal([1, "two"], Routine().GoSync()!);
        Assert.Null(Steps("none", 2).GoSync());
    }

    [Fact]
    public void Now_and_then_the_log_says_who_waits_for_what()
    {
        Steps("", 700).Go("next");
        Steps("", 1, 1000.5f).Go("game");
        Steps("", 1, 1000m).Go("real");
        Steps("", 1, new Promise<int>()).Go("promise");
        Pass(600);
        Assert.Contains("CSP Status:ticks-599,procs-4#next.Skip(1)from:599,#game.OndrelSecond(1000.5),#real.RealSecond(1000),#promise.",
            TestContext.Current.TestOutputHelper!.Output);
    }

    [Fact]
    public void Waiting_takes_no_memory()
    {
        for (int i = 0; i < 10; i++) Steps("", 0).Go("");
        static IEnumerator Endless()
        {
            while (true) yield return null;
        }
        for (int i = 0; i < 10; i++) Endless().Go("endless");
        Pass(10);
        Assert.Equal(0, Memory.TakenBy(() => Pass(100)));
    }
}
