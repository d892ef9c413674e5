using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;
using Kembrel;

namespace Tests.Library;

public class ExtensionTests
{
    [Fact]
    public void Lists_are_queues_and_stacks()
    {
        Assert.Equal("abc", Drain(new List<char>().QueuePush('a').QueuePush('b').QueuePush('c'), ListExtension.QueuePop));
        Assert.Equal("cba", Drain(new List<char>().StackPush('a').StackPush('b').StackPush('c'), ListExtension.StackPop));
        Assert.Throws<InvalidOperationException>(() => new List<int>().PopFirst());
        Assert.Throws<InvalidOperationException>(() => new List<int>().PopLast());

        static string Drain(List<char> list, Func<List<char>, char> pop)
        {
            string all = "";
            while (list.Count > 0) all += pop(list);
            return all;
        }
    }

    [Fact]
    public void Lists_are_cut_filtered_and_shuffled()
    {
        List<int> numbers = [1, 2, 3, 4, 5, 6];
        int asked = 0;
        Assert.Equal([1, 3, 5], numbers.InPlaceFilter(n => ++asked > 0 && n % 2 == 1));
        Assert.Equal(9, asked);
        Assert.False(numbers.Append(3) || numbers.Append(7));
        Assert.Equal("n: 1 3", numbers.ToItemsString("n:", 2));
        Assert.Equal([1, 3, 5, 7, 0, 0], numbers.ChangeLength(6));
        Assert.Equal([1], numbers.ChangeLength(1));
        Assert.Throws<ArgumentException>(() => numbers.ChangeLength(-1));

        List<int> cards = [.. Enumerable.Range(0, 100)];
        var mixed = cards.Shuffle();
        Assert.NotEqual(cards, mixed);
        Assert.Equal(cards, mixed.Order());
        Assert.Equal(cards, Enumerable.Range(0, 100));
    }

    [Fact]
    public void Maps_remember_and_count()
    {
        var sounds = new Dictionary<string, string?>();
        int asked = 0;
        for (int i = 0; i < 2; i++) Assert.Null(sounds.ReadCache("gone", _ => { asked++; return null; }));
        Assert.Equal(1, asked);
        var counts = new Dictionary<string, int>();
        Assert.Equal((2, 5), (counts.Inc("a", 2), counts.Inc("a", 3)));
    }

    [Fact]
    public void Numbers_types_and_times()
    {
        Assert.Equal((1024, 1, 9), (2.Pow(10), 0.Pow(0), (-3).Pow(2)));
        Assert.Equal((7, 0, 3, -1, 3.5f), (7.IntegerPart(1), 7.DecimalPart(1), 7.IntegerPart(2), (-7).DecimalPart(2), 7.RealPart(2)));
        Assert.Equal(1000, new DateTime(1970, 1, 1, 0, 0, 1).GetTimeStamp());
        Assert.True(typeof(JsonList).IsInherits(typeof(List<>)) && typeof(JsonList).IsInherits(typeof(IList<int>)));
        Assert.False(typeof(IList<int>).IsInherits(typeof(List<int>)) || typeof(List<int>).IsInherits(typeof(List<long>)));
    }

    sealed class JsonList : List<int>;

    [Theory]
    [InlineData(5, 3, 3, 3, 3)]
    [InlineData(13, 4, 4, 5, 5)]
    [InlineData(-3, 4, 4, 5, 5)]
    public void Distance_to_a_line_or_only_to_its_segment(float x, float y, float line, float from, float to)
    {
        var (a, b, point) = (Vector2.Zero, new Vector2(10, 0), new Vector2(x, y));
        Assert.Equal(line, point.DistanceToSeg(a, b));
        Assert.Equal(from, point.DistanceToSeg(a, b, VectorExtension.DistanceToSegOption.IncludePointFrom));
        Assert.Equal(to, point.DistanceToSeg(a, b, VectorExtension.DistanceToSegOption.IncludePointTo));
    }

