using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;
using Kembrel;

namespace Tests.Library;

public sealed class MotionTests : IDisposable
{
    const float Frame = 1 / 8f;

    readonly App app = new();
    readonly Node node = new("it") { Position = new(1, 5, 3) };

    public MotionTests() => CSP.LazyInst.Clock = () => 0;            // no pass is ever short of time

    public void Dispose() => app.Dispose();

    void Pass(int frames) => app.Pass(frames * Frame, Frame);

    [Fact]
    public void Every_number_has_the_ease_of_its_name()
    {
        foreach (var type in Enum.GetValues<StandardEase.Type>())
            Assert.Same(typeof(Ease).GetField(type.ToString().Replace("Cric", "Circ"))!.GetValue(null), StandardEase.Get(type));
        Assert.Equal((18, 31), ((int)StandardEase.Type.OutExpo, (int)StandardEase.Type.InOutElastic));
        Assert.Throws<ArgumentOutOfRangeException>(() => StandardEase.Get(0));
        Assert.Throws<ArgumentOutOfRangeException>(() => StandardEase.Get((StandardEase.Type)32));
        Assert.Equal([new(0, 0), new(0.5f, 0.25f), new(1, 1)], Ease.InQuad.GetSample(2)!);
        Assert.Null(Ease.InQuad.GetSample(0));
    }

    [Theory]
    [InlineData(0, 0, 1, 1, 0.3f, 0.3f)]
    [InlineData(0, 0, 1, 1, -0.2f, 0)]
    [InlineData(0, 0, 1, 1, 1.3f, 1)]
    [InlineData(0.3f, 1.6f, 0.7f, 1.6f, 0.5f, 1.325f)]               // leaves the range
    [InlineData(1, 0, 0, 1, 0.5f, 0.5f)]                             // upright in the middle
    [InlineData(-0.5f, 0, 1.5f, 1, 0.5f, 0.5f)]                      // handles out of reach
    public void A_curve_goes_where_its_handles_draw_it(float x1, float y1, float x2, float y2, float at, float expected)
    {
        var curve = new CubicBezier(new(x1, y1), new(x2, y2));
        Assert.Equal(expected, curve.Evaluate(at), 0.002f);
        var changed = new CubicBezier(Vector2.One, new(x2, y2)) { hIn = new(x1, y1) };
        Assert.Equal((curve.h1Exp, curve.h2Exp), (changed.h1Exp, changed.h2Exp));
    }

    public static TheoryData<Func<Node, Tween>, Func<Node, Vector3>, Vector3, Vector3> Tweens => new()
    {
        { n => n.TweenMove(new(2, 0, 0), 1), n => n.WorldPosition, new(12, 5, 3), new(13, 5, 3) },
        { n => n.TweenMoveY(2, 1), n => n.WorldPosition, new(11, 6, 3), new(11, 7, 3) },
        { n => n.TweenMoveOffsetLocal(new(0, 2, 0), 1), n => n.Position, new(1, 6, 3), new(1, 7, 3) },
        { n => n.TweenMoveLocal(Vector3.Zero, 1), n => n.Position, new(0.5f, 2.5f, 1.5f), Vector3.Zero },
        { n => n.TweenScale(new(3), new(1), 1), n => n.Scale, new(2), new(1) },
        { n => n.TweenLocalEulerAngle(new(0, 10, 0), 1), n => n.Angles, new(0, 180, 0), new(0, 10, 0) },
    };

    [Theory(DisableDiscoveryEnumeration = true), MemberData(nameof(Tweens))]
    public void Tweens_go_from_what_is_to_what_is_asked(Func<Node, Tween> begin, Func<Node, Vector3> read, Vector3 half, Vector3 end)
    {
        node.Parent = new("parent") { Position = new(10, 0, 0) };
        node.Yaw = 350;
        begin(node);
        Pass(4);
        Assert.True(Vector3.Distance(half, read(node)) < 1e-3f, $"half way at {read(node)}");
        Pass(5);
        Assert.True(Vector3.Distance(end, read(node)) < 1e-3f, $"at the end {read(node)}");
    }

    [Fact]
    public void A_tween_can_be_set_back_and_started_anew()
    {
        var slide = node.TweenMoveLocal(Vector3.Zero, Vector3.UnitX, 1);
        Pass(9);
        slide.SetMove(2, StandardEase.Power(2));
        Pass(4);
        Assert.Equal((false, 1), (slide.IsPlaying, node.Position.X));
        slide.Activate();
        Pass(8);
        Assert.Equal(0.25f, node.Position.X);
    }

