using System.Collections;
using Engine;
using Kembrel;

namespace Tests.Library;

public sealed class PromiseTests : IDisposable
{
    readonly App app = new();
    readonly List<string> heard = [];

    public PromiseTests() => CSP.LazyInst.Clock = () => 0;           // no pass is ever short of time

    public void Dispose() => app.Dispose();

    void Pass() => app.Frame(0.1f);

    [Fact]
    public void The_first_word_counts_and_is_told_in_the_next_pass()
    {
        var promise = new Promise<int>();
        promise.Resolve(5).Resolve(6).Reject(new InvalidOperationException());
        promise.Catch(_ => heard.Add("failed"));
        promise.Then(val => heard.Add($"{val}")).Then(_ => heard.Add("next"));
        Assert.Empty(heard);
        Pass();
        Assert.Equal(["5"], heard);
        promise.Verbose(_ => heard.Add("too late"));
        Pass();
        Pass();
        Assert.Equal(["5", "next"], heard);
    }

    [Theory]                                          // what fails: the promise itself, or the one that its listener makes
    [InlineData(true)]
    [InlineData(false)]
    public void A_failure_reaches_the_end_of_the_chain(bool atOnce)
    {
        Promise<int> first = new(), second = new();
        first.Then(_ => second).Then(val => val + 1).Catch(error => heard.Add(error.Message));
        if (atOnce) first.Reject(new InvalidOperationException("no"));
        else first.Resolve(1);
        Pass();
        second.Reject(new InvalidOperationException("no"));
        for (int i = 0; i < 5; i++) Pass();
        Assert.Equal(["no"], heard);
    }

    [Fact]
    public void All_come_in_the_order_asked_or_not_at_all()
    {
        Promise<int> first = new(), second = new(), never = new();
        Promise.All(first, second).Then(all => heard.Add(string.Join(' ', all)));
        Promise.All(first, never).Then(_ => heard.Add("never"));
        Promise.All<int>().Then(none => heard.Add($"{none.Length}"));
        second.Resolve(2);
        never.Reject(new InvalidOperationException());
        for (int i = 0; i < 3; i++) Pass();
        first.Resolve(1);
        for (int i = 0; i < 5; i++) Pass();
        Assert.Equal(["0", "1 2"], heard);
    }

    [Fact]
    public void Routines_wait_for_promises_and_promises_for_routines()
    {
        var promise = new Promise<int>();
        IEnumerator Routine()
        {
            yield return promise;
            heard.Add("routine");
        }
        Routine().AsPromise("done").Then(heard.Add);
        Pass();
        Pass();
        Assert.Empty(heard);
        promise.Reject(new InvalidOperationException());
        for (int i = 0; i < 3; i++) Pass();
        Assert.Equal(["routine", "done"], heard);
    }
}
