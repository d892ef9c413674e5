using System.Numerics;
using Engine;

namespace Tests.Objects;

public sealed class ObjectTests : IDisposable
{
    readonly App app = new();
    readonly List<string> heard = [];

    public void Dispose() => app.Dispose();

    /// <summary>Writes down every call that it gets.</summary>
    sealed class Diary(List<string> heard, string name, Action<string>? also = null) : Component, IFrame, IFixedStep, IFocus
    {
        public new Routine Run(IEnumerator<Wait> steps) => base.Run(steps);

        protected override void OnWake() => Note("wake");
        protected override void OnEnable() => Note("enable");
        protected override void OnStart() => Note("start");
        protected override void OnDisable() => Note("disable");
        protected override void OnRemove() => Note("remove");
        public void FixedStep() => Note("step");
        public void Frame() => Note("frame");
        public void Focus(bool here) => Note(here ? "here" : "away");

        void Note(string what)
        {
            heard.Add($"{name} {what}");
            also?.Invoke(what);
        }
    }

    Diary Add(Node node, string name, Action<string>? also = null) => node.Add(new Diary(heard, name, also));

    void Hear(string expected)
    {
        Assert.Equal(expected, string.Join(", ", heard));
        heard.Clear();
    }

    void OneFrame() => app.Frame(GameTime.Step);

    [Fact]
    public void A_component_wakes_in_the_call_that_adds_it_and_starts_before_its_first_step()
    {
        Add(new Node(), "a");
        Hear("a wake, a enable");
        OneFrame();
        Hear("a start, a step, a frame");
        OneFrame();
        Hear("a step, a frame");
    }

    [Fact]
    public void Turns_come_in_the_order_of_waking_and_who_wakes_in_a_turn_waits_for_the_next_pass()
    {
        var late = new Node { Active = false };
        Add(late, "late");
        var node = new Node();
        Add(node, "a", what => { if (what == "frame" && late.Find("x") == null) { Add(new Node("x", late), "new"); late.Active = true; } });
        Add(node, "b");
        Hear("a wake, a enable, b wake, b enable");
        OneFrame();
        Hear("a start, b start, a step, b step, a frame, late wake, late enable, new wake, new enable, b frame");
        OneFrame();
        Hear("late start, new start, a step, b step, late step, new step, a frame, b frame, late frame, new frame");
    }

    [Fact]
    public void Who_is_hidden_before_the_start_starts_when_shown_again()
    {
        var node = new Node();
        Add(node, "a");
        node.Active = false;
        OneFrame();
        Hear("a wake, a enable, a disable");
        node.Active = true;
        node.Active = true;
        OneFrame();
        Hear("a enable, a start, a step, a frame");
    }

    [Fact]
    public void Hiding_disables_everything_below_and_showing_wakes_only_what_is_switched_on()
    {
        var parent = new Node("parent");
        Node child = new("child", parent), off = new("off", parent) { Active = false };
        Add(parent, "parent");
        Add(child, "child");
        Add(off, "off");
        heard.Clear();

        parent.Active = false;
        Hear("child disable, parent disable");
        Assert.True(child.Active && !child.IsLive);
        parent.Active = true;
        Hear("parent enable, child enable");

        child.Parent = off;
        Hear("child disable");
        off.Active = true;
        Hear("off wake, off enable, child enable");
    }

    [Fact]
    public void At_scale_0_life_goes_on()
    {
        var node = new Node();
        Add(node, "a");
        OneFrame();
        heard.Clear();
        node.Scale = Vector3.Zero;
        OneFrame();
        Hear("a step, a frame");
    }

    [Fact]
    public void A_removed_node_is_gone_at_once_and_taken_apart_at_the_end_of_the_frame()
    {
        Node parent = new("parent"), child = new("child", parent), leaf = new("leaf", child);
        Add(leaf, "leaf", what =>
        {
            if (what != "frame") return;
            child.Remove();
            Assert.False(child.Exists || leaf.Exists || leaf.IsLive);
            Assert.Empty(parent.Children);
            Assert.Null(App.Scenes.FindNode("parent/child"));
            Assert.NotNull(leaf.Get<Diary>());
            leaf.Position = Vector3.One;              // whoever still holds it may touch it
            child.Remove();
            heard.Add("removed");
        });
        OneFrame();
        Hear("leaf wake, leaf enable, leaf start, leaf step, leaf frame, leaf disable, removed, leaf remove");
        Assert.Null(leaf.Get<Diary>());
        Assert.True(parent.Exists);
        OneFrame();
        Hear("");
    }

    [Fact]
    public void Nobody_brings_a_removed_node_back()
    {
        Node parent = new("parent"), node = new("node", parent), other = new("other");
        node.Remove();
        node.MoveToFront();
        node.Parent = other;
        node.Parent = null;
        App.Scenes.Keep(node);
        OneFrame();
        Assert.False(node.Exists || node.IsLive);
        Assert.Empty(parent.Children);
        Assert.Empty(other.Children);
        Assert.Equal([parent, other], App.Scenes.Roots);

        Add(other, "other");
        heard.Clear();
        other.Parent = node;                          // and who goes there is gone too
        OneFrame();
        Hear("other disable, other remove");
    }

    [Fact]
    public void What_never_woke_is_not_told_of_its_removal()
    {
        var node = new Node { Active = false };
        Add(node, "a");
        node.Remove();
        OneFrame();
        Hear("");
    }

