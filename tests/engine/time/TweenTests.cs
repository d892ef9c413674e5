using System.Numerics;
using Engine;

namespace Tests.Time;

public sealed class TweenTests : IDisposable
{
    const float Frame = 1 / 8f;

    readonly App app = new();
    readonly Node node = new("box");

    public void Dispose() => app.Dispose();

    void Pass(double seconds) => app.Pass(seconds, Frame);

    [Theory]
    [InlineData("Linear", 0.25f, 0.25f)]
    [InlineData("InOutQuad", 0.25f, 0.125f)]
    [InlineData("InOutQuad", 0.75f, 0.875f)]
    [InlineData("OutSine", 0.5f, 0.70710678f)]
    [InlineData("OutQuint", 0.5f, 0.96875f)]
    [InlineData("InExpo", 0, 0)]
    [InlineData("InExpo", 0.5f, 0.03125f)]
    [InlineData("OutExpo", 1, 1)]
    [InlineData("InCirc", 0.6f, 0.2f)]
    [InlineData("InBack", 0.5f, -0.1875f)]
    [InlineData("InOutBack", 0.25f, -0.09375f)]
    [InlineData("OutBounce", 0.5f, 0.765625f)]
    [InlineData("InBounce", 0.5f, 0.234375f)]
    [InlineData("OutElastic", 1, 1)]
    public void Eases_follow_their_curves(string name, float at, float expected)
    {
        var ease = (Func<float, float>)typeof(Ease).GetField(name)!.GetValue(null)!;
        Assert.Equal(expected, ease(at), 1e-6f);
    }

    [Fact]
    public void Every_ease_runs_from_0_to_1()
    {
        foreach (var field in typeof(Ease).GetFields())
        {
            var ease = (Func<float, float>)field.GetValue(null)!;
            Assert.True(MathF.Abs(ease(0)) < 1e-6f && MathF.Abs(ease(1) - 1) < 1e-6f, field.Name);
        }
    }

    [Theory]                                          // 4 frames of half a loop each
    [InlineData(Tween.Direction.Forward, 1, "0.5 1")]
    [InlineData(Tween.Direction.Backward, 1, "0.5 0")]
    [InlineData(Tween.Direction.PingPong, 2, "0.5 1 0.5 0")]
    [InlineData(Tween.Direction.Forward, 0, "0.5 0 0.5 0")]
    [InlineData(Tween.Direction.PingPong, 0, "0.5 1 0.5 0")]
    public void Loops_run_their_way_and_rest_at_its_end(Tween.Direction way, int loops, string expected)
    {
        var written = new List<float>();
        var tween = App.Tweens.Value(node, () => 0, written.Add, 1, 2 * Frame);
        (tween.Way, tween.Loops) = (way, loops);
        Pass(4 * Frame);
        Assert.Equal(expected, string.Join(" ", written));
        Assert.Equal(loops == 0, tween.IsPlaying);
    }

    [Fact]
    public void The_end_is_told_before_the_last_value_and_completed_after_it()
    {
        var heard = new List<string>();
        var tween = App.Tweens.MoveY(node, 2, Frame).Then(() => heard.Add($"then {node.Position.Y}"));
        tween.Changed += (from, to) => heard.Add($"{from} {to} {node.Position.Y}");
        Pass(1);
        Assert.Equal(["Playing Done 0", "then 2"], heard);
    }

    [Fact]
    public void Without_a_duration_the_value_jumps_in_the_next_frame()
    {
        App.Tweens.Move(node, Vector3.One, 0);
        Assert.Equal(Vector3.Zero, node.Position);
        Pass(Frame);
        Assert.Equal(Vector3.One, node.Position);
    }