    [Fact]
    public void Turns_in_the_world_allow_for_the_parent()
    {
        node.Parent = new("parent") { Yaw = 90 };
        node.Angles = new(20, 350, 0);
        node.TweenEulerAngle(new(40, 180, 0), 1);     // from 80 in the world
        Pass(4);
        Assert.True(Vector3.Distance(new(30, 40, 0), node.Angles) < 1e-2f, $"half way at {node.Angles}");
        Pass(5);
        Assert.True(Vector3.Distance(new(40, 90, 0), node.Angles) < 1e-2f, $"at the end {node.Angles}");
    }

    [Theory]
    [InlineData(90, 30)]
    [InlineData(270, 200)]
    [InlineData(89, 200)]
    public void What_lies_flat_keeps_its_direction(float pitch, float yaw)
    {
        var like = new Node("like") { Angles = new(pitch, yaw, 0) };
        node.Parent = new("parent") { Yaw = 90 };
        node.TurnTo(like.Angles);
        Assert.True(Vector3.Distance(Vector3.TransformNormal(Vector3.One, like.World), Vector3.TransformNormal(Vector3.One, node.World)) < 1e-3f,
            $"it lies at {node.Angles}");
    }

    [Fact]
    public void Fades_reach_groups_models_and_the_light()
    {
        var group = node.Add<Fade>();
        var model = node.Add<Model>();
        group.DoFade(0, 1);
        model.DoFade(new(50, 100, 150), 1);
        App.World.DoFade(Colour.Black, 1);
        Pass(4);
        Assert.Equal(0.5f, group.Alpha);
        Assert.Equal((50, 100, 150), (model.Colour.R, model.Colour.G, model.Colour.B));
        Assert.InRange(model.Colour.A, 127, 128);
        Assert.InRange(App.World.Sunlight.G, 127, 128);
        Pass(5);
        Assert.Equal((0f, 255, 0), (group.Alpha, (int)model.Colour.A, (int)App.World.Sunlight.G));
    }

    [Fact]
    public void A_tween_promises_its_end()
    {
        var heard = new List<string>();
        void Hear(string name, Tween tween) =>
            tween.AsPromise().Verbose(_ => heard.Add(name)).Catch(error => heard.Add($"{name}: {error.Message}"));
        var broken = App.Tweens.Value(node, () => 0, _ => throw new InvalidOperationException(), 1, 1);
        var stopped = node.TweenScale(Vector3.Zero, 1);
        Hear("broken", broken);
        Hear("done", node.TweenMoveY(1, Frame));
        Hear("stopped", stopped);
        Pass(3);
        stopped.Stop();
        Hear("too late", stopped);
        Pass(3);
        Complaints.Expect("a tween of 'it' failed");
        Assert.Equal(["broken: Tweener state fall into Error", "done", "stopped: Tweener state fall into Terminated"], heard);
    }

    [Fact]
    public void Each_time_it_is_shown_a_node_comes_to_where_it_rests()
    {
        node.Active = false;
        var fade = new MotionTweenAlphaFrom { startAlphaRate = 0.4f };
        var slide = new MotionTweenMoveOffsetFrom { startOffset = new(0, -200, 0) };
        var grow = new MotionTweenScaleFrom { startScaleRate = 0.5f };
        foreach (MotionObject motion in new MotionObject[] { fade, slide, grow }) node.Add(motion);
        node.Active = true;
        node.Active = false;                          // before anything has started
        (float, float, float) Pose() => (fade.CG.Alpha, node.Position.Y, node.Scale.X);
        for (int i = 0; i < 3; i++)
        {
            node.Active = true;
            if (i > 0) Assert.Equal((0.4f, -195, 0.5f), Pose());
            Pass(3);
            Assert.InRange(node.Position.Y, -100, 4.9f);
            if (i != 1)                               // hidden in the middle of it
            {
                Pass(9);
                Assert.Equal((1, 5, 1), Pose());
            }
            node.Active = false;
        }

        node.Active = true;
        Pass(3);
        slide.Hide();
        Pass(3);
        slide.Hide();                                 // impatient
        Pass(10);
        Assert.False(node.Active);
        node.Active = true;
        Pass(12);
        Assert.Equal((1, 5, 1), Pose());

        node.Active = false;
        node.Active = true;
        slide.Hide();                                 // before it has begun to come
        Pass(12);
        Assert.False(node.Active);
    }

