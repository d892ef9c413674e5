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
        var (o, size) = (Corner, Box.Size);
        vh.AddRange(SetVbo([o + new Vector2(-thick, size.Y), o + new Vector2(0, size.Y), o, o + new Vector2(-thick, 0)], uvs, c));
        vh.AddRange(SetVbo([o - new Vector2(thick), o + new Vector2(size.X, -thick), o + new Vector2(size.X, 0), o + new Vector2(-thick, 0)], uvs, c));
    }
}
