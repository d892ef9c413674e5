namespace Engine.Render;

/// <summary>How a kind of text looks. Sizes are in units; the colour may run from the letters' heads to their feet.</summary>
public sealed record TextStyle(Font Font, float Size)
{
    public Colour Colour { get; init; } = Colour.Black;
    public Colour? Foot { get; init; }                // none: one colour all the way

    /// <summary>Width of the line around the letters.</summary>
    public float Outline { get; init; }
    public Colour Line { get; init; } = Colour.Black; // of outline and shadow

    /// <summary>How far below the text its shadow lies.</summary>
    public float Shadow { get; init; }

    /// <summary>From line to line, in type sizes.</summary>
    public float Leading { get; init; } = 1.24f;
}