    [Fact]
    public void A_window_comes_goes_and_finishes_what_it_began()
    {
        var heard = new List<string>();
        node.Active = false;
        var window = new MotionWindow { startOffset = new(0, 10, 0), startScaleRate = 0, easeActive = StandardEase.Type.Linear };
        node.Add(window);
        window.Show();
        Pass(4);
        Assert.True(window.inAction);
        Assert.InRange(node.Position.Y, 5.1f, 14.9f);
        window.Show();
        window.Hide(1).Then(_ => heard.Add($"still here at {node.Position.Y}"));
        Pass(10);
        Assert.Equal(["still here at 5"], heard);
        Assert.Equal((true, false, 1), (window.phase, window.inAction, node.Scale.X));

        window.Hide(0.5f).Then(tween => heard.Add($"{((Tween)tween!).Now} at {node.Position.Y}"));
        Pass(6);
        Assert.Equal("Done at 15", heard[^1]);
        Assert.InRange(node.Scale.X, 0.1f, 0.9f);     // takes its whole time
        Pass(6);
        Assert.Equal((false, 0, true), (window.phase, node.Scale.X, node.Active));

        window.Show();
        Pass(10);
        window.Hide(1);
        Pass(3);
        node.Active = false;                          // somebody is in a hurry
        window.Show();
        Pass(12);
        Assert.Equal((true, 5, 1), (window.phase, node.Position.Y, node.Scale.X));
    }

    [Fact]
    public void A_motion_moves_by_the_time_it_is_fed()
    {
        var heard = new List<string>();
        var motion = MotionCreator.CMLocalPosition(node, new(0, 4, 0), 2);
        motion.OnStart += _ => heard.Add("start");
        motion.OnComplete += _ => heard.Add("complete");
        for (int round = 0; round < 2; round++)
        {
            motion.Reset();
            foreach (float seconds in new[] { 0.5f, 0.5f, 1.5f, 1 })
            {
                motion.Pulse(seconds);
                heard.Add($"{node.Position.Y}");
            }
        }
        Assert.Equal("start 8 7 complete 5 5 start 8 7 complete 5 5", string.Join(' ', heard));
    }

    [Theory]                                          // frames after which each of three nodes is shown
    [InlineData(DelayBase.TriggerOn.OnActive, true, "4 4 4")]
    [InlineData(DelayBase.TriggerOn.OnActive, false, "4 5 6")]
    [InlineData(DelayBase.TriggerOn.OnInit, true, "4 4 4")]
    [InlineData(DelayBase.TriggerOn.OnClose, true, "5 5 5")]
    public void Others_are_shown_a_while_later(DelayBase.TriggerOn on, bool meanwhile, string expected)
    {
        var targets = Enumerable.Range(0, 4).Select(i => new Node($"{i}") { Active = false }).ToList();
        targets[1].Remove();
        node.Add(new DelayActivate { triggerOn = on, delaySec = 4 * Frame, meanwhile = meanwhile, targets = targets });
        var shown = new Dictionary<Node, int>();
        for (int frame = 0; frame < 12; frame++)
        {
            if (frame == 2) node.Active = false;
            Pass(1);
            foreach (var target in targets)
                if (target.Active && target.Exists) shown.TryAdd(target, frame);
        }
        Assert.Equal(expected, string.Join(' ', shown.Values));
    }

    [Theory]
    [InlineData(DelayBase.TriggerOn.OnActive)]
    [InlineData(DelayBase.TriggerOn.OnInit)]
    public void A_node_is_gone_a_while_later(DelayBase.TriggerOn on)
    {
        node.Add(new DelayDestroy { triggerOn = on, delaySec = 4 * Frame });
        Pass(4);
        Assert.True(node.Exists);
        Pass(2);
        Assert.False(node.Exists);
        Complaints.Expect("gObj it with absent hash are killed");    // it did not come from the pool
        if (on == DelayBase.TriggerOn.OnInit) Complaints.Expect("should not be set to OnInit");
    }

    [Fact]
    public void An_amount_slides_in_and_fades()
    {
        var label = node.Add(new MoneyAni { startOffset = new(0, 40, 0), content = node.Add<Text>() });
        Pass(1);
        node.Active = false;
        label.Show("+12");
        Assert.Equal((true, "+12", 1, 45), (label.IsWorking, label.content!.Words, label.cg.Alpha, node.Position.Y));
        Pass(13);
        Assert.Equal((0, 5), (label.cg.Alpha, node.Position.Y));
    }

    [Fact]
    public void A_sum_rolls_to_its_new_value()
    {
        var sum = node.Add(new MoneyHandler { moneyText = node.Add<Text>() });
        var shown = new List<string>();
        foreach (int value in (int[])[50_000, 250_000, 350_000])
        {
            sum.Change(value);
            Pass(2);
            shown.Add(sum.moneyText.Words);
            Pass(3);
            shown.Add(sum.moneyText.Words);
        }
        Assert.Equal(["31250", "50000", "175000", "250k", "312k", "350k"], shown);
    }
}