    [Fact]
    public void A_routine_begins_in_the_call_goes_on_in_its_phase_and_ends_with_its_owner()
    {
        IEnumerator<Wait> Steps(string name)
        {
            heard.Add($"{name}1");
            yield return Wait.Step;
            heard.Add($"{name}2");
            yield return Wait.Frame;
            heard.Add($"{name}3");
            yield return Wait.Seconds(1);
            heard.Add($"{name}4");
        }

        var node = new Node();
        var owner = Add(node, "owner");
        heard.Clear();
        owner.Run(Steps("a"));
        Hear("a1");
        OneFrame();
        Hear("owner start, owner step, a2, owner frame");
        OneFrame();
        Hear("owner step, owner frame, a3");
        node.Active = false;
        node.Active = true;
        heard.Clear();
        var stays = owner.Run(Steps("b"));
        app.Pass(2);
        Assert.Equal(["b1", "b2", "b3", "b4"], heard.Where(h => !h.StartsWith("owner")));
        Assert.False(stays.IsRunning);
    }

    [Fact]
    public void Nobody_works_on_while_at_rest()
    {
        IEnumerator<Wait> Steps()
        {
            heard.Add("first");
            yield return Wait.Frame;
            heard.Add("second");
        }

        Diary owner = null!;
        owner = Add(new Node(), "a", what => { if (what is "disable" or "remove") owner.Run(Steps()); });
        owner.Node.Active = false;
        OneFrame();
        owner.Node.Remove();
        OneFrame();
        OneFrame();
        Hear("a wake, a enable, a disable, first, a remove, first");
    }

    [Fact]
    public void The_next_frame_is_another_frame_also_for_a_routine_begun_in_a_turn()
    {
        IEnumerator<Wait> Steps()
        {
            yield return Wait.Frame;
            heard.Add("later");
        }

        Diary owner = null!;
        owner = Add(new Node(), "a", what => { if (what == "start") owner.Run(Steps()); });
        OneFrame();
        Hear("a wake, a enable, a start, a step, a frame");
        OneFrame();
        Hear("a step, a frame, later");
    }

    [Fact]
    public void Scenes_come_alone_or_beside_others_and_survivors_stay()
    {
        string Roots() => string.Join(" ", App.Scenes.Roots.Select(r => r.Name));
        App.Scenes.Define("school", () => _ = new Node("yard"));
        App.Scenes.Define("loading", () => _ = new Node("bar"));

        app.Begin("loading");
        var rig = new Node("rig");
        App.Scenes.Keep(rig);
        Add(rig, "rig");
        var beside = App.Scenes.LoadBeside("school");
        Assert.Equal("rig bar", Roots());             // only asked for yet
        Assert.False(beside.IsDone);
        OneFrame();
        Assert.True(beside.IsDone);
        Assert.Equal("rig bar yard", Roots());
        _ = new Node("toy");                          // the loading scene is still the active one
        App.Scenes.Active = App.Scenes.Find("school")!;
        _ = new Node("tree");
        App.Scenes.Unload("loading");
        OneFrame();
        Assert.Equal("rig yard tree", Roots());

        App.Scenes.Load("school");
        OneFrame();
        Assert.Equal("rig yard", Roots());
        Assert.DoesNotContain("rig disable", heard);
    }

    [Fact]
    public void The_old_scene_is_gone_before_the_new_one_wakes()
    {
        App.Scenes.Define("old", () => Add(new Node(), "old"));
        App.Scenes.Define("new", () => Add(new Node(), "new"));
        app.Begin("old");
        heard.Clear();
        App.Scenes.Load("new");
        OneFrame();
        Hear("old start, old step, old frame, old disable, old remove, new wake, new enable");

        App.Scenes.Load("old");
        app.Dispose();                                // the player closed the window: nothing new begins
        Hear("new disable, new remove");
    }

    [Fact]
    public void A_bad_callback_is_told_once_and_the_game_goes_on()
    {
        var bad = new Node("bad");
        Add(bad, "bad", what => throw new InvalidOperationException(what));
        Add(new Node(), "good");
        app.Pass(1);
        bad.Remove();
        OneFrame();
        string[] callbacks = ["OnWake", "OnEnable", "OnStart", "FixedStep", "Frame", "OnDisable", "OnRemove"];
        Complaints.Expect([.. callbacks.Select(callback => $"Diary.{callback} on 'bad' failed")]);
        Assert.Equal(33, heard.Count(h => h == "good frame"));
    }

    [Fact]
    public void Two_games_on_one_thread_keep_to_themselves()
    {
        Add(new Node(), "first");
        using (var second = new App())
        {
            Add(new Node(), "second");
            app.Frame(GameTime.Step);
            Assert.Equal(1, App.Time.Frames);
            second.Frame(GameTime.Step);
            second.Frame(GameTime.Step);
            Assert.Equal(2, App.Time.Frames);
            app.Frame(GameTime.Step);
            second.Frame(GameTime.Step);
        }
        Assert.Equal(2, App.Time.Frames);
        Assert.Equal((2, 3), (heard.Count(h => h == "first frame"), heard.Count(h => h == "second frame")));
    }

    [Fact]
    public void The_player_is_there_once_at_the_beginning_and_nothing_moves_while_away()
    {
        App.Scenes.Define("school", () => Add(new Node(), "a"));
        app.Begin("school");
        Hear("a wake, a enable, a here");
        app.Watch(false);
        app.Pass(1);
        app.Watch(true);
        Hear("a away, a here");
        app.Frame(3600);                              // the computer slept
        Assert.Equal(["a away", "a here", "a start"], heard.Take(3));
        Assert.Equal(8, heard.Count(h => h == "a step"));
    }
}
