using System.Numerics;
using Engine.Ui;

namespace Kembrel;

/// <summary>Puts the labels of a chart beside its axes. It has to be as large as the chart, and to lie where that lies.</summary>
public sealed class ChartLayoutGroup : LayoutGroup
{
    public DLineChart? chart { get; set; }

    protected override void Arrange()
    {
        if (chart == null) return;
        Place(chart.GetHorizontalIndicators(), chart.GetHorizontalPoses(chart.hIndicators.Length), 0);
        Place(chart.GetVerticalIndicators(), chart.GetVerticalPoses(chart.vIndicators.Length), 1);
    }

    /// <summary>A single label has no place: it takes two to span an axis.</summary>
    void Place(Box?[] labels, Vector2[]? poses, int axis)
    {
        for (int i = 0; i < poses?.Length; i++) SetChildPos(labels[i], axis, poses[i]);
    }

    /// <param name="axis">0: at the foot, kept off by the upper margin; 1: at the side, kept off by the left one.</param>
    public void SetChildPos(Box? rect, int axis, Vector2 pos)
    {
        if (rect != null) Put(rect, pos - (axis == 0 ? new Vector2(0, Box.Padding.Top) : new(Box.Padding.Left, 0)), chart!.Box.Size);
    }
}
