using Engine;
using Game.Core;
using static Game.Core.GameEventDefind;

namespace Tests.Game.Core;

public class DispatcherTests : IDisposable
{
    readonly App app = new(new Almanac());
    readonly Dispatcher news = Dispatcher.Instance;
    readonly List<string> heard = [];

    public void Dispose() => app.Dispose();

    void Listen(bool passed) => heard.Add($"{passed}");

    [Fact]
    public void Each_registration_counts_and_is_taken_back_by_an_equal_handler()
    {
        news.AddEventListener(OnGuidePass, Listen);
        news.AddEventListener(OnGuidePass, Listen);
        news.Dispatch(OnGuidePass, true);
        news.RemoveEventListener(OnGuidePass, new(Listen));
        news.Dispatch(OnGuidePass, false);
        news.RemoveEventListener(OnGuidePass, Listen);
        news.RemoveEventListener(OnGuidePass, Listen);
        news.Dispatch(OnGuidePass, false);
        Assert.Equal(["True", "True", "False"], heard);
    }

    [Fact]
    public void Who_leaves_during_a_round_hears_nothing_more_and_who_comes_waits_for_the_next()
    {
        void Leaver(bool passed)
        {
            heard.Add("leaver");
            news.RemoveEventListener(OnGuidePass, Leaver);
            news.RemoveEventListener(OnGuidePass, Listen);
            news.AddEventListener(OnGuidePass, Last);
        }
        void Last(bool passed) => heard.Add("last");
        news.AddEventListener(OnGuidePass, Leaver);
        news.AddEventListener(OnGuidePass, Listen);
        news.Dispatch(OnGuidePass, false);
        news.Dispatch(OnGuidePass, false);
        Assert.Equal(["leaver", "last"], heard);
    }

    [Fact]
    public void One_that_fails_keeps_the_news_from_nobody()
    {
        news.AddEventListener(OnGuidePass, Listen);
        news.AddEventListener(OnGuidePass, _ => throw new FormatException());
        news.AddEventListener(OnGuidePass, Listen);
        news.Dispatch(OnGuidePass, true);
        Assert.Equal(2, heard.Count);
        Complaints.Expect("FormatException");
    }
}
