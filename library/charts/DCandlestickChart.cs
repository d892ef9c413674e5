using System.Numerics;
using Engine.Render;
using Engine.Ui;

namespace Kembrel;

/// <summary>How a price moved: a body from the first to the last value of each day, and a wick between its extremes.</summary>
public sealed class DCandlestickChart : DChart
{
    public enum GraphType { CandlestickChart, LineChart }

    public new record struct Node(float first, float last, float max, float min);

    static readonly Vector2[] standardUVs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    List<Node> m_nodes = [];

    /// <summary>Whoever changes the list itself sets it again.</summary>
    public List<Node> Nodes
    {
        get => m_nodes;
        set
        {
            m_nodes = value;
            Redraw();
        }
    }

    /// <summary>A line chart is nothing but the border: <see cref="DLineChart"/> draws lines.</summary>
    public GraphType type { get; set; }
    public Colour colorUp { get; set; } = new(255, 0, 0);
    public Colour colorDown { get; set; } = new(0, 255, 0);
    public bool showBorder { get; set; } = true;

    /// <summary>The width of border and wicks, and the least height of a body.</summary>
    public float innerLineSize { get; set; } = 4;

    /// <summary>The wicks.</summary>
    public bool showPings { get; set; }

    public static void AddUIVertexDefault(List<Vertex> vh, Colour c, ReadOnlySpan<Vector2> verts) =>
        vh.AddRange(SetVbo(verts, standardUVs, c));

    protected override void Fill(List<Vertex> vh)
    {
        if (showBorder) AddAxes(vh, innerLineSize, Ink, standardUVs);
        switch (type)
        {
            case GraphType.LineChart: break;
            case GraphType.CandlestickChart: DrawCandlestickChart(vh, Corner); break;
            default: throw new InvalidOperationException($"There is no chart of type {type}.");
        }
    }

    public void DrawCandlestickChart(List<Vertex> vh, Vector2 offset)
    {
        if (m_nodes.Count == 0) return;
        // A body may hang down as well as stand up, so both its ends count.
        float low = m_nodes.Min(n => showPings ? n.min : MathF.Min(n.first, n.last));
        float high = m_nodes.Max(n => showPings ? n.max : MathF.Max(n.first, n.last));
        float scale = high > low ? (Box.Size.Y - innerLineSize) / (high - low) : 0, column = Box.Size.X / m_nodes.Count;
        float before = 0, x = 0;
        foreach (var node in m_nodes)
        {
            float foot = scale * (node.first - low), top = innerLineSize + scale * (node.last - low);
            var colour = top < before ? colorDown : colorUp;
            if (showPings) Add(x + (column - innerLineSize) / 2, innerLineSize, scale * (node.min - low), scale * (node.max - low));
            Add(x, column, foot, top);
            (before, x) = (top, x + column);

            void Add(float left, float width, float from, float to)
            {
                Vector2 low = offset + new Vector2(left, from), high = offset + new Vector2(left, to), across = new(width, 0);
                AddUIVertexDefault(vh, colour, [low, high, high + across, low + across]);
            }
        }
    }

    /// <summary>Something to look at while there are no values yet.</summary>
    public void CreateRandomData()
    {
        if (m_nodes.Count > 0) return;
        var random = Random.Shared;
        float price = random.Next(4000, 6000);
        var days = new List<Node>();
        for (int i = 0; i < 30; i++)
        {
            days.Add(new(price, price + random.Next(-100, 100), price + random.Next(100, 200), price - random.Next(100, 201)));
            price = days[^1].last;
        }
        Nodes = days;
    }
}
