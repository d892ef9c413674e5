using Engine.Resources;

namespace Engine.Ui;

/// <summary>How long a side of a box is: so many units, as long as its content, or all the room there is.</summary>
public readonly record struct Length(float Units)
{
    public static readonly Length Fit = new(float.NaN), Fill = new(float.PositiveInfinity);

    public bool IsFixed => float.IsFinite(Units);
    public bool IsFill => float.IsInfinity(Units);

    public static implicit operator Length(float units) => new(units);

    public static Length Parse(string text) => text switch
    {
        "fit" => Fit,
        "fill" => Fill,
        _ => Vocabulary.Number(text),
    };
}

/// <summary>Room kept free inside a box, in units.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public float Across => Left + Right;
    public float Down => Top + Bottom;

    /// <summary>"all", "sides ends" or "left top right bottom".</summary>
    public static Edges Parse(string text) => Vocabulary.Numbers(text) switch
    {
        [var all] => new(all, all, all, all),
        [var sides, var ends] => new(sides, ends, sides, ends),
        [var left, var top, var right, var bottom] => new(left, top, right, bottom),
        _ => throw new FormatException($"'{text}' should be one, two or four numbers"),
    };
}

/// <summary>Where something lies in the room it has: 0 is left or top, 1 is right or bottom.</summary>
public readonly record struct Anchor(float X, float Y)
{
    public static readonly Anchor Middle = new(0.5f, 0.5f);

    /// <summary>Words such as "top right"; what they leave open is the middle.</summary>
    public static Anchor Parse(string text)
    {
        var anchor = Middle;
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            anchor = word switch
            {
                "left" => anchor with { X = 0 },
                "right" => anchor with { X = 1 },
                "top" => anchor with { Y = 0 },
                "bottom" => anchor with { Y = 1 },
                "middle" => anchor,
                _ => throw new FormatException($"'{word}' is no place; there are left, right, top, bottom and middle"),
            };
        return anchor;
    }
}
