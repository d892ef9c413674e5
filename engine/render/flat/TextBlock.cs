using System.Numerics;

namespace Engine.Render;

/// <summary>A text laid out: every letter in its place, in units. Whoever draws it says where and in which colours.</summary>
public sealed class TextBlock
{
    /// <summary>A letter or an icon.</summary>
    internal readonly record struct Piece(Glyph Glyph, string? Icon, float X, int Line, float Width, Colour? Colour);

    internal readonly Piece[] Pieces;
    internal readonly float[] LineWidths;

    internal TextBlock(float size, float leading, Piece[] pieces, float[] lineWidths)
    {
        (TypeSize, Step, Pieces, LineWidths) = (size, size * leading, pieces, lineWidths);
        Size = new(lineWidths.Max(), lineWidths.Length * Step);
    }

    public Vector2 Size { get; }
    public int Lines => LineWidths.Length;

    /// <summary>The size of the letters: the style's own, or less where the text had to fit.</summary>
    public float TypeSize { get; }

    internal float Step { get; }
}
