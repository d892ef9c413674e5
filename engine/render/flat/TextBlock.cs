using System.Numerics;

namespace Engine.Render;

/// <summary>A text laid out: every letter in its place, in units. Whoever draws it says where and in which colours.</summary>
public sealed class TextBlock
{
    /// <summary>A letter, or an icon. X counts from the start of its line.</summary>
    internal readonly record struct Piece(Glyph Glyph, string? Icon, float X, float Width, float Size, Colour? Colour);

    /// <summary>A line: its last piece (exclusive), its width, and where its letters stand, from the top of the block.</summary>
    internal readonly record struct Line(int End, float Width, float Baseline);

    internal readonly Piece[] Pieces;
    internal readonly Line[] Lines;

    internal TextBlock(float typeSize, Vector2 size, Piece[] pieces, Line[] lines)
    {
        TypeSize = typeSize;
        Size = size;
        Pieces = pieces;
        Lines = lines;
    }

    public Vector2 Size { get; }
    public int LineCount => Lines.Length;

    /// <summary>The size of the letters: the style's own, or less where the text had to fit.</summary>
    public float TypeSize { get; }
}
