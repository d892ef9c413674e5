using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;
using Kembrel;
using Tests.Ui;

namespace Tests.Library;

public sealed class ChartTests : IDisposable
{
    readonly Desk desk = new();

    public void Dispose() => desk.Dispose();

    T Make<T>(Vector2 size) where T : Widget, new()
    {
        var made = new Node(typeof(T).Name, desk.Canvas).Add<T>();
        made.Box.Size = size;
        desk.Frames(1);
        return made;
    }

    /// <summary>The pieces of a drawing as rectangles from its lower left corner, when they are upright.</summary>
    static Rect[] Pieces(Drawing drawing) =>
        [.. drawing.Vertices.Select(v => v.Place + drawing.Box.Size / 2).Chunk(4)
            .Select(c => new Rect(c.Min(p => p.X), c.Min(p => p.Y), c.Max(p => p.X) - c.Min(p => p.X), c.Max(p => p.Y) - c.Min(p => p.Y)))];

    [Theory]
    [InlineData(new float[] { 0, 10, 5 }, new float[] { 3, 3, 101, 95.74f, 199, 49.37f })]
    [InlineData(new float[] { 7, 7 }, new float[] { 3, 3, 150, 3 })]          // no slope: it lies at the foot
    [InlineData(new float[] { -4 }, new float[] { 3, 3 })]
    [InlineData(new float[0], new float[0])]
    public void A_line_runs_through_its_values(float[] values, float[] points)
    {
        var chart = Make<DLineChart>(new(300, 100));
        chart.thickness = 6;
        chart.Nodes = [.. values];
        int lines = Math.Max(0, values.Length - 1), bends = Math.Max(0, values.Length - 2);
        Assert.Equal(lines + bends, Pieces(chart).Length);

        chart.Tint = new(9, 8, 7);
        Assert.All(chart.Vertices, corner => Assert.Equal(chart.Tint, corner.Colour));

        chart.jointSize = new(2, 2);                  // shows where the points are, and takes no more room than the line
        chart.Redraw();
        var marks = Pieces(chart).TakeLast(values.Length).SelectMany(mark => new[] { mark.Centre.X, mark.Centre.Y });
        Assert.All(marks.Zip(points), pair => Assert.Equal(pair.Second, pair.First, 0.01f));
    }

    [Fact]
    public void Labels_stand_beside_the_axes_and_say_the_values()
    {
        var chart = Make<DLineChart>(new(300, 206 + 0.21f * 6));
        chart.borderWidth = 2;
        var group = new Node("labels", desk.Canvas);
        Text[] Labels(int count) => [.. Enumerable.Range(0, count).Select(_ => new Node("label", group).Add<Text>())];
        (chart.vIndicators, chart.hIndicators) = (Labels(5), Labels(3));
        chart.OnCalculateHIndicator = (i, count) => $"{i + 1} of {count}";
        chart.Nodes = [0, 10];
        group.Add<Box>().Size = chart.Box.Size;
        group.Get<Box>()!.Padding = new(7, 0, 0, 0);
        group.Add<ChartLayoutGroup>().chart = chart;
        desk.Frames(2);

        Assert.Equal(["0", "2.5", "5", "7.5", "10"], chart.vIndicators.Select(label => label!.Words));
        Assert.Equal(["1 of 3", "2 of 3", "3 of 3"], chart.hIndicators.Select(label => label!.Words));
        var corner = new Vector2(chart.Box.Place.X, chart.Box.Place.Bottom);
        for (int i = 0; i < 5; i++)
        {
            var at = chart.vIndicators[i]!.Box.Place.Centre - corner;
            Assert.Equal(-2 * 2 - 7, at.X, 0.01f);
            Assert.Equal(-3 - 50 * i, at.Y, 0.01f);
        }
    }

    /// <summary>The pieces are those of the bodies: left, foot, width and height.</summary>
    [Theory]
    [InlineData(new float[] { 0, 10, 10, 5 }, new float[] { 0, 0, 50, 100, 50, 52, 50, 44 }, "up down")]
    [InlineData(new float[] { 0, 10, 0, 8 }, new float[] { 0, 0, 50, 100, 50, 0, 50, 80.8f }, "up down")]     // lower than the one before
    [InlineData(new float[] { 9, 5, 5, 1 }, new float[] { 0, 52, 50, 44, 50, 4, 50, 44 }, "up down")]         // a price that only falls
    [InlineData(new float[] { 3, 3 }, new float[] { 0, 0, 100, 4 }, "up")]
    public void Candles_reach_from_the_first_to_the_last_value(float[] values, float[] bodies, string colours)
    {
        var chart = Make<DCandlestickChart>(new(100, 100));
        chart.showBorder = false;
        chart.Nodes = [.. values.Chunk(2).Select(pair => new DCandlestickChart.Node(pair[0], pair[1], 100, -100))];
        var seen = Pieces(chart).SelectMany(body => new[] { body.X, body.Y, body.Width, body.Height }).ToArray();
        Assert.Equal(bodies.Length, seen.Length);
        Assert.All(seen.Zip(bodies), pair => Assert.Equal(pair.Second, pair.First, 0.01f));
        Assert.Equal(colours.Split(' '), chart.Vertices.Chunk(4).Select(c => c[0].Colour == chart.colorUp ? "up" : "down"));
    }
}