    [Fact]
    public void Numbers_stay_in_their_range_and_vectors_overshoot()
    {
        float number = 0, lowest = 0, lowestX = 0;
        App.Tweens.Value(node, () => number, n => lowest = MathF.Min(lowest, number = n), 1, 1).Curve = Ease.InBack;
        App.Tweens.Move(node, Vector3.UnitX, 1).Curve = Ease.InBack;
        for (int i = 0; i < 8; i++)
        {
            Pass(Frame);
            lowestX = MathF.Min(lowestX, node.Position.X);
        }
        Assert.Equal((0, 1), (lowest, number));
        Assert.True(lowestX < -0.1f);
    }

    [Fact]
    public void The_later_of_two_tweens_on_one_value_wins_until_all_are_stopped()
    {
        App.Tweens.Move(node, Vector3.UnitX, 1);
        App.Tweens.Move(node, Vector3.UnitY, 1);
        var kept = App.Tweens.Scale(node, new(2), 1);
        kept.Owner = this;
        Pass(0.5);
        App.Tweens.StopAll(node);
        Pass(1);
        Assert.Equal(new Vector3(0, 0.5f, 0), node.Position);
        Assert.Equal(new Vector3(2), node.Scale);
    }

    [Fact]
    public void Nothing_is_written_to_a_removed_node_but_a_hidden_one_goes_on()
    {
        int written = 0;
        var last = new Node("last");
        var atEnd = App.Tweens.Value(last, () => 0, _ => written++, 1, Frame);
        atEnd.Changed += (_, _) => last.Remove();
        App.Tweens.Value(node, () => 0, _ => written++, 1, 1);
        var child = new Node("child", node);
        var below = App.Tweens.MoveY(child, 1, 1);
        node.Active = false;
        Pass(0.5);
        Assert.Equal((4, 0.5f), (written, child.Position.Y));

        node.Remove();
        Pass(0.5);
        Assert.Equal((4, Tween.State.Stopped), (written, below.Now));
    }

    [Fact]
    public void A_sequence_goes_on_from_where_each_step_ends_for_ever_until_it_rests()
    {
        node.Position = new(0, 2, 0);
        var bob = App.Tweens.Sequence(App.Tweens.MoveY(node, 3, 0.5f), App.Tweens.MoveY(node, 1, 0.5f));
        bob.Loops = 0;
        bob.Pause();
        Pass(1);
        Assert.Equal(2, node.Position.Y);

        bob.Play();
        var heights = new List<float>();
        for (int i = 0; i < 10; i++, heights.Add(node.Position.Y)) Pass(Frame);
        Assert.Equal([2.25f, 2.5f, 2.75f, 3, 2.5f, 2, 1.5f, 2, 2.25f, 2.5f], heights);
    }

    [Fact]
    public void One_that_has_just_ended_can_be_played_again()
    {
        var rise = App.Tweens.MoveY(node, 1, 2 * Frame);
        var grow = App.Tweens.Scale(node, new(2), 2 * Frame).Then(() => App.Tweens.Again(rise));
        Pass(2 * Frame);
        Assert.Equal((true, 0.5f), (grow.IsOver, node.Position.Y));
        App.Tweens.Again(rise);                       // in the middle of it: still one, and not twice as fast
        Pass(Frame);
        Assert.Equal(0.5f, node.Position.Y);
        Pass(Frame);
        Assert.Equal((true, 1), (rise.IsOver, node.Position.Y));
    }

    [Fact]
    public void A_failing_tween_ends_alone()
    {
        App.Tweens.Value(node, () => 0, _ => throw new InvalidOperationException(), 1, 1);
        App.Tweens.MoveY(node, 2, 1);
        Pass(1);
        Complaints.Expect("a tween of 'box' failed");
        Assert.Equal(2, node.Position.Y);
    }

    [Fact]
    public void Running_takes_no_memory()
    {
        for (int i = 0; i < 100; i++) App.Tweens.Move(node, Vector3.One, 1).Loops = 0;
        Pass(1);
        Assert.Equal(0, Memory.TakenBy(() => Pass(10)));
    }
}
