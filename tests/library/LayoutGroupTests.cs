using System.Numerics;
using Engine;
using Engine.Ui;
using Kembrel;
using Tests.Ui;

namespace Tests.Library;

public sealed class LayoutGroupTests : IDisposable
{
    readonly Desk desk = new();

    public void Dispose() => desk.Dispose();

    /// <summary>Three boxes, 20, 30 and 50 high and 300 wide, in a group with margins of 5.</summary>
    [Theory]
    [InlineData(0, 0, 0, 0, new float[] { 5, 25, 55 }, 310, 110)]
    [InlineData(0, 200, 0, 0, new float[] { 5, 25, 55 }, 310, 200)]
    [InlineData(0, 200, 0, 1, new float[] { 5, 25, 145 }, 310, 200)]          // the second takes what is to spare
    [InlineData(100, 0, 0, 0, new float[] { 5, 25, 55 }, 110, 110)]
    [InlineData(0, 0, 1, 0, new float[] { 5, 25, 55 }, 310, 110)]             // the second is one unit wide
    [InlineData(-1, 0, 0, 0, new float[] { 290, 285, 275 }, 600, 600)]        // as the engine left it: all in the middle
    public void A_stack_grows_with_its_children(float limit, float least, float shareAcross, float shareDown,
        float[] tops, float width, float height)
    {
        var node = new Node("group", desk.Canvas);
        var box = node.Add<Box>();
        box.Padding = new(5, 5, 5, 5);
        if (limit < 0) box.Size = new(600, 600);
        var children = new[] { 20, 30, 50 }.Select(high =>
            new Node($"{high}", node).Add(new Box { Width = 300, Height = high })).ToArray();
        children[1].Node.Add(new LayoutElement { Preferred = new(300, 30), Flexible = new(shareAcross, shareDown) });
        node.Add(new AutoFitterLayoutGroup { children = children, contentWidthLimit = limit, innerSizeMin = new(0, least) });
        desk.Frames(4);

        Assert.Equal(new Vector2(width, height), box.Size);
        Assert.Equal(tops, children.Select(child => child.Place.Y - box.Place.Y));
        Assert.Equal(shareAcross > 0 ? 1 : limit > 0 ? limit : 300, children[1].Size.X);
    }

    [Fact]
    public void Words_wrap_at_the_limit_and_the_stack_follows_when_they_change()
    {
        var node = new Node("group", desk.Canvas);
        var text = new Node("words", node).Add<Text>();
        text.Words = "The lanterns of the school are lit when the first star is seen";
        node.Add(new AutoFitterLayoutGroup { children = [text.Box], contentWidthLimit = 200 });
        desk.Frames(4);
        var wrapped = text.Box.Size;
        text.Words = "Night";
        desk.Frames(4);
        var one = text.Box.Size;

        Assert.Equal(200, wrapped.X);
        Assert.True(wrapped.Y >= 3 * one.Y, $"{wrapped} and {one}");
        Assert.InRange(one.X, 20, 190);
        Assert.Equal(one, node.Get<Box>()!.Size);
    }
}
