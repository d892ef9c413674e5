using System.Numerics;
using Engine.Render;
using Engine.Ui;

namespace Kembrel;

/// <summary>What charts have in common: pieces with four corners, and an axis at the left and at the foot.</summary>
public abstract class DChart : Drawing
{
    /// <summary>The image's own colour.</summary>
    protected Colour Ink => Tint ?? Colour.White;

    /// <summary>The lower left corner of the box, as places in a drawing count.</summary>
    protected Vector2 Corner => -Box.Size / 2;

    /// <summary>The four corners of a piece.</summary>
    public static Vertex[] SetVbo(ReadOnlySpan<Vector2> vertices, ReadOnlySpan<Vector2> uvs, Colour c)
    {
        var corners = new Vertex[4];
        for (int i = 0; i < 4; i++) corners[i] = new(vertices[i], uvs[i], c);
        return corners;
    }

    /// <summary>The axes lie outside the box, along its left and lower edge.</summary>
    protected void AddAxes(List<Vertex> vh, float thick, Colour c, ReadOnlySpan<Vector2> uvs)
    {
        Vector2 o = Corner, top = o + new Vector2(0, Box.Size.Y), right = o + new Vector2(Box.Size.X, 0);
        Vector2 left = new(-thick, 0), down = new(0, -thick);
        vh.AddRange(SetVbo([top + left, top, o, o + left], uvs, c));
        vh.AddRange(SetVbo([o + left + down, right + down, right, o + left], uvs, c));
    }
}
