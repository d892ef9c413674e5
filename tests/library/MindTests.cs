using Engine;
using Kembrel;

namespace Tests.Library;

public sealed class MindTests : IDisposable
{
    readonly App app = new();
    readonly Node node = new("it");

    public void Dispose() => app.Dispose();

    [Fact]
    public void Classes_and_breaks_take_turns_for_ever()
    {
        var school = node.Add<AshramAI>();
        var turns = new List<AshramAIState>();
        for (int second = 0; second < 120; second++)
        {
            app.Pass(1);
            if (turns.Count == 0 || turns[^1] != school.state) turns.Add(school.state);
        }
        Assert.InRange(turns.Count, 12, 30);
        for (int i = 3; i < turns.Count; i++) Assert.Equal(turns[i - 3], turns[i]);
    }

    [Fact]
    public void A_table_is_free_again_when_its_guest_has_eaten()
    {
        var inn = node.Add<RestaurantAI>();
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => inn.Sit()));
        app.Pass(19);
        Assert.False(inn.Sit());
        app.Pass(16);
        Assert.True(inn.Sit());
    }

    [Fact]
    public void Whoever_strolls_has_another_goal_each_time_but_not_too_soon()
    {
        var grid = node.Add<AStar>();
        grid.Init(9, 9, 1);
        grid.SetTileMode(4, 4, 1);                    // nobody strolls to the middle
        var stroll = node.Add<AIRandTarget>();
        stroll.target = new("target");
        Assert.Equal([true, false, true, true], new[] { 0, 1.5, 1, 5 }.Select(MovesAfter));
        node.Active = false;
        Assert.False(MovesAfter(5));

        bool MovesAfter(double seconds)
        {
            app.Pass(seconds);
            var middle = grid.GetTile(stroll.target.WorldPosition = default);
            grid.PathFind(middle, middle);
            return grid.GetTile(stroll.target.WorldPosition) != middle;
        }
    }

    [Fact]
    public void The_longest_queue_is_let_in_first()
    {
        var gate = new GroupQueues();
        foreach (var (kind, people) in new[] { (1, 2), (1, 3), (2, 4), (3, 0), (2, 5), (1, 6) }) gate.Add(kind, people);
        Assert.Equal([(1, 2), (2, 4), (1, 3), (2, 5), (1, 6), null], Enumerable.Range(0, 6).Select(_ => gate.Next()));
    }
}
