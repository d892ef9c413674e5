using Play;

namespace Tests.Game;

/// <summary>The first hour as the player of tools/play has it: whoever changes a price or a gain learns what it does to the pace.</summary>
public sealed class PaceTests
{
    [Theory]
    [InlineData("always", 1)]                         // on the first weekend, too: there nobody leaves within the hour
    [InlineData("always", 2)]
    [InlineData("always", 9)]
    [InlineData("visits", 2)]                         // has three hours' pay after the first quarter, and a night's after the third
    [InlineData("visits", 3)]
    [InlineData("visits", 11)]
    public void Lanterns_come_in_time_in_the_first_hour_and_there_is_always_a_reward_within_five_minutes(string habit, int seed)
    {
        var player = Life.Of(Habit.Find(habit), seed, minutes: 90);
        Assert.InRange(Minute("title2"), 5, 13);
        Assert.InRange(Minute("title3"), 17, 35);
        Assert.InRange(Minute("title4"), 28, 90);
        Assert.InRange(player.LongestWait, 0, 5);

        double Minute(string what) => player.When(what)?.Minute ?? double.PositiveInfinity;
    }
}
