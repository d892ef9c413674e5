using Play;

namespace Tests.Game;

/// <summary>The first hour as the player of tools/play has it: whoever changes a price or a gain learns what it does to the pace.</summary>
public sealed class PaceTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Lanterns_come_in_time_in_the_first_hour_and_there_is_always_a_reward_within_five_minutes(int seed)
    {
        var player = Life.Of(Habit.Find("always"), seed, minutes: 65);
        Assert.InRange(Minute("title2"), 5, 13);
        Assert.InRange(Minute("title3"), 17, 35);
        Assert.InRange(Minute("title4"), 40, 65);
        Assert.InRange(player.LongestWait, 0, 5);

        double Minute(string what) => player.When(what)?.Minute ?? double.PositiveInfinity;
    }
}