    [Fact]
    public void Rectangles_hold_points_and_cast_shadows()
    {
        var rect = new Rect(1, 2, 10, 20);
        Assert.Equal(new Vector2(11, 2), rect.GetProjectionOf(new(50, -50)));
        Assert.Equal(new Vector2(10, 4), rect.GetProjectionOf(new(50, -50), new(1, 2)));
        Assert.Equal(new Vector2(-21, 9), rect.ProjectionTo(new(1, -1)));
        Assert.Equal((new Vector2(1, 22), new Vector2(11, 2)), (rect.GetPA(), rect.GetPB()));
    }

    [Fact]
    public void Nodes_are_found_named_and_furnished()
    {
        using var app = new App();
        var root = new Node("0") { Position = new(5, 0, 0) };
        var node = root;
        for (int i = 1; i <= 25; i++) node = new(i.ToString(), node);
        Assert.Equal("6/7/8/9/10/11/12/13/14/15/16/17/18/19/20/21/22/23/24/25", node.GetPathName());
        Assert.Equal("0", root.GetPathName());

        var box = node.GetOrAdd<Box>();
        Assert.Same(box, box.GetOrAdd<Box>());
        Assert.Equal(Vector3.Zero, box.AddChild<Box>("child").Node.WorldPosition);
        Assert.Same(node.Children[0], box.GetChild("child"));
        Assert.False(box.SetObjectActive(false).Node.Active);
        node.RemoveIfExist<Box>();
        Assert.Null(node.Get<Box>());
        Assert.Throws<ArgumentException>(() => node.ForEachChild(null!));
    }

    [Fact]
    public void A_tree_is_searched_level_by_level_and_moves_to_a_layer_without_its_ground()
    {
        using var app = new App();
        Node root = new("root"), first = new("first", root), deep = new("deep", first) { Tag = "door" }, second = new("second", root) { Tag = "door" };
        Assert.Equal([second, deep], root.FindChildByTag("door"));
        Assert.Null(root.FindChildByTag("window"));

        foreach (var node in (Node[])[root, deep, second]) node.Add<Collider>();
        Assert.Equal([deep, second], root.EX_GetComponentsInChildren<Collider>(false).Select(found => found.Node));
        Assert.Equal(3, root.EX_GetComponentsInChildren<Component>(true).Count);

        first.Layer = "Ground";
        second.Layer = "Ground";
        deep.Layer = "UI";
        root.EX_SetLayer("Grey");
        Assert.Equal<Layers>(["Grey", "Grey", "Ground", "UI"], [root.Layer, first.Layer, second.Layer, deep.Layer]);
    }

    [Fact]
    public void Boxes_go_to_sides_and_corners()
    {
        using var app = new App();
        var room = new Node("room", App.Interface.Canvases[1]).GetOrAdd<Box>();
        room.Size = new(300, 200);
        var box = new Node("box", room.Node).GetOrAdd<Box>();
        box.Size = new(100, 40);

        Assert.Equal(new(100, -80, 100, 40), At(box.SetAnchorPingRightTop()));
        Assert.Equal(new(0, -80, 300, 40), At(box.SetAnchorStretchTop()));
        Assert.Equal(new(0, 0, 300, 200), At(box.SetAnchorStretchAll()));

        static Rect At(Box box)
        {
            App.Interface.Layout();
            return new(box.Node.WorldPosition.X, -box.Node.WorldPosition.Y, box.Size.X, box.Size.Y);
        }
    }

    [Fact]
    public void A_range_says_how_far_along_a_value_lies()
    {
        Assert.Equal((0.25f, 2), (new Vector2RangeAttribute().RateX(0.25f), new Vector2RangeAttribute().RateY(2)));
        Assert.Equal(1, new Vector2RangeAttribute(5, 0, 5, 1).RateX(9));
        Assert.Equal(0, new Vector2RangeAttribute(float.PositiveInfinity, 1).RateX(9));
    }
}
