using System.Globalization;
using System.Numerics;
using Engine.Render;
using Engine.Ui;

namespace Kembrel;

/// <summary>A line through values, from left to right, with marks on its points and texts along the axes if wanted.</summary>
public sealed class DLineChart : DChart, IDChart
{
    /// <summary>The quarters of the sprite: the first is for lines, the second for the marks on points.</summary>
    public static readonly Vector2[][] standardUVs =
    [
        [new(0, 0), new(0, .5f), new(.5f, .5f), new(.5f, 0)],
        [new(.5f, 0), new(.5f, .5f), new(1, .5f), new(1, 0)],
        [new(0, .5f), new(0, 1), new(.5f, 1), new(.5f, .5f)],
        [new(.5f, .5f), new(.5f, 1), new(1, 1), new(1, .5f)],
    ];

    List<float> m_nodes = [];

    /// <summary>Whoever changes the list itself sets it again.</summary>
    public List<float> Nodes
    {
        get => m_nodes;
        set
        {
            m_nodes = value;
            Redraw();
            CalculateIndicators();
        }
    }

    /// <summary>The text beside a value of the vertical axis; without it, the number.</summary>
    public Func<float, string>? OnCalculateVIndicator { get; set; }

    /// <summary>The text of one label of so many at the foot; without it, its number.</summary>
    public Func<int, int, string>? OnCalculateHIndicator { get; set; }

    public Edges padding { get; set; }
    public Colour colorBorder { get; set; } = Colour.Black;

    /// <summary>0: there are no axes.</summary>
    public float borderWidth { get; set; }
    public float thickness { get; set; } = 6;

    /// <summary>Half the size of the marks on points.</summary>
    public Vector2 jointSize { get; set; }
    public Colour colorJoint { get; set; } = new(0, 255, 255);

    /// <summary>Each piece of the line is crossed, like a bow tie.</summary>
    public bool reverseEffect { get; set; }

    /// <summary>Labels from the foot upwards.</summary>
    public Text?[] vIndicators { get; set; } = [];
    public Text?[] hIndicators { get; set; } = [];

    /// <summary>Without values the least is the largest number there is, and the most the lowest.</summary>
    public void getMinMax(out float min, out float max)
    {
        (min, max) = (float.MaxValue, float.MinValue);
        foreach (float value in m_nodes) (min, max) = (MathF.Min(min, value), MathF.Max(max, value));
    }

    public void CalculateIndicators()
    {
        getMinMax(out float min, out float max);
        double split = vIndicators.Length > 1 ? ((double)max - min) / (vIndicators.Length - 1) : 0;
        for (int i = 0; i < vIndicators.Length; i++)
        {
            float value = (float)(min + split * i);
            vIndicators[i]?.Words = OnCalculateVIndicator?.Invoke(value) ?? value.ToString(CultureInfo.InvariantCulture);
        }
        for (int i = 0; i < hIndicators.Length; i++)
            hIndicators[i]?.Words = OnCalculateHIndicator?.Invoke(i, hIndicators.Length) ?? i.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Where the line runs, from the lower left corner of the box and with y up. It keeps room for its own thickness.</summary>
    public Rect GetViewport()
    {
        float side = MathF.Max(jointSize.X, thickness * .5f), foot = MathF.Max(jointSize.Y, thickness * .5f);
        float top = MathF.Max(jointSize.Y, thickness * .71f);             // a peak reaches higher than the line is thick
        return new(side + padding.Left, foot + padding.Bottom,
            Box.Size.X - 2 * side - padding.Across, Box.Size.Y - foot - top - padding.Down);
    }

    public Vector2[]? GetHorizontalPoses(int count)
    {
        var area = GetViewport();
        return Poses(count, i => new(area.X + area.Width / (count - 1) * i, -2 * borderWidth));
    }

    public Vector2[]? GetVerticalPoses(int count)
    {
        var area = GetViewport();
        return Poses(count, i => new(-2 * borderWidth, area.Y + area.Height / (count - 1) * i));
    }

    static Vector2[]? Poses(int count, Func<int, Vector2> place) => count < 2 ? null : [.. Enumerable.Range(0, count).Select(place)];

    public Box?[] GetVerticalIndicators() => [.. vIndicators.Select(label => label?.Box)];
    public Box?[] GetHorizontalIndicators() => [.. hIndicators.Select(label => label?.Box)];

    /// <summary>The corners of a piece of the line.</summary>
    public Vector2[] CalculateLineRect(Vector2 posFrom, Vector2 posTo)
    {
        var way = posTo - posFrom;
        var side = way == default ? default : new Vector2(way.Y, -way.X) / way.Length() * thickness / 2;
        return reverseEffect
            ? [posFrom + side, posFrom - side, posTo + side, posTo - side]
            : [posFrom + side, posFrom - side, posTo - side, posTo + side];
    }

    /// <param name="position">Which quarter of the sprite.</param>
    public static void AddUIVertexDefault(List<Vertex> vh, Colour c, ReadOnlySpan<Vector2> vertOfQuad, int position) =>
        vh.AddRange(SetVbo(vertOfQuad, standardUVs[position], c));

    protected override void Fill(List<Vertex> vh)
    {
        if (borderWidth > 0) AddAxes(vh, borderWidth, colorBorder, standardUVs[0]);

        getMinMax(out float min, out float max);
        var area = GetViewport();
        var (start, step) = (Corner + new Vector2(area.X, area.Y), area.Width / m_nodes.Count);
        float scaleY = max > min ? area.Height / (max - min) : 0;
        Vector2[] points = [.. m_nodes.Select((value, i) => start + new Vector2(step * i, (value - min) * scaleY))];

        Vector2[]? before = null;
        for (int i = 1; i < points.Length; i++)
        {
            var piece = CalculateLineRect(points[i - 1], points[i]);
            if (before != null) AddUIVertexDefault(vh, Ink, [before[2], before[3], piece[0], piece[1]], 0);     // closes the bend
            AddUIVertexDefault(vh, Ink, piece, 0);
            before = piece;
        }

        if (jointSize == default) return;
        var (size, across) = (jointSize, jointSize with { Y = -jointSize.Y });
        foreach (var p in points) AddUIVertexDefault(vh, colorJoint, [p - size, p - across, p + size, p + across], 1);
    }

    /// <summary>Something to look at while there are no values yet.</summary>
    public void CreateRandomData()
    {
        if (m_nodes.Count == 0) Nodes = [.. Enumerable.Range(0, 30).Select(_ => (float)Random.Shared.Next(-100, 100))];
    }
}
