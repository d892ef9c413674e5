using Play;

namespace Tests.Game;

/// <summary>The first hour as the player of tools/play has it: whoever changes a price or a gain learns what it does to the pace.</summary>
public sealed class PaceTests
{
    [Fact]
    public void Lanterns_come_in_time_in_the_first_hour_and_rewards_all_the_time()
    {
        var player = Life.Of(Habit.Find("always"), seed: 1, minutes: 65);
        Assert.InRange(Minute("title2"), 5, 13);
        Assert.InRange(Minute("title3"), 17, 35);
        Assert.InRange(Minute("title4"), 40, 65);
        Assert.InRange(player.LongestWait, 0, 6);

        double Minute(string what) => player.When(what)?.Minute ?? double.PositiveInfinity;
    }
}
