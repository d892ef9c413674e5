using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;

namespace Tests.Ui;

public sealed class PinTests : IDisposable
{
    readonly Desk desk = new();

    public void Dispose() => desk.Dispose();

    [Fact]
    public void What_is_nearer_is_in_front()
    {
        new Node("eye") { Position = new(0, 40, -40), Angles = new(45, 0, 0) }.Add<Camera>();
        desk.Write("name", "<screen><stack is='Pin'/></screen>");
        foreach (int distance in new[] { 5, -3, 9, 0 })
        {
            var name = App.Templates.Make("screens/name", App.Interface.World);
            name.Name = $"{distance}";
            name.Get<Pin>()!.Target = new Node { Position = new(0, 0, distance) };
        }
        desk.Frames(4);
        Assert.Equal(["9", "5", "0", "-3"], App.Interface.World.Children.Select(c => c.Name));
    }

    [Fact]
    public void A_bubble_stands_on_its_owner_wherever_that_goes_and_hides_out_of_view()
    {
        var eye = new Node("eye") { Position = new(0, 0, -50) }.Add<Camera>();
        var owner = new Node("owner");
        desk.Write("bubble", "<screen><button id='bubble' size='60 40' is='Pin' near='50'/></screen>");
        var bubble = App.Templates.Make("screens/bubble", App.Interface.World);
        (bubble.Get<Pin>()!.Target, bubble.Get<Pin>()!.Above) = (owner, new(0, 2, 0));
        int taps = 0;
        bubble.Get<Button>()!.Add(() => taps++);

        foreach (var place in new Vector3[] { new(0, 0, 0), new(3, 1, 0), new(-2, 0, 12.5f), new(-2, 0, 950) })
        {
            owner.Position = place;
            desk.Frames(1);
            var (seen, foot) = (bubble.Get<Box>()!.Pixels, eye.ToScreen(place + new Vector3(0, 2, 0))!.Value);
            Assert.Equal(foot.X, seen.Centre.X, 0.6);
            Assert.Equal(foot.Y, seen.Bottom, 0.6);
            Assert.Equal(60 * MathF.Max(0.7f, 50 / (50 + place.Z)), seen.Width, 0.1);          // farther away it is smaller
        }

        owner.Position = default;
        desk.Frames(1);
        desk.Tap("bubble");
        Assert.Equal(1, taps);

        var last = Seen.Place("bubble");
        owner.Position = new(500, 0, 0);
        desk.Frames(1);
        desk.Tap(last);
        owner.Position = default;
        owner.Active = false;
        desk.Frames(1);
        desk.Tap(last);
        Assert.Equal(1, taps);
    }

    /// <summary>Where somebody stands, in units from the upper left corner, and the left and right edge of a sign 200 wide over them.</summary>
    [Theory]
    [InlineData(500, 400, 600)]
    [InlineData(60, 20, 220)]
    [InlineData(20, 20, 220)]
    [InlineData(0, 0, 200)]
    [InlineData(-150, -150, 50)]
    [InlineData(1070, 870, 1070)]
    public void A_sign_steps_aside_to_be_seen_whole_and_leaves_with_its_owner(float owner, float left, float right)
    {
        desk.Show("<stack is='Clearing' free='20 0 20 100' w='fill' h='fill'/>");
        var eye = new Node("eye") { Position = new(0, 0, -50) }.Add<Camera>();
        var place = eye.Through(new(owner, 900)).At(50);
        desk.Write("sign", "<screen><stack size='200 80' is='Pin'><stack id='tail' size='10' at='bottom'/></stack></screen>");
        var sign = App.Templates.Make("screens/sign", App.Interface.World);
        sign.Get<Pin>()!.Target = new Node("owner") { Position = place };
        desk.Frames(1);
        var seen = sign.Get<Box>()!.Place;
        Assert.Equal((left, right), (MathF.Round(seen.X), MathF.Round(seen.Right)));
        Assert.Equal(Math.Clamp(owner, left + 60, right - 60), sign.Find<Box>("tail").Place.Centre.X, 1f);
    }

    /// <summary>How far from the left and upper edge of the window somebody's head is.</summary>
    [Theory]
    [InlineData(500, 900, true)]
    [InlineData(500, 90, false)]
    [InlineData(500, 1700, false)]
    [InlineData(140, 900, false)]
    [InlineData(940, 900, false)]
    public void Nobody_talks_behind_the_frame(float x, float y, bool isHeard)
    {
        desk.Show("<stack is='Clearing' free='150 100 150 300' w='fill' h='fill'/>");
        var eye = new Node("eye") { Position = new(0, 0, -50) }.Add<Camera>();
        desk.Write("words", "<screen><button id='words' size='200 80' is='Pin'/></screen>");
        var words = App.Templates.Make("screens/words", App.Interface.World);
        (words.Get<Pin>()!.IsWhole, words.Get<Pin>()!.Target) = (true, new Node("owner") { Position = eye.Through(new(x, y)).At(50) });
        bool isThere = false;
        words.Get<Button>()!.Add(() => isThere = true);
        desk.Frames(1);
        desk.Tap(Seen.Place("words"));
        Assert.Equal(isHeard, isThere);
    }

    /// <summary>
    /// A clock, or somebody with another word to say, so far from who speaks, or from a button, perhaps one that stays in the window.
    /// </summary>
    [Theory]
    [InlineData(150, true, false, false, false)]
    [InlineData(150, true, true, false, false)]
    [InlineData(150, false, false, false, false)]
    [InlineData(150, false, true, false, true)]
    [InlineData(150, false, true, true, false)]
    [InlineData(260, true, false, false, true)]
    public void What_would_lie_over_words_waits_until_they_are_said(float apart, bool areSaid, bool speaks, bool stays, bool isThere)
    {
        var eye = new Node("eye") { Position = new(0, 0, -50) }.Add<Camera>();
        desk.Write("sign", "<screen><button size='200 80' touch='no' is='Pin'/></screen>");
        var (words, other) = (Put(eye, 500), Put(eye, 500 + apart));
        (words.Get<Pin>()!.IsWhole, words.Get<Box>()!.IsTouchable, other.Get<Pin>()!.IsWhole) = (areSaid, !areSaid, speaks);
        if (stays) words.Get<Pin>()!.Within = new Edges();
        Assert.Equal(isThere, IsSeen(other));
    }

    /// <summary>Three in a row, of which each lies over the next.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void Of_many_small_signs_those_are_seen_that_have_room_beside_the_first(int which, bool isThere)
    {
        var eye = new Node("eye") { Position = new(0, 0, -50) }.Add<Camera>();
        desk.Write("sign", "<screen><button size='200 80' touch='no' is='Pin' givesWay='yes'/></screen>");
        Node[] signs = [Put(eye, 300), Put(eye, 450), Put(eye, 600)];
        Assert.Equal(isThere, IsSeen(signs[which]));
    }

    static Node Put(Camera eye, float x)
    {
        var sign = App.Templates.Make("screens/sign", App.Interface.World);
        sign.Get<Pin>()!.Target = new Node { Position = eye.Through(new(x, 900)).At(50) };
        return sign;
    }

    /// <summary>A tap tells.</summary>
    bool IsSeen(Node sign)
    {
        bool isSeen = false;
        sign.Get<Button>()!.Add(() => isSeen = true);
        desk.Frames(1);
        sign.Get<Box>()!.IsTouchable = true;
        desk.Tap(sign.Get<Box>()!.Pixels.Centre + new Vector2(60, 0));
        return isSeen;
    }
}
